#pragma once

#include <filesystem>

#include "metagame/clients/BackendClient.h"
#include "metagame/model/download/DownloadableConfigsAsset.h"

namespace Metagame {

struct ConfigCollection;

// Gets the game's configurations from the back-end. What has not changed since the last time is read from the
// device.
class ConfigClient final : public BackendClient {
public:
    using Configs = std::shared_ptr<const ConfigCollection>;

    // Files are kept in the folder.
    ConfigClient(Services services, DownloadableConfigsAsset names, std::filesystem::path folder)
        : BackendClient(std::move(services)), names(std::move(names)), folder(std::move(folder)) {}

    // A failure comes with the code of a file that is missing.
    void GetMetagameConfigs(Success<const Configs&> success, Failure failure) const;

private:
    const DownloadableConfigsAsset names;
    const std::filesystem::path folder;
};

}  // namespace Metagame
