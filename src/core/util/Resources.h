#pragma once

#include <optional>
#include <string>

#include "platform/data/DataAsset.h"
#include "platform/loop/Application.h"

namespace Utils {

// The files that ship beside the bundles and are there from the first moment.
inline std::filesystem::path ResourcePath(const Platform::Application& application, const std::string& name) {
    return application.shippedPath / "resources" / name;
}

inline std::optional<std::string> LoadTextResource(const Platform::Application& application, const std::string& name) {
    const auto path = ResourcePath(application, name);
    return std::filesystem::exists(path) ? std::optional(Platform::ReadFile(path)) : std::nullopt;
}

// A module's configuration, named after its type: that of this platform, or else the common one.
template <class T>
T LoadModuleData(const Platform::Application& application, const std::string& typeName) {
    const auto own = ResourcePath(application, typeName + "_Android.json");
    return Platform::LoadDataAsset<T>(std::filesystem::exists(own) ? own
                                                                   : ResourcePath(application, typeName + ".json"));
}

}  // namespace Utils
