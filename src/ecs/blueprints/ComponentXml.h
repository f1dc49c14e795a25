#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace Gameplay {

// The functions that write one type of component to an XML document and read it back.
struct ComponentXml {
    std::string (*write)(const void* component);
    // Throws a DataError if `text` isn't a valid document.
    std::shared_ptr<void> (*read)(const std::string& text);
};

// Returns the functions for a component. `name` is its name in the context, such as "ECSBall". Returns null if
// components of this type can't be saved.
const ComponentXml* FindComponentXml(std::string_view name);

}  // namespace Gameplay
