#include "app/Texts.h"

#include "modules/languages/SmartTextInitializer.h"
#include "ui/views/Framework.h"

namespace App {

using Marrowvale::LocalizationManager;

LocalizationManager& ReadTexts(Platform::Engine& engine) {
    auto& texts = engine.scenes.Persistent().Create("Texts").Add<LocalizationManager>();
    texts.Initialize(LocalizationManager::EnglishLangId);
    texts.LoadEnglishStrings();
    UseTexts(engine, texts);
    return texts;
}

void UseTexts(Platform::Engine& engine, LocalizationManager& texts) {
    auto& framework = Marrowvale::UI::Framework::Of(engine);
    framework.localize = [&texts](const std::string& key) { return texts.GetLocalizedString(key); };
    framework.culture = texts.Culture();
    framework.fontScale = Marrowvale::SmartTextInitializer::GetFontScale(texts.SelectedLanguage());
    texts.BroadcastStringsLoadedMessage();
}

}  // namespace App
