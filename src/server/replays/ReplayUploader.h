#pragma once

#include <filesystem>

#include "core/net/HttpClientUtil.h"
#include "server/matchend/IReplayUploader.h"
#include "server/settings/ServerDefines.h"

namespace Server {

// Puts replays where the settings say, by HTTP.
class ReplayUploader final : public IReplayUploader {
public:
    // What it is given must outlive it.
    ReplayUploader(Platform::Engine& engine, Platform::CoroutineUtil& coroutines,
                   const Marrowvale::ServerDefines& settings)
        : settings(settings), client(engine, coroutines) {}

    std::string Upload(const std::string& fileName, std::vector<uint8_t> payload) override;

private:
    const Marrowvale::ServerDefines& settings;
    Utils::HttpClientUtil client;
};

// Keeps them in a folder, for a server on the developer's own machine.
class LocalReplayUploader final : public IReplayUploader {
public:
    explicit LocalReplayUploader(std::filesystem::path folder) : folder(std::move(folder)) {}

    // Throws a DataError when the file cannot be written.
    std::string Upload(const std::string& fileName, std::vector<uint8_t> payload) override;

private:
    const std::filesystem::path folder;
};

}  // namespace Server
