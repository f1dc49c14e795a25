#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "match/replay/ReplayInfo.h"

namespace Marrowvale {
class Preferences;
}

// Functions that write and read replay files. The files are little-endian, have no header, and begin with the replay
// version.
//
// The effects of a racket string on stamina and critical power aren't stored. They are derived from the player's items
// when a replay is played.
namespace Gameplay::ReplaySerializerUtil {

// Throws a WireError if the replay doesn't fit the file format.
std::vector<uint8_t> Serialize(const ReplayInfo& replay);

// Returns std::nullopt and logs an error if the file is invalid, has another replay version, or was recorded with
// configurations whose hash isn't localHash. If preferences are given, stores the replay's GameRemoteConfig in them.
// From then on, this device also uses that GameRemoteConfig for matches without a back-end.
std::optional<ReplayInfo> Parse(std::span<const uint8_t> file, const std::optional<std::string>& localHash,
                                Marrowvale::Preferences* preferences = nullptr);

}  // namespace Gameplay::ReplaySerializerUtil
