#pragma once

#include <filesystem>
#include <string>

#include "platform/data/Files.h"
#include "platform/data/JsonRecord.h"

namespace Platform {

// Reads a data asset: a record as a text that people edit. Every field must be there and be known; a fault is a
// DataError that names the field. A record with an OnLoaded operation gets it called.
template <class T>
T ParseDataAsset(const std::string& text) {
    T asset{};
    Json::ReadInto(Json::ParseDataFile(text), asset);
    if constexpr (requires { asset.OnLoaded(); }) asset.OnLoaded();
    return asset;
}

// The same from a file, which its faults name too.
template <class T>
T LoadDataAsset(const std::filesystem::path& path) {
    const std::string text = ReadFile(path);
    try {
        return ParseDataAsset<T>(text);
    } catch (const DataError& error) {
        throw DataError(path.string() + ": " + error.what());
    }
}

}  // namespace Platform
