#pragma once

#include <filesystem>

#include "platform/loop/CoroutineUtil.h"
#include "server/matchend/IReplayUploader.h"
#include "server/settings/ServerDefines.h"

namespace Server {

// Uploads replays by HTTP to the address in the settings. Retries for some minutes, for example while the back-end
// restarts, unless the other side rejects the replay.
class ReplayUploader final : public IReplayUploader {
public:
    // All objects passed here must outlive this one.
    ReplayUploader(Platform::Engine& engine, Platform::CoroutineUtil& coroutines,
                   const Marrowvale::ServerDefines& settings)
        : engine(engine), coroutines(coroutines), settings(settings) {}
    ReplayUploader(const ReplayUploader&) = delete;
    // Drops the replays that haven't been uploaded yet.
    ~ReplayUploader() override;

    std::string Upload(const std::string& fileName, std::vector<uint8_t> payload) override;
    bool IsUploading() const;

private:
    Platform::Engine& engine;
    Platform::CoroutineUtil& coroutines;
    const Marrowvale::ServerDefines& settings;
    std::vector<Platform::RoutineHandle> uploads;  // some of them may be done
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
