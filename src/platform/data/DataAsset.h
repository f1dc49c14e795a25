#pragma once

#include <filesystem>
#include <string>

#include "platform/data/Files.h"
#include "platform/data/JsonRecord.h"

namespace Platform {

// Reads a data asset: a record as a text file that people edit. Every field must be there and be known; a fault
// is a DataError with file, field and reason. A record with an OnLoaded operation gets it called.
template <class T>
T LoadDataAsset(const std::filesystem::path& path) {
    const std::string text = ReadFile(path);
    T asset{};
    try {
        Json::ReadInto(Json::ParseDataFile(text), asset, Json::Reading::Strict);
        if constexpr (requires { asset.OnLoaded(); }) asset.OnLoaded();
    } catch (const DataError& error) {
        throw DataError(path.string() + ": " + error.what());
    }
    return asset;
}

}  // namespace Platform
