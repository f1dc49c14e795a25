#include "screens/settings/UISettingsViewController.h"

#include "core/config/BuildSettings.h"
#include "core/config/Defines.h"
#include "core/device/MailUtil.h"
#include "core/device/PlayerProfile.h"
#include "core/util/Ascii.h"
#include "match/building/MatchServices.h"
#include "metagame/caches/CacheCollection.h"
#include "modules/ads/GoogleAdMobManager.h"
#include "scene/quality/QualityUtil.h"
#include "screens/IAppManager.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/people/PlayerNumber.h"
#include "screens/services/MenuMusic.h"
#include "screens/settings/UISettingsContextMenuViewController.h"

namespace Marrowvale {

namespace QualityUtil = Utils::QualityUtil;

namespace {

std::vector<std::string> GraphicsNames(const UIViewControllerFactory& screens) {
    std::vector<std::string> names;
    for (const char* level : QualityUtil::QualityNames)
        names.push_back(screens.Say(std::string("settings_graphics_") + level));
    return names;
}

// Returns the index of the language that the player has chosen. Returns 0 if this language is no longer part of the
// game.
size_t IndexOfChosen(const LocalizationManager& languages) {
    const auto& all = languages.BuildTimeLanguages();
    const auto found = std::ranges::find(all, languages.SelectedLocalizationLanguage());
    return found == all.end() ? 0 : static_cast<size_t>(found - all.begin());
}

}  // namespace

UISettingsViewController::UISettingsViewController(UISettingsView& view, UIViewControllerFactory& screens,
                                                   const SettingsRequest& request)
    : PopupViewController(view),
      screens(screens),
      preferences(screens.services.preferences),
      quality(screens.services.quality),
      languages(*LocalizationManager::Instance(GetEngine())),
      provider(screens, *this) {
    const std::string number = PlayerNumber(screens.services.caches.PlayerCache.PublicId());
    view.version->SetText(screens.Say("settings_version", {GetEngine().application.version, "#" + number}));
    SetupSwitches();
    SetupButtons(request.hub.Wallet());
    Subscribe(view.close->onClick, [this] { Back(); });
}

void UISettingsViewController::SetupSwitches() {
    UISettingsView& view = TView();
    view.music->SetOn(preferences.MusicEnabled());
    view.sounds->SetOn(preferences.SfxEnabled());
    view.languageName->SetText(languages.BuildTimeLanguages()[IndexOfChosen(languages)]->DisplayName);
    view.graphicsName->SetText(
        screens.Say("settings_graphics_" + QualityUtil::QualityName(QualityUtil::Level(GetEngine()))));
    const auto& remote = screens.services.match.configuration.RemoteConfiguration();
    view.region->Object().SetActive(remote.EnableCustomRegions && screens.services.caches.RegionCache.HasRegions());
    ShowRegion();
    Subscribe(view.music->onChanged, [this](bool isOn) {
        preferences.SetMusicEnabled(isOn);
        // Start the menu's music, because the game skips this at launch if music is turned off.
        if (isOn) PlayMusic(GetEngine(), Audio::MusicState::MainMenu);
    });
    Subscribe(view.sounds->onChanged, [this](bool isOn) { preferences.SetSfxEnabled(isOn); });
    Subscribe(view.language->onClick, [this] { ChooseLanguage(); });
    Subscribe(view.region->onClick, [this] { ChooseRegion(); });
    Subscribe(view.graphics->onClick, [this] { ChooseGraphics(); });
}

void UISettingsViewController::SetupButtons(IUIWalletViewController& wallet) {
    UISettingsView& view = TView();
    const auto& remote = screens.services.match.configuration.RemoteConfiguration();
    view.code->Object().SetActive(remote.EnableCDKeyPopup);
    auto& adverts = *GoogleAdMobManager::Instance(GetEngine());
    view.adverts->Object().SetActive(adverts.HasPrivacyOptionsForm());
    view.signIn->Object().SetActive(provider.Provider() != nullptr);
    Subscribe(view.Updated, [this] { ShowSignIn(); });
    Subscribe(view.signIn->onClick, [this] {
        if (const auto* platform = provider.Provider()) provider.Toggle(*platform);
    });
    Subscribe(view.code->onClick,
              [this, &wallet] { PresentViewController(screens.Create(ExchangeCdkeyRequest{wallet})); });
    view.support->Object().SetActive(BuildSettings::Current().HasSupport());
    Subscribe(view.support->onClick, [this] { WriteToSupport(); });
    Subscribe(view.adverts->onClick, [&adverts] { adverts.ShowPrivacyOptionsForm(); });
    const auto& framework = UI::Framework::Of(GetEngine());
    const BuildSettings& settings = BuildSettings::Current();
    const bool hasTerms = settings.hasTermsAndPrivacy.value_or(false);
    const auto lead = [&](Platform::Button& button, const std::string& address, bool exists) {
        button.Object().SetActive(exists);
        Subscribe(button.onClick, [&framework, address] { framework.OpenAddress(address); });
    };
    lead(*view.terms, Defines::termsOfServiceURL(), hasTerms);
    // tools/serving/set_up puts this page on every server.
    lead(*view.privacy, Defines::privacyPoliceURL(), hasTerms || !settings.IsBackendOnThisMachine());
    Platform::SceneObject& row = *view.terms->Object().Parent();
    row.SetActive(std::ranges::any_of(row.Children(), [](const auto& way) { return way->IsActive(); }));
}

void UISettingsViewController::ShowSignIn() {
    const auto* platform = provider.Provider();
    if (!platform || isSignedIn == platform->IsLogged()) return;
    isSignedIn = platform->IsLogged();
    UI::Framework::Of(GetEngine())
        .Views()
        .Repaint(TView().signIn->Object(), *isSignedIn ? "Button.blue" : "Button.white");
    TView().signInLabel->SetText(
        screens.Say(*isSignedIn ? "settings_connected" : "settings_disconnected", {platform->GetProviderName()}));
}

std::string UISettingsViewController::GetRegionName(const std::string& region) const {
    return region.empty() ? "-" : screens.Say("region_" + Utils::ToLowerAscii(region));
}

// Shows the region that the player has chosen. If there is none, or if it's no longer offered, shows the automatic
// region.
void UISettingsViewController::ShowRegion() {
    const auto& regions = screens.services.caches.RegionCache;
    const auto offered = regions.Regions();
    const bool isChosen = std::ranges::find(offered, regions.CustomRegion()) != offered.end();
    TView().regionName->SetText(isChosen ? GetRegionName(regions.CustomRegion())
                                         : screens.Say("region_auto", {GetRegionName(regions.AutoRegion())}));
}

void UISettingsViewController::ChooseRegion() {
    auto& regions = screens.services.caches.RegionCache;
    const auto offered = regions.Regions();
    std::vector<std::string> names{screens.Say("region_auto", {GetRegionName(regions.AutoRegion())})};
    for (const std::string& region : offered) names.push_back(GetRegionName(region));
    const auto own = std::ranges::find(offered, regions.CustomRegion());
    const size_t current = own == offered.end() ? 0 : static_cast<size_t>(own - offered.begin()) + 1;
    const auto choose = [this, &regions, offered](size_t index) {
        regions.SetCustomRegion(index == 0 ? "" : offered[index - 1]);
        ShowRegion();
    };
    PresentViewController(
        CreateSettingsContextMenu(GetEngine(), {screens.Say("region_label"), names, current, choose}));
}

void UISettingsViewController::ChooseLanguage() {
    std::vector<std::string> names;
    for (const auto& language : languages.BuildTimeLanguages()) names.push_back(language->DisplayName);
    const size_t current = IndexOfChosen(languages);
    const auto choose = [this, current](size_t index) {
        if (index == current) return;
        preferences.SetLanguage(languages.BuildTimeLanguages()[index]->Id);
        screens.services.app.RestartGame(false);
    };
    PresentViewController(
        CreateSettingsContextMenu(GetEngine(), {screens.Say("settings_language_label"), names, current, choose}));
}

void UISettingsViewController::ChooseGraphics() {
    const auto current = static_cast<size_t>(QualityUtil::Level(GetEngine()));
    const auto choose = [this, current](size_t index) {
        if (index == current) return;
        quality.SetQualityLevel(static_cast<int32_t>(index));
        screens.services.app.RestartGame(true);
    };
    PresentViewController(CreateSettingsContextMenu(
        GetEngine(), {screens.Say("settings_graphics_label"), GraphicsNames(screens), current, choose}));
}

// Opens the player's mail program. WaitingForSupportResponse keeps the game connected in the background while the
// player writes the mail.
void UISettingsViewController::WriteToSupport() const {
    ServiceOf<VolatilePreferences>(GetEngine()).WaitingForSupportResponse = true;
    const auto& application = GetEngine().application;
    UI::Framework::Of(GetEngine())
        .OpenAddress(Utils::MailUtil::SupportMailLink(
            application, DeviceProfile::Load(application), screens.Say("settings_cs_label"),
            screens.Say("settings_cs_fill_in_label"), screens.services.caches.PlayerCache.PublicId()));
}

void UISettingsViewController::OnApplicationPause(bool paused) {
    if (!paused) ServiceOf<VolatilePreferences>(GetEngine()).WaitingForSupportResponse = false;
}

}  // namespace Marrowvale
