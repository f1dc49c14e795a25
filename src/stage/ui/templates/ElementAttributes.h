#pragma once

#include <string>
#include <vector>

#include "platform/scene/SceneObject.h"
#include "stage/ui/templates/Values.h"
#include "stage/ui/templates/ViewFile.h"

namespace Platform {

class Views;

// The attributes of an element while they are used up. Of several with one name the last counts.
class ElementAttributes {
public:
    explicit ElementAttributes(std::vector<ViewAttribute> given);

    bool Has(const char* name) const;
    // Calls back with the value, if there is the attribute, and tells the place if the value is wrong.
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

// Whether there is such an element without a file.
bool IsPlainElement(const std::string& kind);

// Makes an object what its kind and its attributes say. Leaves the attributes that mean nothing to it.
void ApplyAttributes(SceneObject& object, const std::string& kind, ElementAttributes& attributes);

// The same for an object that has been made already, but only for what the other attributes decide: the rest stays as
// whoever works with the object has made it since.
void Rearrange(SceneObject& object, ElementAttributes& attributes, const ElementAttributes& decided);
// Its colours alone.
void Repaint(SceneObject& object, ElementAttributes& attributes);

}  // namespace Platform
