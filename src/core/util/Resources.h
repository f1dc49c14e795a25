#pragma once

#include <optional>
#include <string>

#include "platform/data/DataAsset.h"
#include "platform/loop/Application.h"

namespace Utils {

// Returns the path of a resource. Resources are files that aren't in a bundle, so that they can be read before bundles
// are loaded.
inline std::filesystem::path ResourcePath(const Platform::Application& application, const std::string& name) {
    return application.shippedPath / "resources" / name;
}

inline std::optional<std::string> LoadTextResource(const Platform::Application& application, const std::string& name) {
    const auto path = ResourcePath(application, name);
    return std::filesystem::exists(path) ? std::optional(Platform::ReadFile(path)) : std::nullopt;
}

// Loads a module's configuration from the resource that is named after its type. If there is a file for this platform,
// it is used instead of the common one.
template <class T>
T LoadModuleData(const Platform::Application& application, const std::string& typeName) {
    const auto own = ResourcePath(application, typeName + "_Android.json");
    return Platform::LoadDataAsset<T>(std::filesystem::exists(own) ? own
                                                                   : ResourcePath(application, typeName + ".json"));
}

}  // namespace Utils
