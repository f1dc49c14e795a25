#pragma once

#include <filesystem>

#include "metagame/clients/BackendClient.h"
#include "model/download/DownloadableConfigsAsset.h"

namespace Metagame {

struct ConfigCollection;

// Downloads the game's configuration files from the back-end. Files that haven't changed since the last download are
// read from the device.
class ConfigClient final : public BackendClient {
public:
    using Configs = std::shared_ptr<ConfigCollection>;

    // The downloaded files are stored in `folder`.
    ConfigClient(Services services, DownloadableConfigsAsset names, std::filesystem::path folder)
        : BackendClient(std::move(services)), names(std::move(names)), folder(std::move(folder)) {}

    // Loads all configuration files. Downloads a file again if the copy on the device is damaged. If some files can't
    // be loaded, calls `failure` with the error code of one of them.
    void GetMetagameConfigs(Success<const Configs&> success, Failure failure) const;

private:
    const DownloadableConfigsAsset names;
    const std::filesystem::path folder;
};

}  // namespace Metagame
