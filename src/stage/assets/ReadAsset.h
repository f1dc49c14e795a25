#pragma once

#include <string>
#include <string_view>

#include "core/bundles/IAssetFiles.h"
#include "platform/data/DataAsset.h"

namespace Platform {

// Returns a path without its folders, because assets are identified by their file names.
inline std::string AssetName(std::string_view path) { return std::string(path.substr(path.rfind('/') + 1)); }

// Returns a file's content. If the file is missing or can't be read, throws a DataError with the file's name.
inline std::string ReadAsset(const Marrowvale::IAssetFiles& files, std::string_view path) {
    std::optional<std::string> bytes = files.Read(AssetName(path));
    if (!bytes) throw DataError(std::string(path) + ": there is no such asset in " + files.Name());
    return std::move(*bytes);
}

// Reads a data file into a record of type T, which declares its fields with FIELDS.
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
