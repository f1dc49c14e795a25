#pragma once

#include <string>
#include <vector>

#include "core/util/OrderedMap.h"

namespace Metagame {

// What a pack, a step of a track or any other claim grants.
struct PackRewardInfo {
    int32_t HardCurrency = 0;  // gems
    int32_t SoftCurrency = 0;  // coins
    int32_t BullseyeTickets = 0;
    Utils::OrderedMap<std::string, int32_t> Items;  // copies by card
    std::vector<std::string> Skins;
    std::string ChestsTourId;  // of the tour whose chest it opens

    bool HasHardCurrency() const { return HardCurrency > 0; }
    bool HasSoftCurrency() const { return SoftCurrency > 0; }
    bool HasCurrency() const { return HasHardCurrency() || HasSoftCurrency(); }
    bool HasItems() const { return !Items.empty(); }
    bool HasSkins() const { return !Skins.empty(); }
    // The first of each; empty without one.
    std::pair<std::string, int32_t> ItemReward() const {
        return HasItems() ? *Items.begin() : std::pair<std::string, int32_t>();
    }
    std::string SkinReward() const { return HasSkins() ? Skins.front() : ""; }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("hardCurrency", self.HardCurrency);
        visit("softCurrency", self.SoftCurrency);
        visit("bullseyeTickets", self.BullseyeTickets);
        visit("items", self.Items);
        visit("skins", self.Skins);
        visit("chestsTourId", self.ChestsTourId);
    }
    friend bool operator==(const PackRewardInfo&, const PackRewardInfo&) = default;
};

// What became of a reward that the player got.
struct PurchaseReward {
    PackRewardInfo PackReward;
    std::vector<std::string> NewSkins;  // that he did not have before
};

}  // namespace Metagame
