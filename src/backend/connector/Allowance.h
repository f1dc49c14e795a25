#pragma once

#include <map>
#include <string>
#include <string_view>

#include "core/time/DateTime.h"

namespace Backend {

// How much of something each may have in a while. Who they are, such as players or addresses, their names say.
class Allowance {
public:
    Allowance(int64_t most, Marrowvale::TimeSpan period) : most(most), period(period) {}

    // False, and nothing is taken, when it would be too much.
    bool Take(const std::string& name, Marrowvale::DateTime now, int64_t amount = 1);
    // Whether anything is left.
    bool HasSome(const std::string& name, Marrowvale::DateTime now) const;

private:
    bool IsOver(Marrowvale::DateTime begin, Marrowvale::DateTime now) const {
        return now - begin >= period || now < begin;
    }

    struct Purse {
        Marrowvale::DateTime begin;
        int64_t taken = 0;
    };

    const int64_t most;
    const Marrowvale::TimeSpan period;
    std::map<std::string, Purse> purses;
    Marrowvale::DateTime lastCleaning = {};
};

// Whoever comes from there is not limited, such as match servers. A proxy there tells whose connection it brings.
inline bool IsThisMachine(std::string_view address) { return address == "127.0.0.1" || address == "::1"; }

}  // namespace Backend
