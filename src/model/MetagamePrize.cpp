#include "model/MetagamePrize.h"

#include <algorithm>

#include "core/util/SimpleJson.h"

namespace Metagame {

using boost::json::object;
using Utils::Get;

MetagamePrize MetagamePrize::FromJson(const object& claim) {
    const object& reward = Get<object>(claim, "reward");
    MetagamePrize prize{
        Utils::GetWithDefault(reward, "softCurrency", 0), Utils::GetWithDefault(reward, "hardCurrency", 0), {}};
    const auto add = [&](const boost::json::value& json, const char* idKey) {
        const object& item = Utils::Convert<object>(json);
        prize.Items.push_back({Get<std::string>(item, idKey), Get<int32_t>(item, "quantity")});
    };
    if (const auto* items = Utils::FindArray(reward, "items")) {
        for (const auto& item : *items) add(item, "itemID");
    } else if (const object* itemsByKey = Utils::FindObject(reward, "items")) {
        for (const auto& item : *itemsByKey) add(item.value(), "itemId");
    }
    return prize;
}

MetagamePrize MetagamePrize::Merge(const MetagamePrize& other) const {
    MetagamePrize merged{SoftCurrency + other.SoftCurrency, HardCurrency + other.HardCurrency, {}};
    const auto add = [&](const std::vector<ItemPrize>& items) {
        for (const ItemPrize& item : items) {
            const auto known = std::ranges::find(merged.Items, item.Key, &ItemPrize::Key);
            if (known == merged.Items.end()) {
                merged.Items.push_back(item);
            } else {
                known->Quantity += item.Quantity;
            }
        }
    };
    add(Items);
    // If a prize is merged with itself, don't double its cards.
    if (&other != this) add(other.Items);
    return merged;
}

}  // namespace Metagame
