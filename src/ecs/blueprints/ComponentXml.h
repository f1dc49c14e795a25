#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace Gameplay {

// How a component is written as an XML document and read back.
struct ComponentXml {
    std::string (*write)(const void* component);
    // Throws a DataError.
    std::shared_ptr<void> (*read)(const std::string& text);
};

// By the component's name in its context; nothing for those that cannot be kept.
const ComponentXml* FindComponentXml(std::string_view name);

}  // namespace Gameplay
