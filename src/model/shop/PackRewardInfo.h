#pragma once

#include <string>
#include <vector>

#include "core/util/OrderedMap.h"

namespace Metagame {

// The contents of a reward, for example from a pack or from a step of a battle pass.
struct PackRewardInfo {
    int32_t HardCurrency = 0;  // gems
    int32_t SoftCurrency = 0;  // coins
    int32_t BullseyeTickets = 0;
    Utils::OrderedMap<std::string, int32_t> Items;  // number of copies for each card ID
    std::vector<std::string> Skins;
    std::string ChestsTourId;  // the tour from which the player gets a chest

    bool HasHardCurrency() const { return HardCurrency > 0; }
    bool HasSoftCurrency() const { return SoftCurrency > 0; }
    bool HasCurrency() const { return HasHardCurrency() || HasSoftCurrency(); }
    bool HasItems() const { return !Items.empty(); }
    bool HasSkins() const { return !Skins.empty(); }
    // The next two functions return the first card or the first skin of the reward. They return an empty value if there
    // is none.
    std::pair<std::string, int32_t> ItemReward() const {
        return HasItems() ? *Items.begin() : std::pair<std::string, int32_t>();
    }
    std::string SkinReward() const { return HasSkins() ? Skins.front() : ""; }
    // Replaces skins that the player already has with gems.
    void ReplaceOwnedSkins(const auto& isOwned) {
        constexpr int32_t GemsForASkin = 100;
        HardCurrency += GemsForASkin * static_cast<int32_t>(std::erase_if(Skins, isOwned));
    }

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

// A reward that a player has received.
struct PurchaseReward {
    PackRewardInfo PackReward;
    std::vector<std::string> NewSkins;  // skins that the player didn't own before
};

}  // namespace Metagame
