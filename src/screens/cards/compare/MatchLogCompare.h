#pragma once

#include <functional>
#include <string>

#include "metagame/caches/matches/BattleLogCache.h"

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class IUIWalletViewController;

// The two players of a match that was played, with their cards and strengths.
struct MatchLogCompareRequest {
    using Screen = UI::ViewController;

    Metagame::BattleLogEntry match;
    IUIWalletViewController& wallet;
    std::function<void()> onReplay = {}, onShare = {};
};

}  // namespace Marrowvale
