#include "screens/cards/widgets/CardTexts.h"

#include "metagame/caches/CacheCollection.h"
#include "modules/languages/LocalizationManager.h"
#include "screens/ScreenServices.h"

namespace Marrowvale {

std::string SayOnCard(Platform::Engine& engine, const std::string& key, const std::vector<std::string>& arguments) {
    const auto* texts = LocalizationManager::Instance(engine);
    return texts ? texts->GetLocalizedString(key, arguments) : key;
}

std::string ActiveDeckName(const ScreenServices& services) {
    const auto& inventory = services.caches.PlayerInventoryCache;
    const std::string& name = inventory.ActiveDeck().Name;
    if (!name.empty()) return name;
    return services.texts.GetLocalizedString("tournament_deck_number", {std::to_string(inventory.ActiveDeckId() + 1)});
}

}  // namespace Marrowvale
