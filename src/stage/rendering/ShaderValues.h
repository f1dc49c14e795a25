#pragma once

#include <memory>
#include <variant>
#include <vector>

#include "platform/math/Matrix4x4.h"
#include "stage/rendering/ShaderProperty.h"

namespace Platform {

class Texture;

using ShaderValue = std::variant<float, int, Vector4, Matrix4x4, std::shared_ptr<const Texture>, std::vector<float>>;

// A list of named values for shaders. Materials, renderers and lights each have such a list, and there is a global one.
class ShaderValues {
public:
    struct Entry {
        ShaderProperty property;
        ShaderValue value;
    };

    void Set(ShaderProperty property, ShaderValue value);
    void Set(ShaderProperty property, Color color) { Set(property, Vector4(color)); }
    void Remove(ShaderProperty property);
    void Clear() { entries.clear(); }

    const ShaderValue* Find(ShaderProperty property) const {
        for (const Entry& entry : entries) {
            if (entry.property == property) return &entry.value;
        }
        return nullptr;
    }
    template <class T>
    T Get(ShaderProperty property, T fallback = {}) const {
        const ShaderValue* value = Find(property);
        const T* typed = value ? std::get_if<T>(value) : nullptr;
        return typed ? *typed : fallback;
    }

    const std::vector<Entry>& Entries() const { return entries; }
    bool Empty() const { return entries.empty(); }

private:
    std::vector<Entry> entries;
};

}  // namespace Platform
