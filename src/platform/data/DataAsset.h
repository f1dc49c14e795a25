#pragma once

#include <filesystem>
#include <string>

#include "platform/data/Files.h"
#include "platform/data/JsonRecord.h"

namespace Platform {

// Parses a data asset, which is a hand-written JSON text with the fields of a record. Throws a DataError that names the
// field if a required field is missing, or if a field is unknown or invalid. Calls the record's OnLoaded function if it
// has one.
template <class T>
T ParseDataAsset(const std::string& text) {
    T asset{};
    Json::ReadInto(Json::ParseDataFile(text), asset);
    if constexpr (requires { asset.OnLoaded(); }) asset.OnLoaded();
    return asset;
}

// Reads a data asset from a file. Error messages also name the file.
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
