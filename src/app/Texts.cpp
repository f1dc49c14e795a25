#include "app/Texts.h"

#include "platform/stage/Stage.h"
#include "ui/framework/views/Framework.h"

namespace App {

using Marrowvale::LocalizationManager;

void ReadTexts(Platform::Engine& engine, LocalizationManager& texts) {
    texts.SetEnglish(LocalizationManager::ReadTable(Platform::Stage::Of(engine)->assets.Read("texts/en-US.json")));
    auto& framework = Marrowvale::UI::Framework::Of(engine);
    framework.localize = [&texts](const std::string& key) { return texts.GetLocalizedString(key); };
    framework.culture = texts.Culture();
}

}  // namespace App
