#pragma once

#include <map>
#include <string>

#include "core/time/DateTime.h"

namespace Backend {

// Those for whom matches have waited in vain, holding places that others would have played at. Each time they wait
// twice as long themselves before they may search again.
//
// Nor shall strangers spoil each other's evening: whoever has not come, or has given up before the first point, meets
// bots for a while, and whoever was to play with him meets one the next time.
class Absences {
public:
    void Note(const std::string& publicId, Marrowvale::DateTime now);
    // How long he still has to wait; nothing for all others.
    Marrowvale::TimeSpan PauseOf(const std::string& publicId, Marrowvale::DateTime now) const;

    // For each player of a match that was spoilt.
    void NoteSpoilt(const std::string& publicId, bool isHisFault, Marrowvale::DateTime now);
    // Whether this search leads him to a bot.
    bool TakeBot(const std::string& publicId, Marrowvale::DateTime now);

private:
    struct Absence {
        Marrowvale::DateTime since;
        Marrowvale::TimeSpan pause;
    };
    std::map<std::string, Absence> absences;
    struct Spoilt {
        Marrowvale::DateTime since;
        bool isHisFault = false;
    };
    std::map<std::string, Spoilt> spoilt;  // the last match of each player that was
};

}  // namespace Backend
