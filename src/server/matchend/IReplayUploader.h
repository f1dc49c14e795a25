#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Server {

// Stores the replays of matches.
class IReplayUploader {
public:
    virtual ~IReplayUploader() = default;
    // Starts to store the file, and immediately returns the address where the file will be. Later errors are only
    // logged.
    virtual std::string Upload(const std::string& fileName, std::vector<uint8_t> payload) = 0;
};

}  // namespace Server
