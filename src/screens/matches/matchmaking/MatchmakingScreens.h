#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "gameplay/simulation/tuning/GameRemoteConfig.h"
#include "match/data/MatchmakingData.h"
#include "model/matches/TourConfig.h"
#include "net/client/IGameplayClient.h"
#include "screens/matches/MatchKind.h"

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class IUIWalletViewController;
class UIViewControllerFactory;

// A match that already had an opponent when the matchmaking screen opened: a rematch, or a match against a friend.
struct FoundMatch {
    Metagame::MatchmakingData match;
    std::unique_ptr<Gameplay::IGameplayClient> client;
    Gameplay::GameRemoteConfig remoteConfig;
};

// Opens the matchmaking screen, which finds an opponent if necessary and then starts the match.
struct MatchmakingRequest {
    using Screen = UI::ViewController;

    Metagame::UITourInfoHolder tour;
    IUIWalletViewController& wallet;
    std::function<void()> onCancelled;       // called if the screen closes without a match
    std::shared_ptr<FoundMatch> found = {};  // set for rematches and matches against friends
    const MatchKind& kind = TourMatch;
    bool burnWorstMatch = false;      // whether this tournament match replaces the player's worst one
    std::string replacedString = {};  // the used-up racket string that was replaced with another one
};

void AddMatchmakingScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
