#pragma once

#include "modules/config/QualitySettings.h"
#include "modules/languages/LocalizationManager.h"
#include "modules/settings/AppPreferences.h"
#include "platform/data/Fields.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/settings/ProviderSwitch.h"
#include "screens/settings/SettingsScreens.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Toggle.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Platform {
class Button;
}

namespace Marrowvale {

class UISettingsView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::Toggle> music, sounds;
    Platform::Ref<Platform::Button> language, region, graphics, signIn, code, support, terms, privacy, adverts, close;
    Platform::Ref<Platform::Text> languageName, regionName, graphicsName, signInLabel, version;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    Platform::Event<> Updated;  // raised every frame
    void OnFrame() override { Updated(); }

    FIELDS_AFTER(CanvasView, music, sounds, language, region, graphics, signIn, code, support, terms, privacy, adverts,
                 close, languageName, regionName, graphicsName, signInLabel, version, transitionEnter)
};

// The screen with the player's settings on this device, and with links to the support, the terms and the privacy
// policy.
class UISettingsViewController final : public UI::PopupViewController<UISettingsView> {
public:
    UISettingsViewController(UISettingsView& view, UIViewControllerFactory& screens, const SettingsRequest& request);

    void OnApplicationPause(bool paused) override;

private:
    void SetupSwitches();
    void SetupButtons(IUIWalletViewController& wallet);
    // Updates the sign-in button. Called every frame, because players can also sign in and out outside of the game.
    void ShowSignIn();
    void ChooseRegion();
    void ShowRegion();
    std::string GetRegionName(const std::string& region) const;
    // ChooseLanguage and ChooseGraphics restart the game after a change, so that all screens use the new setting.
    void ChooseLanguage();
    void ChooseGraphics();
    void WriteToSupport() const;

    UIViewControllerFactory& screens;
    AppPreferences& preferences;
    QualitySettings& quality;
    const LocalizationManager& languages;
    ProviderSwitch provider;
    std::optional<bool> isSignedIn;  // whether the button shows that the player is signed in; empty at first
};

}  // namespace Marrowvale
