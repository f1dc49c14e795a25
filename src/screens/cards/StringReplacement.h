#pragma once

#include <functional>
#include <string>

#include "screens/ScreenServices.h"

namespace Marrowvale {

// The player's racket string that has run out, and the one that was equipped instead.
struct StringReplacement {
    std::string ranOut;       // empty if the player's racket string hasn't run out
    std::string replacement;  // empty if the player has no racket strings left

    // Equips another racket string for the next match if the player's string has run out. `location` is for analytics.
    static StringReplacement Make(const ScreenServices& services, const std::string& location);
    // Returns a message for the player, with the name of the racket string that was equipped as a replacement.
    std::string Message(const ScreenServices& services) const;
    // Shows the text from Message(), and calls `goOn` when the text has disappeared. Blocks all touches until then.
    void Tell(const ScreenServices& services, std::function<void()> goOn) const;
};

}  // namespace Marrowvale
