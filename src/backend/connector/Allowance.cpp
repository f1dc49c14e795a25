#include "backend/connector/Allowance.h"

namespace Backend {

bool Allowance::Take(const std::string& name, Marrowvale::DateTime now, int64_t amount) {
    if (IsOver(lastCleaning, now)) {
        std::erase_if(budgets, [&](const auto& budget) { return IsOver(budget.second.begin, now); });
        lastCleaning = now;
    }
    RateBudget& budget = budgets.try_emplace(name, RateBudget{now}).first->second;
    if (IsOver(budget.begin, now)) budget = {now};
    if (budget.taken + amount > most) return false;
    budget.taken += amount;
    return true;
}

bool Allowance::HasSome(const std::string& name, Marrowvale::DateTime now) const {
    const auto budget = budgets.find(name);
    return budget == budgets.end() || IsOver(budget->second.begin, now) || budget->second.taken < most;
}

}  // namespace Backend
