#pragma once

#include <string>
#include <vector>

#include "platform/scene/SceneObject.h"
#include "stage/ui/templates/Values.h"
#include "stage/ui/templates/ViewFile.h"

namespace Platform {

class Views;

// The attributes of an element in a template. An attribute is removed when it is read, so any that are left at the end
// are unknown. If several attributes have the same name, the last one is used.
class ElementAttributes {
public:
    explicit ElementAttributes(std::vector<ViewAttribute> given);

    bool Has(const char* name) const;
    // Passes an attribute's value to the callback, and removes the attribute. Returns false if the element doesn't have
    // this attribute. If the value is invalid, throws a DataError that contains the line in the template.
    template <class Callback>
    bool Use(const char* name, Callback callback) {
        for (size_t i = 0; i < list.size(); ++i) {
            if (list[i].name != name) continue;
            const ViewAttribute attribute = std::move(list[i]);
            list.erase(list.begin() + static_cast<std::ptrdiff_t>(i));
            try {
                callback(std::string_view(attribute.value));
            } catch (const Values::InvalidValue& error) {
                attribute.place.Fail(attribute.name + "=" + attribute.value + ": expected " + error.expected);
            }
            return true;
        }
        return false;
    }
    template <class T>
    bool Read(const char* name, T& value) {
        return Use(name, [&](std::string_view text) { Values::Read(text, value); });
    }

    std::vector<ViewAttribute> list;
};

// Returns true if elements of this kind are built in. All other kinds are view files.
bool IsPlainElement(const std::string& kind);

// Applies the attributes to an object. `kind` is the kind of element. Attributes that aren't suitable for this kind
// remain in the list.
void ApplyAttributes(SceneObject& object, const std::string& kind, ElementAttributes& attributes);

// Applies attributes to an existing object again, but only those whose names also occur in `decided`. Skips all others,
// so that the object keeps values that code has set. If one of the applied attributes affects the position, all
// attributes for the position are applied, because they depend on each other.
void Rearrange(SceneObject& object, ElementAttributes& attributes, const ElementAttributes& decided);
// Applies only the attributes that affect the appearance, such as colours, the shadow and the edge.
void Repaint(SceneObject& object, ElementAttributes& attributes);

}  // namespace Platform
