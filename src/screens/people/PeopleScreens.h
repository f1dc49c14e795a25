#pragma once

#include <functional>
#include <string>

#include "model/people/PresentationAssets.h"
#include "model/shop/PackRewardInfo.h"

namespace Marrowvale::UI {
class ViewController;
}
namespace Metagame {
class Deck;
}

// Requests for screens about other players, and about what they see of this player. The requests for profiles, friends
// and mails are in hub/HubScreens.h.
namespace Marrowvale {

class UIViewControllerFactory;

// The choice of the player's picture. The callback runs once the back-end has saved it.
struct AvatarSelectRequest {
    using Screen = UI::ViewController;
    std::function<void()> onChanged = {};
};

// The choice of the player's flag: first a continent, then one of its countries.
struct RegionSelectRequest {
    using Screen = UI::ViewController;
    std::function<void()> onChanged = {};
};
struct CountrySelectRequest {
    using Screen = UI::ViewController;
    Metagame::Continent continent;
    std::function<void()> onChanged = {};
    std::function<void()> onClosed = {};  // only called if the player has chosen a country
};

// Reports a misbehaving player to the people who run the game.
struct ReportPlayerRequest {
    using Screen = UI::ViewController;
    std::string publicId;
};

// The strength of a player's team.
struct ProfileTeamStatsRequest {
    using Screen = UI::ViewController;
    std::string name, avatar;
    const Metagame::Deck* deck = nullptr;  // null for the user's own team
};

// The list of rewards from opened packs.
struct RewardRequest {
    using Screen = UI::ViewController;
    std::vector<Metagame::PackRewardInfo> rewards;
    std::function<void()> onClose = {};
};

void AddPeopleScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
