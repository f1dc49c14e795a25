#pragma once

#include <functional>
#include <string>

#include "metagame/caches/matches/BattleLogCache.h"

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class IUIWalletViewController;

// Opens the screen that compares the two players of a finished match, with their cards and attributes.
struct MatchLogCompareRequest {
    using Screen = UI::ViewController;

    Metagame::BattleLogEntry match;
    IUIWalletViewController& wallet;
    std::function<void()> onReplay = {}, onShare = {};
};

}  // namespace Marrowvale
