/*
 * Shows the names, the points and the latest call of a match as three texts, the local player's
 * side first. Follow must run before the first frame, because it sets the score group and the
 * commentary that OnFrame uses. Each frame runs the commentary and then writes the points anew.
 */
#include "gameplay/hud/plain/PlainScore.h"

#include "ecs/generated/components/rules.h"
#include "gameplay/rules/rally/MatchCommentary.h"
#include "platform/stage/ui/text/Text.h"
#include "ui/framework/views/Framework.h"

namespace Gameplay {

namespace {

class PlainScoreView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Text> names, points, call;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("names", self.names);
        visit("points", self.points);
        visit("call", self.call);
    }

    void Follow(const MatchPresentation& match) {
        isTeamA = match.local.profile->Team == Team::A;
        names->SetText(match.local.profile->Name + " : " +
                       (match.opponent ? match.opponent->profile->Name : ""));
        GameStateContext& gameState = match.contexts.gameState();
        // Keeps the group rather than a score, so that each frame reads the values of that moment.
        scores = &gameState.GetGroup(
            GameStateMatcher::AllOf(GameStateMatcher::ECSGameState, GameStateMatcher::ECSScore));
        // The callback holds this view, which is fine as long as the commentary stays its member
        // and goes with it.
        commentary.emplace(gameState, [this](int32_t, const std::string& words) { call->SetText(words); });
    }

    void OnFrame() override {
        commentary->Execute();
        for (const GameStateEntity* match : *scores) {
            const auto& [a, b] = std::pair(match->eCSScore().ScoreTeamA, match->eCSScore().ScoreTeamB);
            // With A at 2 and B at 1, a player of team B reads 1 : 2.
            points->SetText(std::to_string(isTeamA ? a : b) + " : " + std::to_string(isTeamA ? b : a));
        }
    }

private:
    bool isTeamA = true;
    const Ecs::Group<GameStateEntity>* scores = nullptr;
    std::optional<MatchCommentary> commentary;
};

}  // namespace

void AddPlainScore(MatchPresentation& match) {
    auto& framework = Marrowvale::UI::Framework::Of(match.belongings.services.engine);
    auto& view = framework.CreateView<PlainScoreView>("PlainScoreView");
    match.belongings.Own(view.Object());
    view.Follow(match);
}

}  // namespace Gameplay
