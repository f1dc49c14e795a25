#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <mutex>
#include <string>

#include "core/time/DateTime.h"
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

    // Nothing for a name that is none. Files with dates are made anew every day. From any thread.
    std::shared_ptr<const File> Find(const std::string& name) const;

    const Metagame::ItemConfigCollection& Items() const { return items; }
    const Metagame::TourConfig& Tours() const { return tours; }

private:
    void Add(const std::string& name, const boost::json::value& content) const;
    void AddDatedFiles(Marrowvale::DateTime now) const;

    const std::filesystem::path folder;
    mutable std::mutex mutex;
    mutable int64_t day = 0;  // of the dated files
    mutable std::map<std::string, std::shared_ptr<const File>> files;
    Metagame::ItemConfigCollection items;
    Metagame::TourConfig tours;
};

}  // namespace Backend
