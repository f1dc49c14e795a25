#include "screens/tutorial/UINewPlayerViewController.h"

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "platform/scene/WhileAlive.h"
#include "scene/arenas/ArenaScene.h"
#include "screens/account/AccountScreens.h"
#include "screens/services/MenuMusic.h"
#include "screens/services/TourArenas.h"
#include "screens/tutorial/UITutorialViewController.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Platform::WhileAlive;

namespace {

CharacterSelectRequest ChoiceOfCharacter(const ScreenServices& services, std::function<void()> onSelected) {
    const auto& sounds = ServiceOf<Audio::MetagamePlayer>(services.engine);
    return {.showDescriptions = services.match.configuration.RemoteConfiguration().ShowDescriptionsInCharacterSelection,
            .onSelected = std::move(onSelected),
            .onClicked = [&sounds] { sounds.PlayCameraTransition(); },
            .onConfirmed = [&sounds] { sounds.PlayButtonConfirm(); }};
}

}  // namespace

void UINewPlayerViewController::Present() {
    PlayMusic(GetEngine(), Audio::MusicState::MainMenu);
    OpenCourt();
}

void UINewPlayerViewController::OpenCourt() {
    services.arenas.Open(services.configs.TourConfig.GetPractice().TourId,
                         WhileAlive(this, [this](Platform::Scene* court) {
                             if (!court) return ExplainMissingCourt();
                             services.engine.scenes.SetActive(*court);
                             Utils::LightArena(*court, "hub");
                             services.wireframe.DismissLoading("main_menu_or_rejoin_match");
                             Begin();
                         }));
}

void UINewPlayerViewController::ExplainMissingCourt() {
    auto& popup = services.basicFactory.CreateConnectionErrorPopupViewController();
    const auto retry = [this, &popup] {
        popup.Close();
        OpenCourt();
    };
    popup.SetupSingleButton(
        {screens.Say("build_connection_error_title"), screens.Say("build_connection_error_message"), true},
        {screens.Say("build_popup_try_again_button"), retry},
        {"", retry, GenericPopupButtonStyle::None, Audio::ButtonAudioType::Back});
    services.wireframe.CurrentViewController()->PresentViewController(popup);
}

void UINewPlayerViewController::Begin() {
    const auto& remote = services.match.configuration.RemoteConfiguration();
    const bool hasBegun =
        services.clients.CreateTutorialClient()->GetTutorialStep(Metagame::Tutorials::GAMEPLAY_STARTUP_TUTORIAL) > 0;
    if (hasBegun || !remote.EnableCharacterSelection || !remote.CharacterSelectionBeforeFirstTutorial)
        return ChooseName();
    PresentViewController(screens.Create(ChoiceOfCharacter(services, WhileAlive(this, [this] { ChooseName(); }))));
}

void UINewPlayerViewController::ChooseName() {
    if (services.caches.PlayerCache.HasSetName()) return Learn();
    camera = &UIMainHubCamera::Create(UI::Framework::Of(GetEngine()).RootScene());
    camera->SetupCharacter(services.caches.PlayerInventoryCache.ActiveDeck());
    PresentViewController(screens.Create(ChangePlayerNameRequest{wallet, [this] { Learn(); }, true}));
}

void UINewPlayerViewController::Learn() {
    const auto learn = [this] {
        const UI::Loading loading = services.wireframe.ShowLoading();
        PlayMusic(GetEngine(), Audio::MusicState::None);
        Utils::LightArena(*services.arenas.Current(), "match");
        const auto& remote = services.match.configuration.RemoteConfiguration();
        std::function<void()> leave = exit;
        if (remote.EnableCharacterSelection && !remote.CharacterSelectionBeforeFirstTutorial) {
            leave = [&screens = screens, exit = exit] {
                screens.services.wireframe.PresentViewController(
                    screens.Create(ChoiceOfCharacter(screens.services, exit)));
            };
        }
        services.wireframe.PresentViewController(screens.Create(TutorialRequest{leave}));
    };
    // Call `learn` only after the caller has returned, because `learn` destroys the caller's screen.
    Platform::CoroutineUtil(TView()).DispatchAsync(learn, 0.0f);
}

void UINewPlayerViewController::Destroy() {
    if (camera) camera->Object().Destroy();
    ViewController::Destroy();
}

}  // namespace Marrowvale
