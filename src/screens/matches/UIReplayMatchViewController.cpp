#include "screens/matches/UIReplayMatchViewController.h"

#include "core/logging/Logger.h"
#include "court/hud/MatchHud.h"
#include "court/hud/UIGameplayViewController.h"
#include "platform/scene/WhileAlive.h"
#include "screens/matches/CourtWays.h"
#include "screens/matches/UIEndReplayMatchViewController.h"
#include "ui/wireframe/SceneWireframe.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

UIReplayMatchViewController::UIReplayMatchViewController(UI::CanvasView& view, UIViewControllerFactory& screens,
                                                         Gameplay::ReplayInfo info,
                                                         Utils::IRequestReplayHandler::Turn turn)
    : ViewControllerImplementation(view),
      screens(screens),
      loading(screens.services.wireframe.ShowLoading()),
      turn(std::move(turn)),
      replay(screens.services.match, std::move(info)),
      banners(screens, [&screens] { GoToFriends(screens); }) {}

void UIReplayMatchViewController::Watch(const std::string& playerId) {
    watchedId = replay.Watched(playerId);
    replay.Watch(
        playerId, screens.services.replayParts, [this] { OnPrepared(); },
        Platform::WhileAlive(this, [this](const Server::GameplayErrorMessage& error) { GiveUp(error.Message); }));
}

void UIReplayMatchViewController::OnPrepared() {
    UI::SceneWireframe& wireframe = screens.services.wireframe;
    gameplay = &Gameplay::ScreenOf(World().Contexts());
    handler.emplace(Gameplay::ReplayMatchHandler::Services{
        .world = World(),
        .client = replay.Client(),
        .coroutines = Platform::CoroutineUtil(TView()),
        .dismissLoading = [loading = loading] { loading.End(); },
        .showEnd = [this](const Server::ReplayMatchEndedMessage& message) { ShowEnd(message); },
        .cleanup = [] {}});  // everything is destroyed together with this screen
    gameplay->SetMatchHandler(&*handler);
    gameplay->SetupSkipCallback([this] { Leave(); });
    wireframe.PresentViewController(*this);
}

void UIReplayMatchViewController::ShowEnd(const Server::ReplayMatchEndedMessage& message) {
    turn.reset();
    const Metagame::MatchData match = replay.Data().MatchData();
    auto& end = UI::Framework::Of(GetEngine())
                    .Create<UIEndReplayMatchViewController>("EndReplayMatchView", screens, match, watchedId,
                                                            [this] { Leave(); });
    end.TView().SetupExpressionHandlers(World().Contexts(), match, watchedId);
    end.ReplayEndMatch(message);
    gameplay->OnMatchEnded();
    gameplay->PresentViewController(end);
}

void UIReplayMatchViewController::GiveUp(const std::string& error) {
    Logger::LogError("Replay client didn't connect to server. {Error}", error);
    UI::SceneWireframe& wireframe = screens.services.wireframe;
    loading.End();
    wireframe.ShowMessage(screens.Say("match_history_replay_fetch_error", {error}));
    Leave();
    Destroy();  // nothing else destroys a screen that was never presented
}

void UIReplayMatchViewController::Leave() { GoToMainMenu(screens); }

void UIReplayMatchViewController::Destroy() {
    banners.Stop();
    if (World().GameLoop()) World().GameLoop()->Object().Destroy();
    ViewController::Destroy();
}

void UIReplayMatchViewController::Present() {
    PresentViewController(*gameplay);
    banners.Start();
}

void UIReplayMatchViewController::OnApplicationBackKeyPressed() { gameplay->OnApplicationBackKeyPressed(); }

}  // namespace Marrowvale
