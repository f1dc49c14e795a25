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

// A match that was found before the matchmaking screen opens: a rematch, or a match against a friend.
struct FoundMatch {
    Metagame::MatchmakingData match;
    std::unique_ptr<Gameplay::IGameplayClient> client;
    Gameplay::GameRemoteConfig remoteConfig;
};

// Opens the matchmaking screen, which leads into a match.
struct MatchmakingRequest {
    using Screen = UI::ViewController;

    Metagame::UITourInfoHolder tour;
    IUIWalletViewController& wallet;
    std::function<void()> onCancelled;       // called if the screen closes without a match
    std::shared_ptr<FoundMatch> found = {};  // always set for friends
    const MatchKind& kind = TourMatch;
    bool burnWorstMatch = false;      // replaces the worst match of the tournament's round
    std::string replacedString = {};  // has run out and was replaced by another string
};

void AddMatchmakingScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
