#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "ecs/framework/Systems.h"

namespace Gameplay {

// Systems that a root has a row for but can't create itself, because bots, graphics and sound are in packages that
// depend on this one. The code that sets up the world adds them here.
class RowSystems {
public:
    // Adds a system for the row with the same name as its class. For an instance of a class template, use Put.
    template <class System, class... Args>
    System& Add(Args&&... args) {
        auto system = std::make_unique<System>(std::forward<Args>(args)...);
        System& added = *system;
        Put(NameOf(typeid(System)), std::move(system));
        return added;
    }
    // Adds a system for a row whose name differs from that of the class.
    void Put(std::string row, std::unique_ptr<Ecs::ISystem> system);

    // Removes and returns the system for the row. Returns null if there is none.
    std::unique_ptr<Ecs::ISystem> Take(std::string_view row);
    // Call this after creating all roots of a world. Throws a std::logic_error with the names of all systems that are
    // left, because they have no row and would never run.
    void ExpectAllTaken() const;

    // Returns the name of a class without its namespace.
    static std::string NameOf(const std::type_info& type);

private:
    std::map<std::string, std::unique_ptr<Ecs::ISystem>, std::less<>> systems;
};

// The ordered list of systems for one step of a world, or for a part of it. The order affects the results of the match,
// so it must be the same on every machine. A world without a display has the same rows, but some are empty.
class RootSystems : public Feature {
public:
    struct Row {
        std::string_view name;
        bool empty;
    };
    const std::vector<Row>& Rows() const { return rows; }

protected:
    RootSystems(std::string_view name, RowSystems& handedIn) : Feature(name), handedIn(handedIn) {}

    template <class System, class... Args>
    System& AddRow(Args&&... args) {
        static const std::string name = RowSystems::NameOf(typeid(System));
        rows.push_back({name, false});
        return Add<System>(std::forward<Args>(args)...);
    }
    // Adds a row for a system from `handedIn`. The row stays empty if there is none. The name must be a string literal,
    // because it isn't copied.
    void AddRow(std::string_view row);

private:
    RowSystems& handedIn;
    std::vector<Row> rows;
};

}  // namespace Gameplay
