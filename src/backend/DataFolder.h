#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>

#include "platform/data/DataError.h"
#include "platform/data/Fields.h"
#include "platform/data/FolderLock.h"

namespace Backend {

// Where a back-end is reached on its own machine.
struct Ports {
    uint16_t connector = 0, http = 0, social = 0;
    bool areHome = false;  // of the player's own game, and not of a server that somebody runs

    FIELDS(connector, http, social, areHome)
};

// The folder with a back-end's data. One back-end has it at a time: it alone serves, mends and copies what is there.
class DataFolder {
public:
    struct IsTaken : Platform::DataError {
        using DataError::DataError;
    };
    explicit DataFolder(std::filesystem::path path);

    // Tells the other programs of this machine where its owner is reached.
    void Tell(const Ports& ports) const;
    // Waits a while for an owner who has still to begin; nothing when he does not.
    static std::optional<Ports> PortsOfOwner(const std::filesystem::path& path);

private:
    const std::filesystem::path path;
    const std::optional<Platform::FolderLock> lock;
};

}  // namespace Backend
