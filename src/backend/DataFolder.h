#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>

#include "platform/data/DataError.h"
#include "platform/data/Fields.h"
#include "platform/data/FolderLock.h"

namespace Backend {

// The ports at which other programs on the same machine reach a back-end.
struct Ports {
    uint16_t connector = 0, http = 0, social = 0;
    bool areHome = false;  // the back-end belongs to a player's own game, not to a public server

    FIELDS(connector, http, social, areHome)
};

// The folder with a back-end's data. It is locked while this object exists, because only one back-end at a time may
// use, repair and copy the data.
class DataFolder {
public:
    struct IsTaken : Platform::DataError {
        using DataError::DataError;
    };
    explicit DataFolder(std::filesystem::path path);

    // Publishes the back-end's ports to other programs on the same machine.
    void Tell(const Ports& ports) const;
    // Returns the ports of the back-end that has locked the folder. Waits for up to three seconds, because the back-end
    // might still be starting. Returns nullopt if no ports have been published by then.
    static std::optional<Ports> PortsOfOwner(const std::filesystem::path& path);

private:
    const std::filesystem::path path;
    const std::optional<Platform::FolderLock> lock;
};

}  // namespace Backend
