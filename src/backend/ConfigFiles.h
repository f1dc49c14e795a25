#pragma once

#include <filesystem>
#include <map>
#include <string>

#include "metagame/model/ItemConfigCollection.h"
#include "metagame/model/TourConfig.h"

namespace Backend {

// The configuration files that clients and match servers get, by name, made from the assets.
class ConfigFiles {
public:
    struct File {
        std::string content;  // JSON
        std::string hash;
    };

    // Throws a DataError when an asset is not as it should be.
    explicit ConfigFiles(const std::filesystem::path& assetsFolder);

    // Nothing for a name that is none.
    const File* Find(const std::string& name) const;

    const Metagame::ItemConfigCollection& Items() const { return items; }
    const Metagame::TourConfig& Tours() const { return tours; }

private:
    void Add(const std::string& name, const boost::json::value& content);

    std::map<std::string, File> files;
    Metagame::ItemConfigCollection items;
    Metagame::TourConfig tours;
};

}  // namespace Backend
