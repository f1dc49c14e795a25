#include "court/sound/requests/ECSUmpireScoresVOSoundRequestSystem.h"

#include "court/sound/requests/SoundRequestSystems.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/ECSRules.h"

namespace Gameplay {

using Audio::AudioEventType;
using Audio::UmpireScoreOneShot;

bool ECSUmpireScoresVOSoundRequestSystem::Points::IsDeuce() const { return own == toWin - 1 && other == toWin - 1; }

bool ECSUmpireScoresVOSoundRequestSystem::Points::IsAdvantage() const {
    return (own == toWin && other == toWin - 1) || (other == toWin && own == toWin - 1);
}

bool ECSUmpireScoresVOSoundRequestSystem::Points::IsGamePoint() const {
    return (own >= toWin || other >= toWin) && !IsAdvantage();
}

bool ECSUmpireScoresVOSoundRequestSystem::Points::IsMatchPoint() const {
    return IsAdvantage() || own == toWin - 1 || other == toWin - 1;
}

ECSUmpireScoresVOSoundRequestSystem::ECSUmpireScoresVOSoundRequestSystem(GameContext& game, GameStateContext& gameState)
    : ReactiveSystem(gameState.GetGroup(GameStateMatcher::ECSIntermission)),
      game(game),
      umpires(game.GetGroup(GameMatcher::ECSUmpire)),
      viewers(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSCameraAnchor, GameMatcher::ECSTeam))) {}

bool ECSUmpireScoresVOSoundRequestSystem::Filter(GameStateEntity* entity) {
    return entity->isECSGameState() && entity->hasECSPoint() && entity->hasECSScore();
}

void ECSUmpireScoresVOSoundRequestSystem::Execute(const Entities& entities) {
    if (viewers.Empty()) return;
    const Team team = (*viewers.begin())->eCSTeam().Team;
    for (const GameStateEntity* match : entities) {
        const ECSScoreComponent& score = match->eCSScore();
        const Points points{score.GetTeamScore(team), score.GetOpponentTeamScore(team),
                            match->eCSRules().Rules->PointsToWinGame()};
        for (const GameEntity* umpire : umpires) Request(points, umpire->eCSUmpire().SceneObject.Get());
    }
}

void ECSUmpireScoresVOSoundRequestSystem::Request(const Points& points, Platform::SceneObject* umpire) {
    const auto call = [&](UmpireScoreOneShot value) {
        RequestSound(game, AudioEventType::UmpireScoreOneShotVO, umpire)
            .AddECSSingleIntParameter(static_cast<int32_t>(value));
    };
    if (points.IsDeuce()) return call(UmpireScoreOneShot::Deuce);
    if (points.IsGamePoint()) return;
    if (points.IsMatchPoint()) return call(UmpireScoreOneShot::MatchPoint);
    RequestSound(game, AudioEventType::UmpireScoreVO, umpire).AddECSIntIntParameter(points.own, points.other);
}

}  // namespace Gameplay
