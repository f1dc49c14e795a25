#pragma once

#include "core/util/OrderedMap.h"
#include "model/MetagameConfig.h"
#include "model/shop/BuyInfo.h"
#include "model/shop/PackRewardInfo.h"

namespace Metagame {

struct NameChangeConfig {
    int32_t FreeNameChangeCount = 0;
    int32_t NameChangeCost = 0;  // price in gems after the free name changes are used up

    bool IsNameChangeFree() const { return NameChangeCost == 0; }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("freeQuantity", self.FreeNameChangeCount);
        visit("hardCurrency", self.NameChangeCost);
    }
};

struct PackConfig {
    std::string Id;
    Metagame::BuyInfo BuyInfo;
    PackRewardInfo Reward;
};

// The configuration of the packs with racket strings and Bullseye tickets, and of the price for changing a player's
// name.
class PacksConfig : public MetagameConfig {
public:
    void UpdateConfig(const boost::json::object& data) override;

    // Returns the pack with this ID. If there is none, logs an error and throws a DataError.
    const PackConfig& GetPackConfig(const std::string& packId) const;
    const NameChangeConfig& GetNameChangeConfig() const { return nameChange; }

private:
    Utils::OrderedMap<std::string, PackConfig> packs;
    NameChangeConfig nameChange;
};

// The place in the game where an offer is shown. The back-end uses the same names for these places.
enum class HookType { None, Home, Store, Automatic };

struct HookInfo {
    HookType Type = HookType::None;

    static HookInfo FromJson(const boost::json::object& json);
};

}  // namespace Metagame
