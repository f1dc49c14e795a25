#pragma once

#include "model/leagues/PlayerLeague.h"

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class UILeagueHubViewController;
class UIMainHubViewController;
class UIViewControllerFactory;

// The rankings.
struct LeagueHubRequest {
    using Screen = UILeagueHubViewController;
    UIMainHubViewController& hub;
    int initialTab = 0;
};

// The end of a league's week.
struct LeagueTransitionRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

struct LeagueRankUpRequest {
    using Screen = UI::ViewController;
    Metagame::LeagueRankingInfo ranking;  // after the match
    int32_t previousPosition = 0, newPosition = 0;
};

void AddLeagueScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
