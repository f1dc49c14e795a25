#pragma once

#include "model/leagues/PlayerLeague.h"

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class UILeagueHubViewController;
class UIMainHubViewController;
class UIViewControllerFactory;

// Opens the screen with the ranking of the player's league and the worldwide ranking.
struct LeagueHubRequest {
    using Screen = UILeagueHubViewController;
    UIMainHubViewController& hub;
    int initialTab = 0;
};

// Opens the screen with the final results after a league's week has ended.
struct LeagueTransitionRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};

struct LeagueRankUpRequest {
    using Screen = UI::ViewController;
    Metagame::LeagueRankingInfo ranking;  // the league's ranking after the match
    int32_t previousPosition = 0, newPosition = 0;
};

void AddLeagueScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
