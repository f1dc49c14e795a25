#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "ecs/framework/Systems.h"

namespace Gameplay {

// Passes systems to a RootSystems object, which runs them but can't create them itself: bots, graphics and sound are in
// libraries that depend on this one. The code that sets up a match world adds them here.
class RowSystems {
public:
    // Adds the system for the row that has the same name as the system's class. A row is a place in the ordered list of
    // systems that a match world runs. For an instance of a class template, call Put instead.
    template <class System, class... Args>
    System& Add(Args&&... args) {
        auto system = std::make_unique<System>(std::forward<Args>(args)...);
        System& added = *system;
        Put(NameOf(typeid(System)), std::move(system));
        return added;
    }
    // Adds a system to a row whose name differs from that of the class.
    void Put(std::string row, std::unique_ptr<Ecs::ISystem> system);

    // Removes the row's system from this object and returns it. Returns null if there is none.
    std::unique_ptr<Ecs::ISystem> Take(std::string_view row);
    // Call this after creating all RootSystems of a world. Throws a std::logic_error if any systems are left, because
    // they would never run. The error contains their names.
    void ExpectAllTaken() const;

    // Returns the name of a class without its namespace.
    static std::string NameOf(const std::type_info& type);

private:
    std::map<std::string, std::unique_ptr<Ecs::ISystem>, std::less<>> systems;
};

// The ordered list of systems for one step of a match world, or for a part of the step. Each system has a row with a
// name. The order affects the result of the match, so it must be the same on every machine. A world without a display
// has the same rows, but some of them are empty.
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
    // Adds a row for a system from `handedIn`. The row stays empty if that system wasn't added there. The name must be
    // a string literal, because it isn't copied.
    void AddRow(std::string_view row);

private:
    RowSystems& handedIn;
    std::vector<Row> rows;
};

}  // namespace Gameplay
