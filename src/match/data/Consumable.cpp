#include "match/data/Consumable.h"

#include "model/cards/ItemConfigCollection.h"
#include "model/cards/attributes/PhysicsAggregator.h"

namespace Metagame {

std::string EquippedString(const Gameplay::PlayerMatchmakingProfile& player, const ItemConfigCollection& itemConfigs) {
    std::string last;
    for (const ServerItem& item : player.EquippedItems) {
        if (itemConfigs.GetItemConfig(item.Id).IsString()) last = item.Id;
    }
    return last;
}

template <class Profile>
Gameplay::InMatchProfile<Profile> WithConsumable(const Gameplay::InMatchProfile<Profile>& player,
                                                 const std::string& itemId, const std::string& packId,
                                                 const ItemConfigCollection& itemConfigs) {
    auto profile = std::make_shared<Profile>(*player);
    profile->ConsumablePackId = packId;
    if (!itemId.empty()) {
        std::erase_if(profile->EquippedItems,
                      [&](const ServerItem& item) { return itemConfigs.GetItemConfig(item.Id).IsString(); });
        profile->EquippedItems.push_back({itemId, 0});
    }
    profile->AttributesWrapper = PhysicsAggregator(itemConfigs).GetAttributes(profile->EquippedItems);
    return {player.Id, std::move(profile)};
}

template Gameplay::PlayerProfile WithConsumable(const Gameplay::PlayerProfile&, const std::string&, const std::string&,
                                                const ItemConfigCollection&);
template Gameplay::PlayerServerProfile WithConsumable(const Gameplay::PlayerServerProfile&, const std::string&,
                                                      const std::string&, const ItemConfigCollection&);

}  // namespace Metagame
