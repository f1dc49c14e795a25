#include "backend/connector/Allowance.h"

namespace Backend {

bool Allowance::Take(const std::string& name, Marrowvale::DateTime now, int64_t amount) {
    const auto isOver = [&](Marrowvale::DateTime begin) { return now - begin >= period || now < begin; };
    if (isOver(lastCleaning)) {
        std::erase_if(purses, [&](const auto& purse) { return isOver(purse.second.begin); });
        lastCleaning = now;
    }
    Purse& purse = purses.try_emplace(name, Purse{now}).first->second;
    if (isOver(purse.begin)) purse = {now};
    if (purse.taken + amount > most) return false;
    purse.taken += amount;
    return true;
}

}  // namespace Backend
