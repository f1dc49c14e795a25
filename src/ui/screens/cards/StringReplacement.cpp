/*
 * Swaps out the active string when the inventory reports that it cannot be consumed. Make picks
 * and equips the substitute and returns both ids, and Message turns the result into a text for the
 * player.
 */
#include "ui/screens/cards/StringReplacement.h"

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "scene/art/ItemArt.h"

namespace Marrowvale {

StringReplacement StringReplacement::Make(const ScreenServices& services, const std::string& location) {
    const auto& inventory = services.caches.PlayerInventoryCache;
    const auto active = inventory.ActiveString();
    // An empty result means nothing had to change: no string is active, or the active one can
    // still be consumed.
    if (!active || !inventory.CannotConsume(*active)) return {};
    StringReplacement change{active->ItemId, ""};
    if (const auto replacement = inventory.GetReplacementString(services.caches.PlayerShopCache)) {
        // Without a substitute this stays empty and no equip request is sent.
        change.replacement = replacement->ItemId;
        services.clients.CreateMetagamePlayerClient()->EquipItem(change.replacement, inventory.ActiveDeckId(),
                                                                 location);
    }
    return change;
}

std::string StringReplacement::Message(const ScreenServices& services) const {
    return services.texts.GetLocalizedString("string_out_message", {NameOfItem(replacement, services.texts)});
}

}  // namespace Marrowvale
