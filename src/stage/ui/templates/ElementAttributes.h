#pragma once

#include <string>
#include <vector>

#include "platform/scene/SceneObject.h"
#include "stage/ui/templates/Values.h"
#include "stage/ui/templates/ViewFile.h"

namespace Platform {

class Views;

// The attributes of an element. Reading an attribute removes it, so that unknown ones are left over. If several have
// the same name, the last one counts.
class ElementAttributes {
public:
    explicit ElementAttributes(std::vector<ViewAttribute> given);

    bool Has(const char* name) const;
    // Removes an attribute and passes its value to the callback. Returns false if the element doesn't have it. If the
    // value is invalid, throws a DataError that names the line in the template.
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

// Returns true if this kind of element is built in. All others are view files.
bool IsPlainElement(const std::string& kind);

// Sets up an object according to its kind and attributes. Attributes that don't apply to this kind are left over.
void ApplyAttributes(SceneObject& object, const std::string& kind, ElementAttributes& attributes);

// Applies attributes to an existing object again, but only those that `decided` contains, too. All others keep the
// values that code may have set since. If one attribute of the element's position is decided, all of them are applied.
void Rearrange(SceneObject& object, ElementAttributes& attributes, const ElementAttributes& decided);
// Applies only the attributes of an element's appearance, such as its colours, shadow and edge.
void Repaint(SceneObject& object, ElementAttributes& attributes);

}  // namespace Platform
