#pragma once

#include <map>
#include <string>

#include "core/time/DateTime.h"

namespace Backend {

// Those for whom matches have waited in vain, holding places that others would have played at. Each time they wait
// twice as long themselves before they may search again.
class Absences {
public:
    void Note(const std::string& publicId, Marrowvale::DateTime now);
    bool HasToWait(const std::string& publicId, Marrowvale::DateTime now) const;

private:
    struct Absence {
        Marrowvale::DateTime since;
        Marrowvale::TimeSpan pause;
    };
    std::map<std::string, Absence> absences;
};

}  // namespace Backend
