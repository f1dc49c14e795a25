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

// Other players, and how the player shows himself to them. Profiles, friends and mails are asked for with the requests
// of hub/HubScreens.h.
namespace Marrowvale {

class UIViewControllerFactory;

// The player's picture. The callback comes when the back-end has taken it.
struct AvatarSelectRequest {
    using Screen = UI::ViewController;
    std::function<void()> onChanged = {};
};

// The flag that he plays for: a part of the world first, then one of its countries.
struct RegionSelectRequest {
    using Screen = UI::ViewController;
    std::function<void()> onChanged = {};
};
struct CountrySelectRequest {
    using Screen = UI::ViewController;
    Metagame::Continent continent;
    std::function<void()> onChanged = {};
    std::function<void()> onClosed = {};  // after a choice
};

// Tells those who run the game of a player who misbehaves.
struct ReportPlayerRequest {
    using Screen = UI::ViewController;
    std::string publicId;
};

// How strong somebody's team is.
struct ProfileTeamStatsRequest {
    using Screen = UI::ViewController;
    std::string name, avatar;
    const Metagame::Deck* deck = nullptr;  // none: the player himself, with his own
};

// Lists what packs have brought.
struct RewardRequest {
    using Screen = UI::ViewController;
    std::vector<Metagame::PackRewardInfo> rewards;
    std::function<void()> onClose = {};
};

void AddPeopleScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
