/*
 * Passes each speaker's emoji or phrase to the match's screens, together with the current score as
 * the viewer sees it. Execute() combines speakers, viewers and matches, and Show() forwards the
 * message to each screen, so nothing appears if one of these groups is empty.
 */
#include "court/hud/emoji/ECSEmojiVisualSystem.h"

#include "court/hud/IUIGameplayViewController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/rules.h"

namespace Gameplay {

ECSEmojiVisualSystem::ECSEmojiVisualSystem(GameContext& game, GameStateContext& gameState)
    : speakers(Needs(game.GetGroup(GameMatcher::ECSEmoji))),
      screens(game.GetGroup(GameMatcher::ECSGameplayViewController)),
      viewers(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSCameraAnchor, GameMatcher::ECSName, GameMatcher::ECSTeam))),
      matches(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSScore, GameStateMatcher::ECSRules))) {}

void ECSEmojiVisualSystem::Execute() {
    for (const GameEntity* speaker : speakers) {
        for (const GameEntity* viewer : viewers) {
            for (const GameStateEntity* match : matches) Show(*speaker, *viewer, *match);
        }
    }
}

void ECSEmojiVisualSystem::Show(const GameEntity& speaker, const GameEntity& viewer,
                                const GameStateEntity& match) const {
    const std::string& id = speaker.eCSEmoji().EmojiId;
    const int32_t playerId = speaker.eCSPlayer().Id;
    const Team team = viewer.eCSTeam().Team;
    // The score is counted from the viewer's team, not the speaker's: if the viewer leads 3 to 1,
    // the screen receives own = 3 and opponent = 1 even for an emoji from the opponent.
    const int32_t own = match.eCSScore().GetTeamScore(team), opponent = match.eCSScore().GetOpponentTeamScore(team);
    for (const GameEntity* screen : screens) {
        IUIGameplayViewController& view = *screen->eCSGameplayViewController().View;
        // The id alone decides the kind, and "bubble" may stand anywhere in it.
        if (id.find("bubble") != id.npos) {
            view.ShowSpeech(playerId, id, own, opponent);
        } else {
            view.ShowEmoji(playerId, id, own, opponent);
        }
    }
}

}  // namespace Gameplay
