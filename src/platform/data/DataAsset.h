#pragma once

#include <filesystem>
#include <string>

#include "platform/data/JsonRecord.h"

namespace Platform {

// Reads a whole text file; throws a DataError when there is none.
std::string ReadTextFile(const std::filesystem::path& path);

// Reads a data asset: a record as a text file that people edit. Every field must be there and be known; a fault
// is a DataError with file, field and reason. A record with an OnLoaded operation gets it called.
template <class T>
T LoadDataAsset(const std::filesystem::path& path) {
    T asset{};
    try {
        Json::ReadInto(Json::ParseDataFile(ReadTextFile(path)), asset, Json::Reading::Strict);
        if constexpr (requires { asset.OnLoaded(); }) asset.OnLoaded();
    } catch (const DataError& error) {
        throw DataError(path.string() + ": " + error.what());
    }
    return asset;
}

}  // namespace Platform
