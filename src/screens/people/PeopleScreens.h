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

// Requests for screens about other players, and for screens where players change what others see of them. The requests
// for profiles, friends and mails are in hub/HubScreens.h.
namespace Marrowvale {

class UIViewControllerFactory;

// Opens the popup in which the player chooses their picture. The callback runs once the back-end has saved the choice.
struct AvatarSelectRequest {
    using Screen = UI::ViewController;
    std::function<void()> onChanged = {};
};

// The next two requests open the popups in which the player chooses their flag: first a continent, then one of its
// countries.
struct RegionSelectRequest {
    using Screen = UI::ViewController;
    std::function<void()> onChanged = {};
};
struct CountrySelectRequest {
    using Screen = UI::ViewController;
    Metagame::Continent continent;
    std::function<void()> onChanged = {};
    std::function<void()> onClosed = {};  // called only if the player has chosen a country
};

// Opens the popup for reporting a misbehaving player to the people who run the game.
struct ReportPlayerRequest {
    using Screen = UI::ViewController;
    std::string publicId;
};

// Opens the popup that shows how strong a player's team is.
struct ProfileTeamStatsRequest {
    using Screen = UI::ViewController;
    std::string name, avatar;
    const Metagame::Deck* deck = nullptr;  // null for the user's own team
};

// Opens the popup that lists the rewards from opened packs.
struct RewardRequest {
    using Screen = UI::ViewController;
    std::vector<Metagame::PackRewardInfo> rewards;
    std::function<void()> onClose = {};
};

void AddPeopleScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
