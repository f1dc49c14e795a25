#include "screens/matches/CourtWays.h"

#include "scene/arenas/ArenaScene.h"
#include "screens/hub/HubScreens.h"
#include "screens/hub/UIMainHubPresentRequestPool.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/services/MenuMusic.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

namespace {

void GoToHub(UIViewControllerFactory& screens, HubTab tab, Audio::MusicState music,
             std::function<void(const UIMainHubPresenter&)> goOn = {}) {
    const ScreenServices& services = screens.services;
    services.wireframe.PresentLoadingView("main_menu");
    PlayMusic(services.engine, music);
    auto& hub = screens.Create(MainHubRequest{tab});
    const auto popupHold = goOn ? services.hubRequests.HoldBackPopups() : nullptr;
    services.wireframe.PresentViewController(hub, [&hub, goOn = std::move(goOn), popupHold] {
        if (goOn) goOn(hub.Presenter());
    });
}

}  // namespace

void EnterCourt(const ScreenServices& services, Platform::Scene& arena, bool isFlipped) {
    services.engine.scenes.SetActive(arena);
    Utils::LightArena(arena, "match");
    Utils::FlipArena(arena, isFlipped);
    services.externalRequests.ReplayRequestHandler->HoldRequests();
}

void GoToMainMenu(UIViewControllerFactory& screens) { GoToHub(screens, HubTab::Home, Audio::MusicState::MainMenu); }

void GoToFriends(UIViewControllerFactory& screens) {
    GoToHub(screens, HubTab::Home, Audio::MusicState::MainMenu, [](const auto& hub) { hub.ShowFriends(); });
}

void GoToEvents(UIViewControllerFactory& screens, std::optional<ActivityName> activity) {
    std::function<void(const UIMainHubPresenter&)> goOn;
    if (activity) goOn = [activity](const auto& hub) { hub.GoTournament(*activity); };
    GoToHub(screens, HubTab::Events, Audio::MusicState::Events, std::move(goOn));
}

}  // namespace Marrowvale
