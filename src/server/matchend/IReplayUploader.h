#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Server {

// Stores the replays of matches.
class IReplayUploader {
public:
    virtual ~IReplayUploader() = default;
    // Starts to store the file, and returns at once the address where it can be found later. Errors that occur after
    // that are only logged.
    virtual std::string Upload(const std::string& fileName, std::vector<uint8_t> payload) = 0;
};

}  // namespace Server
