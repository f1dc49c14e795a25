#include "backend/connector/Allowance.h"

#include <boost/asio/ip/network_v6.hpp>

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

std::string NetworkOf(const std::string& address) {
    boost::system::error_code error;
    const auto known = boost::asio::ip::make_address_v6(address, error);
    // Some proxies write IPv4 addresses as IPv6, and all of those would be in one network.
    if (error || known.is_v4_mapped()) return address;
    return boost::asio::ip::make_network_v6(known, 64).canonical().to_string();
}

}  // namespace Backend
