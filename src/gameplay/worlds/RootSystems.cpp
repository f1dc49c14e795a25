#include "gameplay/worlds/RootSystems.h"

#include <cxxabi.h>

#include <cstdlib>
#include <stdexcept>

namespace Gameplay {

std::string RowSystems::NameOf(const std::type_info& type) {
    char* readable = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
    const std::string name = readable ? readable : type.name();
    std::free(readable);
    const size_t scope = name.rfind("::");
    return scope == std::string::npos ? name : name.substr(scope + 2);
}

void RowSystems::Put(std::string row, std::unique_ptr<Ecs::ISystem> system) {
    const auto [at, added] = systems.try_emplace(std::move(row), std::move(system));
    if (!added) throw std::invalid_argument("The row " + at->first + " has its system already");
}

std::unique_ptr<Ecs::ISystem> RowSystems::Take(std::string_view row) {
    const auto at = systems.find(row);
    return at == systems.end() ? nullptr : std::move(systems.extract(at).mapped());
}

std::vector<std::string> RowSystems::Left() const {
    std::vector<std::string> names;
    for (const auto& [row, system] : systems) names.push_back(row);
    return names;
}

void RootSystems::AddRow(std::string_view row) {
    std::unique_ptr<Ecs::ISystem> system = handedIn.Take(row);
    rows.push_back({std::string(row), !system});
    if (system) Add(std::move(system));
}

}  // namespace Gameplay
