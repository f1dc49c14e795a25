#pragma once

#include <filesystem>

#include "metagame/clients/BackendClient.h"
#include "model/download/DownloadableConfigsAsset.h"

namespace Metagame {

struct ConfigCollection;

// Gets the game's configurations from the back-end. What has not changed since the last time is read from the
// device.
class ConfigClient final : public BackendClient {
public:
    using Configs = std::shared_ptr<ConfigCollection>;

    // Files are kept in the folder.
    ConfigClient(Services services, DownloadableConfigsAsset names, std::filesystem::path folder)
        : BackendClient(std::move(services)), names(std::move(names)), folder(std::move(folder)) {}

    // A failure comes with the code of a file that is missing. Copies that turn out to be damaged are downloaded anew.
    void GetMetagameConfigs(Success<const Configs&> success, Failure failure) const;

private:
    const DownloadableConfigsAsset names;
    const std::filesystem::path folder;
};

}  // namespace Metagame
