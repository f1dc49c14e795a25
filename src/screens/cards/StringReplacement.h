#pragma once

#include <functional>
#include <string>

#include "screens/ScreenServices.h"

namespace Marrowvale {

// A string that a player has used up, and the one that has taken its place.
struct StringReplacement {
    std::string ranOut;       // nothing while he can go on playing with his
    std::string replacement;  // nothing when he has none left

    // Sees to it that the player has a string for his next match. The location says where, for the analytics.
    static StringReplacement Make(const ScreenServices& services, const std::string& location);
    // What he is told about it.
    std::string Message(const ScreenServices& services) const;
    // Tells him, and goes on then. Until then he can touch nothing else.
    void Tell(const ScreenServices& services, std::function<void()> goOn) const;
};

}  // namespace Marrowvale
