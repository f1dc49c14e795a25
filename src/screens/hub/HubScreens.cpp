#include "screens/hub/HubScreens.h"

#include "core/debug/DebugOptions.h"
#include "court/hud/connection/UIBadConnectionPopupView.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/matches/UITourUnlockMemory.h"
#include "screens/services/MenuMusic.h"
#include "ui/wireframe/UIBasicViewControllerFactory.h"

namespace Marrowvale {

namespace {

template <HubTab Tab>
UI::TabBarItemViewController* CreatePage(UIViewControllerFactory& screens, UIMainHubViewController& hub) {
    return &screens.Create(HubPageRequest<Tab>{hub});
}

UIMainHubViewController& CreateHub(UIViewControllerFactory& screens, const MainHubRequest& request) {
    auto& engine = screens.services.engine;
    auto& hub = UI::Framework::Of(engine).Create<UIMainHubViewController>("MainHubView", screens, request.firstTab);
    DebugOptions::Current().HubVc = &hub;
    // Mark the arenas that the player has already unlocked as seen, so that they aren't announced as new later.
    const auto& caches = screens.services.caches;
    UITourUnlockMemory(Metagame::LifetimeEvents(Preferences::Of(engine), *caches.Account),
                       caches.PlayerCache.HighestUnlockedTour(screens.services.configs.TourConfig));

    const auto play = [&engine](Audio::MusicState music) { PlayMusic(engine, music); };
    hub.AddTab(HubTab::Events, CreatePage<HubTab::Events>(screens, hub), "tab_events_label",
               [&, play](bool alreadyShowing, const std::string& source) {
                   if (!alreadyShowing) {
                       screens.services.analytics.ClickedEvents(source);
                       hub.Camera().ShowEventsCamera();
                   }
                   play(Audio::MusicState::Events);
               });
    hub.AddTab(HubTab::LineUp, CreatePage<HubTab::LineUp>(screens, hub), "tab_lineup_label",
               [&, play](bool alreadyShowing, const std::string&) {
                   if (!alreadyShowing) hub.Camera().ShowDeckCamera();
                   play(Audio::MusicState::DeckBuilding);
               });
    hub.AddTab(HubTab::Home, CreatePage<HubTab::Home>(screens, hub), "tab_home_label",
               [&, play](bool, const std::string&) {
                   play(Audio::MusicState::MainMenu);
                   hub.Camera().ShowMainMenuCamera();
               });
    hub.AddTab(HubTab::Shop, CreatePage<HubTab::Shop>(screens, hub), "tab_shop_label",
               [&, play](bool alreadyShowing, const std::string& source) {
                   if (!alreadyShowing) {
                       screens.services.analytics.EnteredStore(source);
                       hub.Camera().ShowShopCamera();
                   }
                   play(Audio::MusicState::Shop);
               });
    hub.AddTab(HubTab::Guild, CreatePage<HubTab::Guild>(screens, hub), "tab_guild_label",
               [play](bool, const std::string&) { play(Audio::MusicState::MainMenu); });
    return hub;
}

UI::ViewController& CreateNegativeGemsPopup(UIViewControllerFactory& screens, const NegativeGemsPopupRequest& request) {
    auto& popup = screens.services.basicFactory.CreateGenericPopupViewController();
    const auto close = [&popup] { popup.Close(); };
    // Close everything that is open over the hub, so that the player sees the shop. Closing a screen also closes the
    // screens above it, including this popup.
    const auto goToShop = [&popup, &hub = request.hub] {
        auto* shown = hub.PresentedViewController();
        (shown ? *shown : popup).Close();
        hub.GoTo(HubTab::Shop);
    };
    popup.SetupSingleButton(
        {screens.Say("negative_gems_popup_title"), screens.Say("negative_gems_popup_description")},
        {screens.Say("go_to_shop_button"), goToShop, GenericPopupButtonStyle::Blue, Audio::ButtonAudioType::Confirm},
        {.action = close, .sound = Audio::ButtonAudioType::Back});
    return popup;
}

}  // namespace

void AddHubScreens(UIViewControllerFactory& screens) {
    screens.AddBehaviours<UIMainHubTabBarItemView, UIBadConnectionPopupView>();
    screens.Add<MainHubRequest>(CreateHub);
    screens.Add<NegativeGemsPopupRequest>(CreateNegativeGemsPopup);
}

}  // namespace Marrowvale
