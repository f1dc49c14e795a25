#include "gameplay/worlds/RootSystems.h"

#include <stdexcept>

#include "platform/data/TypeName.h"

namespace Gameplay {

std::string RowSystems::NameOf(const std::type_info& type) {
    const std::string name = Platform::TypeName(type);
    const size_t scope = name.rfind("::", name.find('<'));
    return scope == std::string::npos ? name : name.substr(scope + 2);
}

void RowSystems::Put(std::string row, std::unique_ptr<Ecs::ISystem> system) {
    if (row.find('<') != std::string::npos)
        throw std::invalid_argument("Not a row name: " + row + ". Call Put with the name of the row");
    const auto [at, added] = systems.try_emplace(std::move(row), std::move(system));
    if (!added) throw std::invalid_argument("The row " + at->first + " already has a system");
}

std::unique_ptr<Ecs::ISystem> RowSystems::Take(std::string_view row) {
    const auto at = systems.find(row);
    return at == systems.end() ? nullptr : std::move(systems.extract(at).mapped());
}

void RowSystems::ExpectAllTaken() const {
    if (systems.empty()) return;
    std::string names;
    for (const auto& [row, system] : systems) names += " " + row;
    throw std::logic_error("This world has no row for these systems:" + names);
}

void RootSystems::AddRow(std::string_view row) {
    std::unique_ptr<Ecs::ISystem> system = handedIn.Take(row);
    rows.push_back({row, !system});
    if (system) Add(std::move(system));
}

}  // namespace Gameplay
