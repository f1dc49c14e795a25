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

// The rules of the target event.
struct BullseyeFaqRequest {
    using Screen = UI::ViewController;
};

// What each score earns there.
struct BullseyePrizesRequest {
    using Screen = UI::ViewController;
};

// Tickets for it. It has gone when the player has some.
struct BullseyeTicketsRequest {
    using Screen = UI::ViewController;
    IUIWalletViewController& wallet;
};

// For somebody who has not come as far as the target event: what there is to win.
struct BullseyeLockNoticeRequest {
    using Screen = UI::ViewController;
};

// Once it has opened.
struct BullseyeWelcomeRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

// The tournament that the player has signed up to: who is in his bracket, and the way to his matches.
struct TournamentRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

// The next tournament, and the way into it.
struct TournamentSignUpRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

struct TournamentRulesRequest {
    using Screen = UI::ViewController;
    std::shared_ptr<const Metagame::TournamentInfo> tournament = nullptr;  // the next one if null
};

// What another match of the round costs who has played them all.
struct TournamentTryAgainRequest {
    using Screen = UI::ViewController;
    std::function<void()> onTryAgain;
};

// The player's teams, as they count where no card is better than this level.
struct TournamentDeckRequest {
    using Screen = UI::ViewController;
    int32_t capLevel = 0;
    std::function<void()> onOpenDecks = {};
};

// Somebody of the player's tournament: how he has played in it, and who he is.
struct TournamentProfileRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
    std::string publicId;
};

// For somebody who has not come as far as the tournaments: what there is to win.
struct TournamentLockNoticeRequest {
    using Screen = UI::ViewController;
};

// Once a day while somebody can sign up.
struct TournamentEventPopupRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

void AddEventScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
