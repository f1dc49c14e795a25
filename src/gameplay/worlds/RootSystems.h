#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "ecs/framework/Systems.h"

namespace Gameplay {

// Systems that a root has a row for but cannot make: bots, and all that is seen or heard, belong to rooms
// that build on this one. Whoever sets up the world hands them in.
class RowSystems {
public:
    // Fills the row that has the name of the class. An instance of a template has none: see Put.
    template <class System, class... Args>
    System& Add(Args&&... args) {
        auto system = std::make_unique<System>(std::forward<Args>(args)...);
        System& added = *system;
        Put(NameOf(typeid(System)), std::move(system));
        return added;
    }
    // Fills a row with a class that is called otherwise.
    void Put(std::string row, std::unique_ptr<Ecs::ISystem> system);

    // The system of the row, if somebody handed it in.
    std::unique_ptr<Ecs::ISystem> Take(std::string_view row);
    // Whoever builds a world asks once all its roots are made. Throws a std::logic_error that names the systems for
    // which there was no row: they would never run.
    void ExpectAllTaken() const;

    // The name of a class, without its namespace.
    static std::string NameOf(const std::type_info& type);

private:
    std::map<std::string, std::unique_ptr<Ecs::ISystem>, std::less<>> systems;
};

// The top group of a world's step, or a part of one. Its rows decide the match by their order, which is the same on
// every machine; a world without a display has the same rows and leaves some of them empty.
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
    // A row for what is handed in. Its name must be a literal.
    void AddRow(std::string_view row);

private:
    RowSystems& handedIn;
    std::vector<Row> rows;
};

}  // namespace Gameplay
