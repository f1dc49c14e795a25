#include "ui/widgets/LocalizedText.h"

#include "stage/ui/text/Text.h"

using Marrowvale::LocalizationManager;

void LocalizedText::OnEnabled() {
    if (auto* texts = LocalizationManager::Instance(GetEngine()); texts && subscriptions.empty()) {
        subscriptions.push_back(texts->StringsLoaded.Add([this] { UpdateTextContent(); }));
        subscriptions.push_back(texts->LanguageChanged.Add([this] { UpdateTextContent(); }));
    }
    UpdateTextContent();
}

void LocalizedText::SetParameters(const std::vector<std::string>& more) {
    parameters.insert(parameters.end(), more.begin(), more.end());
    UpdateTextContent();
}

void LocalizedText::UpdateTextContent() {
    const auto* texts = LocalizationManager::Instance(GetEngine());
    auto* shown = Object().GetInChildren<Platform::Text>(true);
    if (!texts || !shown || key.empty()) return;
    shown->SetText(texts->GetLocalizedStringWithPreprocessing(key, preprocess, parameters));
}
