#pragma once

#include "app/modules/config/QualitySettings.h"
#include "app/modules/languages/LocalizationManager.h"
#include "app/modules/settings/AppPreferences.h"
#include "platform/data/Fields.h"
#include "platform/stage/ui/text/Text.h"
#include "platform/stage/ui/widgets/Toggle.h"
#include "ui/framework/animation/UIFxActionPlayer.h"
#include "ui/framework/views/CanvasView.h"
#include "ui/framework/views/ViewController.h"
#include "ui/screens/UIViewControllerFactory.h"

namespace Platform {
class Button;
}

namespace Marrowvale {

class UISettingsView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::Toggle> music, sounds;
    Platform::Ref<Platform::Button> language, graphics, support, terms, privacy, close;
    Platform::Ref<Platform::Text> languageName, graphicsName, version;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    FIELDS_AFTER(CanvasView, music, sounds, language, graphics, support, terms, privacy, close, languageName,
                 graphicsName, version, transitionEnter)
};

// What the player chooses for himself on this device, and the ways to help and to the terms.
class UISettingsViewController final : public UI::ViewControllerImplementation<UISettingsView> {
public:
    UISettingsViewController(UISettingsView& view, UIViewControllerFactory& screens);

    void Present() override { TView().transitionEnter->Play(); }
    void Back() override { Close(); }

private:
    // Both begin the game anew, which shows everything as it is now.
    void ChooseLanguage();
    void ChooseGraphics();
    void WriteToSupport() const;

    UIViewControllerFactory& screens;
    AppPreferences& preferences;
    QualitySettings& quality;
    const LocalizationManager& languages;
};

}  // namespace Marrowvale
