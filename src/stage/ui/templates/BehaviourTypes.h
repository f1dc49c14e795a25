#pragma once

#include <concepts>
#include <functional>
#include <map>
#include <string>
#include <typeinfo>

#include "platform/data/TypeName.h"
#include "platform/scene/SceneObject.h"
#include "stage/ui/templates/FieldReader.h"

namespace Platform {

// The behaviour classes that can be used in view templates. A class declares its fields in the same way as a record;
// see FieldReader.
class BehaviourTypes {
public:
    struct Type {
        std::function<Behaviour&(SceneObject&)> add;
        std::function<void(Behaviour&, FieldReader&)> fill;  // null if the class has no fields
    };

    // If true, unknown behaviours and unused attributes are ignored. Tools need this to show templates without the
    // game's own classes.
    bool skipsUnknown = false;

    // Makes classes available in templates, under their names without namespaces.
    template <class... Classes>
    void Add() {
        (AddOne<Classes>(), ...);
    }
    // Makes a class available in templates. The function `fill` reads the fields of the class.
    template <class T>
    void Add(void (*fill)(T&, FieldReader&)) {
        Type& type = types[NameOf<T>()];
        type.add = [](SceneObject& object) -> Behaviour& { return object.Add<T>(); };
        type.fill = [fill](Behaviour& behaviour, FieldReader& reader) { fill(static_cast<T&>(behaviour), reader); };
    }
    // From now on, creates the subclass `T` wherever a template contains the class `Named`.
    template <class Named, class T>
        requires std::derived_from<T, Named>
    void Replace() {
        types[NameOf<Named>()] = TypeOf<T>();
    }
    const Type* Find(const std::string& name) const {
        const auto found = types.find(name);
        return found == types.end() ? nullptr : &found->second;
    }

private:
    template <class T>
    void AddOne() {
        types[NameOf<T>()] = TypeOf<T>();
    }
    template <class T>
    static std::string NameOf() {
        std::string name = TypeName(typeid(T));
        if (const size_t colon = name.rfind(':'); colon != std::string::npos) name.erase(0, colon + 1);
        return name;
    }
    template <class T>
    static Type TypeOf() {
        Type type{[](SceneObject& object) -> Behaviour& { return object.Add<T>(); }, {}};
        if constexpr (requires(T& self, FieldReader& reader) { T::Describe(self, reader); }) {
            type.fill = [](Behaviour& behaviour, FieldReader& reader) {
                T::Describe(static_cast<T&>(behaviour), reader);
            };
        }
        return type;
    }

    std::map<std::string, Type> types;
};

}  // namespace Platform
