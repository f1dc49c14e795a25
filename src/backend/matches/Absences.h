#pragma once

#include <map>
#include <string>

#include "core/time/DateTime.h"

namespace Backend {

// Keeps track of players who don't show up for their matches. Such players block slots on the match servers, so they
// must wait before they may search for a match again, and twice as long after each further absence.
//
// Players who don't show up, or who give up before the first point, also play only against bots for a while. Their last
// opponent gets a bot for the next match, so that nobody can spoil that match, too.
class Absences {
public:
    void Note(const std::string& publicId, Marrowvale::DateTime now);
    // Returns how long the player must still wait, or zero.
    Marrowvale::TimeSpan PauseOf(const std::string& publicId, Marrowvale::DateTime now) const;

    // Records that the player's last match was spoiled, either by this player or by the opponent. Call this for both
    // players.
    void NoteSpoilt(const std::string& publicId, bool isHisFault, Marrowvale::DateTime now);
    // Returns true if the player must play against a bot this time. Call this only once per search. If the player's
    // opponent spoiled the last match, the player gets a bot for only one match, and this call uses that up.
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
