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

// One thing of a reward as players see it.
struct RewardLook {
    enum class Kind { Gems, Coins, Item, Skin, Tickets };

    Kind kind;
    std::string number;  // "x5"; of an outfit, whose it is
    std::string name;
    std::shared_ptr<const Platform::Sprite> picture;
    std::string id;  // of a card or an outfit
    int32_t count = 1;
};

std::vector<RewardLook> DescribeReward(const ScreenServices& services, const Metagame::PackRewardInfo& reward);

}  // namespace Marrowvale
