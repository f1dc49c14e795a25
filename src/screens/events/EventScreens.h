#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

namespace Marrowvale::UI {
class ViewController;
}
namespace Metagame {
class TournamentInfo;
}

namespace Marrowvale {

class IUIWalletViewController;
class UIMainHubViewController;
class UIViewControllerFactory;

// Opens the rules of the Bullseye event, in which players hit targets on the court for points and prizes.
struct BullseyeFaqRequest {
    using Screen = UI::ViewController;
};

// Opens the list of all scores that earn a prize in the Bullseye event, with their prizes.
struct BullseyePrizesRequest {
    using Screen = UI::ViewController;
};

// Opens the popup that sells tickets for the Bullseye event. The popup closes after a purchase.
struct BullseyeTicketsRequest {
    using Screen = UI::ViewController;
    IUIWalletViewController& wallet;
};

// Opens a popup with the prizes of the Bullseye event, for players who haven't unlocked the event yet.
struct BullseyeLockNoticeRequest {
    using Screen = UI::ViewController;
};

// Opens the popup that announces the start of a Bullseye event. The player sees it once per event.
struct BullseyeWelcomeRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

// Opens the screen with the tournament that the player has signed up for. It shows the prizes and the player's bracket,
// which is the group of players that they compete against, and has the button that starts a match.
struct TournamentRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

// Opens the screen with the next tournament, where the player can sign up for it.
struct TournamentSignUpRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

struct TournamentRulesRequest {
    using Screen = UI::ViewController;
    std::shared_ptr<const Metagame::TournamentInfo> tournament = nullptr;  // if null, shows the next tournament
};

// Opens the popup that sells the player an extra match for gems, after they have played all matches of the round.
struct TournamentTryAgainRequest {
    using Screen = UI::ViewController;
    std::function<void()> onTryAgain;
};

// Opens the popup in which the player chooses a deck for the tournament. In the tournament, cards above the level
// `capLevel` count as if they had this level, and the popup shows them like this. 0 means that there is no limit.
struct TournamentDeckRequest {
    using Screen = UI::ViewController;
    int32_t capLevel = 0;
    std::function<void()> onOpenDecks = {};
};

// Opens a player's profile, with their results in the current tournament. If `publicId` is empty, opens the profile of
// the local player.
struct TournamentProfileRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
    std::string publicId;
};

// Opens a popup with the prizes of the next tournament, for players who haven't unlocked tournaments yet.
struct TournamentLockNoticeRequest {
    using Screen = UI::ViewController;
};

// Opens the popup that invites the player to sign up for a tournament. The player sees it at most once a day.
struct TournamentEventPopupRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

void AddEventScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
