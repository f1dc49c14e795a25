/*
 * Claims a back-end's data folder and passes the ports on through a file inside it, which the
 * owner writes and other programs poll for.
 */
#include "backend/DataFolder.h"

#include <thread>

#include "platform/data/DataAsset.h"

namespace Backend {

namespace {

constexpr const char* PortsFile = "ports.json";

}  // namespace

DataFolder::DataFolder(std::filesystem::path given) : path(std::move(given)), lock(Platform::FolderLock::Try(path)) {
    if (!lock) throw IsTaken(path.string() + ": another program of the game is using this folder; close it first");
    // The lock is already held, so a ports file found here is from an earlier owner, and
    // PortsOfOwner could return its outdated ports. A missing file is no error.
    std::error_code ignored;
    std::filesystem::remove(path / PortsFile, ignored);
}

void DataFolder::Tell(const Ports& ports) const {
    Platform::WriteFile(path / PortsFile, Platform::Json::Write(Platform::Json::ToJson(ports)));
}

std::optional<Ports> DataFolder::PortsOfOwner(const std::filesystem::path& path) {
    constexpr std::chrono::milliseconds Pause(10), Patience(3000);
    for (std::chrono::milliseconds waited(0); waited < Patience; waited += Pause) {
        if (std::filesystem::exists(path / PortsFile)) return Platform::LoadDataAsset<Ports>(path / PortsFile);
        std::this_thread::sleep_for(Pause);
    }
    return std::nullopt;
}

}  // namespace Backend
