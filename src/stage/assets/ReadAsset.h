#pragma once

#include <string>
#include <string_view>

#include "core/bundles/IAssetFiles.h"
#include "platform/data/DataAsset.h"

namespace Platform {

// Assets are found by their names without folders; whoever writes one down may give them.
inline std::string AssetName(std::string_view path) { return std::string(path.substr(path.rfind('/') + 1)); }

// Throws a DataError that names the file, also when there is none.
inline std::string ReadAsset(const Marrowvale::IAssetFiles& files, std::string_view path) {
    std::optional<std::string> bytes = files.Read(AssetName(path));
    if (!bytes) throw DataError(std::string(path) + ": there is no such asset in " + files.Name());
    return std::move(*bytes);
}

// A record that describes its fields.
template <class T>
T ReadDataAsset(const Marrowvale::IAssetFiles& files, std::string_view path) {
    const std::string text = ReadAsset(files, path);
    try {
        return ParseDataAsset<T>(text);
    } catch (const DataError& error) {
        throw DataError(std::string(path) + ": " + error.what());
    }
}

}  // namespace Platform
