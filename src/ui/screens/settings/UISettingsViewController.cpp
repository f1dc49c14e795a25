/*
 * Fills the settings view from the stored preferences and the current quality, then wires its
 * controls back to them. Music and sounds are written as soon as their toggle changes. Language
 * and graphics go through a context menu whose choice comes back as an index, is stored and
 * restarts the game. Support, terms and privacy open an address through the framework.
 */
#include "ui/screens/settings/UISettingsViewController.h"

#include "core/config/Defines.h"
#include "core/device/MailUtil.h"
#include "metagame/caches/CacheCollection.h"
#include "scene/quality/QualityUtil.h"
#include "ui/screens/IAppManager.h"
#include "ui/screens/hub/HubScreens.h"
#include "ui/screens/settings/UISettingsContextMenuViewController.h"

namespace Marrowvale {

namespace QualityUtil = Utils::QualityUtil;

namespace {

// The names stand in the order of QualityNames, so an index in this list is also a quality level.
// The constructor and ChooseGraphics both rely on that.
std::vector<std::string> GraphicsNames(const UIViewControllerFactory& screens) {
    std::vector<std::string> names;
    for (const char* level : QualityUtil::QualityNames)
        names.push_back(screens.Say(std::string("settings_graphics_") + level));
    return names;
}

// The first when the device speaks one that does not ship.
size_t IndexOf(const LocalizationLanguages& all, const LocalizationLanguage* language) {
    // Compares addresses, not ids: the language has to be the very object that the list holds. One
    // that is not found gives 0, the same as the first entry.
    const auto found = std::ranges::find_if(all, [&](const auto& candidate) { return candidate.get() == language; });
    return found == all.end() ? 0 : static_cast<size_t>(found - all.begin());
}

}  // namespace

UISettingsViewController::UISettingsViewController(UISettingsView& view, UIViewControllerFactory& screens)
    : ViewControllerImplementation(view),
      screens(screens),
      preferences(screens.services.preferences),
      quality(screens.services.quality),
      languages(*LocalizationManager::Instance(GetEngine())) {
    // The toggles are set before their changes are subscribed to, so filling them in cannot write
    // to the preferences.
    view.music->SetOn(preferences.MusicEnabled());
    view.sounds->SetOn(preferences.SfxEnabled());
    view.languageName->SetText(languages.SelectedLocalizationLanguage()->DisplayName);
    // A level outside the list makes at() throw rather than show a wrong name.
    view.graphicsName->SetText(GraphicsNames(screens).at(static_cast<size_t>(quality.QualityLevel())));
    view.version->SetText(screens.Say(
        "settings_version", {GetEngine().application.version, screens.services.caches.PlayerCache.PublicId()}));
    Subscribe(view.music->onChanged, [this](bool isOn) { preferences.SetMusicEnabled(isOn); });
    Subscribe(view.sounds->onChanged, [this](bool isOn) { preferences.SetSfxEnabled(isOn); });
    Subscribe(view.language->onClick, [this] { ChooseLanguage(); });
    Subscribe(view.graphics->onClick, [this] { ChooseGraphics(); });
    Subscribe(view.support->onClick, [this] { WriteToSupport(); });
    const auto& framework = UI::Framework::Of(GetEngine());
    Subscribe(view.terms->onClick, [&framework] { framework.OpenAddress(Defines::termsOfServiceURL()); });
    Subscribe(view.privacy->onClick, [&framework] { framework.OpenAddress(Defines::privacyPoliceURL()); });
    Subscribe(view.close->onClick, [this] { Close(); });
}

// The menu is given the position of the language in BuildTimeLanguages and gives a position back,
// so both must refer to the same list in the same order.
void UISettingsViewController::ChooseLanguage() {
    const auto& all = languages.BuildTimeLanguages();
    std::vector<std::string> names;
    for (const auto& language : all) names.push_back(language->DisplayName);
    const size_t current = IndexOf(all, languages.SelectedLocalizationLanguage().get());
    const auto choose = [this, current](size_t index) {
        // Choosing what is already set does nothing, which spares the player a restart. With
        // current 2, a tap on 2 ends here, while a tap on 0 stores the first language's Id.
        if (index == current) return;
        preferences.SetLanguage(languages.BuildTimeLanguages()[index]->Id);
        // The language is stored before the restart, so that the game can read the new one when it
        // begins again.
        screens.services.app.RestartGame(false);
    };
    PresentViewController(
        CreateSettingsContextMenu(GetEngine(), {screens.Say("settings_language_label"), names, current, choose}));
}

// Works as ChooseLanguage does, but the index is itself the quality level and is stored through
// QualitySettings. With three names, 0 to 2 are the levels that can be chosen.
void UISettingsViewController::ChooseGraphics() {
    const auto current = static_cast<size_t>(quality.QualityLevel());
    const auto choose = [this, current](size_t index) {
        if (index == current) return;
        quality.SetQualityLevel(static_cast<int32_t>(index));
        screens.services.app.RestartGame(true);
    };
    PresentViewController(CreateSettingsContextMenu(
        GetEngine(), {screens.Say("settings_graphics_label"), GraphicsNames(screens), current, choose}));
}

// The player is awaited for the while that he writes.
void UISettingsViewController::WriteToSupport() const {
    const auto& application = GetEngine().application;
    UI::Framework::Of(GetEngine())
        .OpenAddress(Utils::MailUtil::SupportMailLink(
            application, DeviceProfile::Load(application), screens.Say("settings_cs_label"),
            screens.Say("settings_cs_fill_in_label"), screens.services.caches.PlayerCache.PublicId()));
}

}  // namespace Marrowvale
