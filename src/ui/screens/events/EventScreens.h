#pragma once

#include <functional>
#include <memory>

namespace Marrowvale::UI {
class ViewController;
}
namespace Metagame {
class TournamentInfo;
}

namespace Marrowvale {

class UIMainHubViewController;
class UIViewControllerFactory;

// The rules of the target event.
struct BullseyeFaqRequest {
    using Screen = UI::ViewController;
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
    std::shared_ptr<const Metagame::TournamentInfo> tournament;
};

// What another match of the round costs who has played them all.
struct TournamentTryAgainRequest {
    using Screen = UI::ViewController;
    std::function<void()> onTryAgain;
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
