#pragma once

#include <filesystem>

#include "model/download/ConfigCollection.h"
#include "model/download/DownloadableConfigsAsset.h"
#include "server/cluster/IClusterServerInterface.h"

namespace Metagame {

// Gets the back-end's configuration for a match server. Files that haven't changed since the last time aren't sent
// again.
class ServerConfigClient {
public:
    // The cluster must outlive this object. The configuration files are cached in the folder.
    ServerConfigClient(Server::IClusterServerInterface& cluster, DownloadableConfigsAsset downloadableConfigs,
                       std::filesystem::path folder)
        : cluster(cluster), downloadableConfigs(std::move(downloadableConfigs)), folder(std::move(folder)) {}

    // Calls one of the two callbacks before it returns. `failure` receives the back-end's error code.
    void GetMetagameConfigs(const std::function<void(ConfigCollection)>& success,
                            const std::function<void(const std::string& code)>& failure) const;

private:
    Server::IClusterServerInterface& cluster;
    const DownloadableConfigsAsset downloadableConfigs;
    const std::filesystem::path folder;
};

}  // namespace Metagame
