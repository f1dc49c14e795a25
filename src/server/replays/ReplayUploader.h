#pragma once

#include <filesystem>

#include "core/net/HttpClientUtil.h"
#include "server/matchend/IReplayUploader.h"
#include "server/settings/ServerDefines.h"

namespace Server {

// Uploads replays by HTTP to the address in the settings.
class ReplayUploader final : public IReplayUploader {
public:
    // All objects passed here must outlive this one.
    ReplayUploader(Platform::Engine& engine, Platform::CoroutineUtil& coroutines,
                   const Marrowvale::ServerDefines& settings)
        : settings(settings), client(engine, coroutines) {}

    std::string Upload(const std::string& fileName, std::vector<uint8_t> payload) override;

private:
    const Marrowvale::ServerDefines& settings;
    Utils::HttpClientUtil client;
};

// Stores replays in a folder. Used for a match server on the developer's own machine.
class LocalReplayUploader final : public IReplayUploader {
public:
    explicit LocalReplayUploader(std::filesystem::path folder) : folder(std::move(folder)) {}

    // Throws a DataError if the file can't be written.
    std::string Upload(const std::string& fileName, std::vector<uint8_t> payload) override;

private:
    const std::filesystem::path folder;
};

}  // namespace Server
