#pragma once

#include <memory>
#include <string>
#include <vector>

#include "screens/ScreenServices.h"

namespace Metagame {
struct PackRewardInfo;
}
namespace Platform {
struct Sprite;
}

namespace Marrowvale {

// How to show one part of a reward, such as its coins or one of its cards.
struct RewardLook {
    enum class Kind { Gems, Coins, Item, Skin, Tickets };

    Kind kind;
    std::string number;  // the quantity, such as "x5"; for an outfit, the character's name
    std::string name;
    std::shared_ptr<const Platform::Sprite> picture;
    std::string id;  // only for cards and outfits
    int32_t count = 1;
};

std::vector<RewardLook> DescribeReward(const ScreenServices& services, const Metagame::PackRewardInfo& reward);

}  // namespace Marrowvale
