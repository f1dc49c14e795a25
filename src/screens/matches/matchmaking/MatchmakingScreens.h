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

// A match that is there before the screen: against the same opponent as before, or against a friend.
struct FoundMatch {
    Metagame::MatchmakingData match;
    std::unique_ptr<Gameplay::IGameplayClient> client;
    Gameplay::GameRemoteConfig remoteConfig;
};

// The way into a match.
struct MatchmakingRequest {
    using Screen = UI::ViewController;

    Metagame::UITourInfoHolder tour;
    IUIWalletViewController& wallet;
    std::function<void()> onCancelled;       // the screen has closed without a match
    std::shared_ptr<FoundMatch> found = {};  // always, for friends
    const MatchKind& kind = TourMatch;
    bool burnWorstMatch = false;      // of the tournament's round
    std::string replacedString = {};  // has run out, and another one has taken its place
};

void AddMatchmakingScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
