#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Server {

// Keeps the replays of matches.
class IReplayUploader {
public:
    virtual ~IReplayUploader() = default;
    // Answers at once where the file will be found. What goes wrong later is only logged.
    virtual std::string Upload(const std::string& fileName, std::vector<uint8_t> payload) = 0;
};

}  // namespace Server
