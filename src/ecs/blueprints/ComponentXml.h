#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace Gameplay {

// Functions that write a component to an XML document and read it back.
struct ComponentXml {
    std::string (*write)(const void* component);
    // Throws a DataError if the text is invalid.
    std::shared_ptr<void> (*read)(const std::string& text);
};

// Finds the functions for a component by its name in the context, such as "ECSBall". Returns null if the component
// can't be saved.
const ComponentXml* FindComponentXml(std::string_view name);

}  // namespace Gameplay
