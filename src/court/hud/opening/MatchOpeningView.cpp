#include "court/hud/opening/MatchOpeningView.h"

#include "core/tasks/Singleton.h"
#include "court/hud/MatchHud.h"
#include "court/hud/UIGameplayViewController.h"
#include "court/presentation/cameras/MatchOpening.h"
#include "court/presentation/controls/CourtView.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/rules.h"
#include "platform/loop/Engine.h"
#include "platform/scene/WhileAlive.h"
#include "stage/ui/text/RichText.h"
#include "ui/views/Framework.h"

namespace Gameplay {

namespace {

constexpr float OpponentsSeconds = 1.3f;  // how long the opponent and their name are shown

}  // namespace

void MatchOpeningView::Setup(const std::string& opponentName, const std::string& playerName,
                             std::function<bool()> shouldOpen) {
    this->opponentName = opponentName;
    this->playerName = playerName;
    this->shouldOpen = std::move(shouldOpen);
}

void MatchOpeningView::OnStart() {
    if (!shouldOpen()) return;
    opponent->ShowMessageAnimated(opponentName);
    GetEngine().tweens.Wait(OpponentsSeconds,
                            Platform::WhileAlive(this, [this] { player->ShowMessageAnimated(playerName); }));
}

void AddMatchOpening(MatchPresentation& match) {
    Platform::Engine& engine = match.belongings.services.engine;
    auto& framework = Marrowvale::UI::Framework::Of(engine);
    Platform::Ref<MatchOpening> camera = Marrowvale::ServiceOf<CourtView>(engine).camera->Object().Get<MatchOpening>();
    const auto& scores = match.contexts.gameState().GetGroup(GameStateMatcher::ECSScore);
    const auto nameOf = [&](const PlayerProfile& player) {
        return framework.ToUpperLocalized(Platform::RichText::Escape(player->Name));
    };
    auto& view = framework.CreateView<MatchOpeningView>("MatchOpeningView");
    view.Object().SetParent(ScreenOf(match.contexts).GetView().Object());
    view.Setup(nameOf(match.opponent->profile), nameOf(match.local.profile),
               [camera, &scores, opponent = match.opponent->entity.eCSRootTransform().Transform] {
                   for (const GameStateEntity* match : scores) {
                       if (match->eCSScore().ScoreTeamA + match->eCSScore().ScoreTeamB > 0) return false;
                   }
                   if (camera) camera->Begin(opponent->transform.Position(), OpponentsSeconds);
                   return true;
               });
}

}  // namespace Gameplay
