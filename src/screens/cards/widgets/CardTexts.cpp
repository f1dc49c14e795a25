#include "screens/cards/widgets/CardTexts.h"

#include "core/util/NumberText.h"
#include "metagame/caches/CacheCollection.h"
#include "model/download/ConfigCollection.h"
#include "modules/languages/LocalizationManager.h"
#include "screens/ScreenServices.h"

namespace Marrowvale {

std::string SayOnCard(Platform::Engine& engine, const std::string& key, const std::vector<std::string>& arguments) {
    const auto* texts = LocalizationManager::Instance(engine);
    return texts ? texts->GetLocalizedString(key, arguments) : key;
}

int32_t ArenaToWaitFor(const ScreenServices& services, const Metagame::ItemConfig& item) {
    const auto& tours = services.configs.TourConfig;
    const int32_t arena = tours.GetTourById(item.MetagameInfo().UnlockTourId).TourNumber;
    return services.caches.PlayerCache.HighestUnlockedTour(tours).TourNumber < arena ? arena : 0;
}

std::string SayHowToGet(const ScreenServices& services, const Metagame::ItemConfig& item) {
    const int32_t arena = ArenaToWaitFor(services, item);
    if (arena == 0) return services.texts.GetLocalizedString("card_in_shop");
    const int32_t trophies = services.configs.TourConfig.GetTourById(item.MetagameInfo().UnlockTourId).MinTrophies;
    const std::string number = Utils::FormatNumber(static_cast<double>(trophies), {.isGrouped = true});
    // The shipped texts only use the trophies, but downloaded ones may name the arena.
    return services.texts.GetLocalizedString("overlay_card_locked", {std::to_string(arena), number});
}

std::string SayWhereToGet(Platform::Engine& engine, int32_t arenaToWaitFor) {
    return arenaToWaitFor > 0 ? SayOnCard(engine, "card_unlocks_at", {std::to_string(arenaToWaitFor)})
                              : SayOnCard(engine, "tab_shop_label");
}

std::string ActiveDeckName(const ScreenServices& services) {
    const auto& inventory = services.caches.PlayerInventoryCache;
    const std::string& name = inventory.ActiveDeck().Name;
    if (!name.empty()) return name;
    return services.texts.GetLocalizedString("tournament_deck_number", {std::to_string(inventory.ActiveDeckId() + 1)});
}

}  // namespace Marrowvale
