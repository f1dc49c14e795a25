#pragma once

#include <filesystem>

#include "model/download/ConfigCollection.h"
#include "model/download/DownloadableConfigsAsset.h"
#include "server/cluster/IClusterServerInterface.h"

namespace Metagame {

// Gets the back-end's configuration for a match server. What has not changed since the last time is not sent again.
class ServerConfigClient {
public:
    // The cluster must outlive it. Files are kept in the folder.
    ServerConfigClient(Server::IClusterServerInterface& cluster, DownloadableConfigsAsset downloadableConfigs,
                       std::filesystem::path folder)
        : cluster(cluster), downloadableConfigs(std::move(downloadableConfigs)), folder(std::move(folder)) {}

    // One of the callbacks has run when this returns. A failure comes with the back-end's code.
    void GetMetagameConfigs(const std::function<void(ConfigCollection)>& success,
                            const std::function<void(const std::string& code)>& failure) const;

private:
    Server::IClusterServerInterface& cluster;
    const DownloadableConfigsAsset downloadableConfigs;
    const std::filesystem::path folder;
};

}  // namespace Metagame
