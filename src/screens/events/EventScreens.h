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

// Shows the rules of the Bullseye event.
struct BullseyeFaqRequest {
    using Screen = UI::ViewController;
};

// Shows the prizes for each score in the Bullseye event.
struct BullseyePrizesRequest {
    using Screen = UI::ViewController;
};

// Sells tickets for the Bullseye event. Closes once the player has bought some.
struct BullseyeTicketsRequest {
    using Screen = UI::ViewController;
    IUIWalletViewController& wallet;
};

// Shows the prizes of the Bullseye event to players who haven't unlocked it yet.
struct BullseyeLockNoticeRequest {
    using Screen = UI::ViewController;
};

// Announces that the Bullseye event has opened. Shown once per event.
struct BullseyeWelcomeRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

// Shows the tournament that the player has signed up for: their bracket, the prizes, and the button that starts a
// match.
struct TournamentRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

// Shows the next tournament, and lets the player sign up for it.
struct TournamentSignUpRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

struct TournamentRulesRequest {
    using Screen = UI::ViewController;
    std::shared_ptr<const Metagame::TournamentInfo> tournament;
};

// Offers another match, for gems, to players who have played all matches of the round.
struct TournamentTryAgainRequest {
    using Screen = UI::ViewController;
    std::function<void()> onTryAgain;
};

// Lets the player choose a deck for the tournament. Shows the decks with all cards limited to capLevel.
struct TournamentDeckRequest {
    using Screen = UI::ViewController;
    int32_t capLevel = 0;
    std::function<void()> onOpenDecks = {};
};

// Shows a player's profile, and their results in the current tournament. An empty id means the local player.
struct TournamentProfileRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
    std::string publicId;
};

// Shows the prizes of the next tournament to players who haven't unlocked tournaments yet.
struct TournamentLockNoticeRequest {
    using Screen = UI::ViewController;
};

// Invites the player to sign up for a tournament, at most once a day.
struct TournamentEventPopupRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

void AddEventScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
