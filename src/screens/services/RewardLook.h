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

// One part of a reward, as shown to players.
struct RewardLook {
    enum class Kind { Gems, Coins, Item, Skin, Tickets };

    Kind kind;
    std::string number;  // such as "x5", or the character who wears the outfit
    std::string name;
    std::shared_ptr<const Platform::Sprite> picture;
    std::string id;  // only for cards and outfits
    int32_t count = 1;
};

std::vector<RewardLook> DescribeReward(const ScreenServices& services, const Metagame::PackRewardInfo& reward);

}  // namespace Marrowvale
