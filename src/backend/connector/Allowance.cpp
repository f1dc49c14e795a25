#include "backend/connector/Allowance.h"

namespace Backend {

bool Allowance::Take(const std::string& name, Marrowvale::DateTime now, int64_t amount) {
    if (IsOver(lastCleaning, now)) {
        std::erase_if(purses, [&](const auto& purse) { return IsOver(purse.second.begin, now); });
        lastCleaning = now;
    }
    Purse& purse = purses.try_emplace(name, Purse{now}).first->second;
    if (IsOver(purse.begin, now)) purse = {now};
    if (purse.taken + amount > most) return false;
    purse.taken += amount;
    return true;
}

bool Allowance::HasSome(const std::string& name, Marrowvale::DateTime now) const {
    const auto purse = purses.find(name);
    return purse == purses.end() || IsOver(purse->second.begin, now) || purse->second.taken < most;
}

}  // namespace Backend
