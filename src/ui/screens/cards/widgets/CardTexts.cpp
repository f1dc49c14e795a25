/*
 * Looks up a text for a card, and falls back to the bare key, without its arguments, where no
 * localization manager exists.
 */
#include "ui/screens/cards/widgets/CardTexts.h"

#include "app/modules/languages/LocalizationManager.h"

namespace Marrowvale {

std::string SayOnCard(Platform::Engine& engine, const std::string& key, const std::vector<std::string>& arguments) {
    const auto* texts = LocalizationManager::Instance(engine);
    return texts ? texts->GetLocalizedString(key, arguments) : key;
}

}  // namespace Marrowvale
