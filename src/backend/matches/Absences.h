#pragma once

#include <map>
#include <string>

#include "core/time/DateTime.h"

namespace Backend {

// Keeps track of players who don't show up for their matches, and so take up slots that others could use. Each time,
// the player must wait twice as long before they may search for a match again.
//
// Players who don't show up, or who give up before the first point, also play only against bots for a while. Their
// opponent plays the next match against a bot, so that nobody can spoil that match, too.
class Absences {
public:
    void Note(const std::string& publicId, Marrowvale::DateTime now);
    // Returns how long the player must still wait, or zero.
    Marrowvale::TimeSpan PauseOf(const std::string& publicId, Marrowvale::DateTime now) const;

    // Records that the player's last match was spoiled, either by this player or by the opponent. Call this for both
    // players.
    void NoteSpoilt(const std::string& publicId, bool isHisFault, Marrowvale::DateTime now);
    // Returns true if the player gets a bot as the opponent in this search.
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
    std::map<std::string, Spoilt> spoilt;  // each player's last match that was spoiled
};

}  // namespace Backend
