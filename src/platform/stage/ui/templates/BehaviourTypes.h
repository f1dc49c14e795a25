#pragma once

#include <functional>
#include <map>
#include <string>
#include <typeinfo>

#include "platform/data/TypeName.h"
#include "platform/scene/SceneObject.h"
#include "platform/stage/ui/templates/FieldReader.h"

namespace Platform {

// The behaviours that templates can name. A class tells its fields as records do; see FieldReader.
class BehaviourTypes {
public:
    struct Type {
        std::function<Behaviour&(SceneObject&)> add;
        std::function<void(Behaviour&, FieldReader&)> fill;  // none: it has no fields
    };

    // By their names without namespaces.
    template <class... Classes>
    void Add() {
        (AddOne<Classes>(), ...);
    }
    const Type* Find(const std::string& name) const {
        const auto found = types.find(name);
        return found == types.end() ? nullptr : &found->second;
    }

private:
    template <class T>
    void AddOne() {
        std::string name = TypeName(typeid(T));
        if (const size_t colon = name.rfind(':'); colon != std::string::npos) name.erase(0, colon + 1);
        Type type{[](SceneObject& object) -> Behaviour& { return object.Add<T>(); }, {}};
        if constexpr (requires(T& self, FieldReader& reader) { T::Describe(self, reader); }) {
            type.fill = [](Behaviour& behaviour, FieldReader& reader) { T::Describe(static_cast<T&>(behaviour), reader); };
        }
        types[name] = std::move(type);
    }

    std::map<std::string, Type> types;
};

}  // namespace Platform
