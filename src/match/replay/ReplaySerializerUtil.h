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

// The replay file. It is little-endian, has no header and begins with the replay version, by which it is
// known.
//
// The effects of a string on stamina and critical power are not in it. Who plays it back derives them from
// the items.
namespace Gameplay::ReplaySerializerUtil {

// Throws a WireError when the record does not fit into a file.
std::vector<uint8_t> Serialize(const ReplayInfo& replay);

// Nothing, and a line in the log, when the file cannot be read, is of another version, or was played with
// other configurations than those of the given hash. A device keeps the step times in its preferences, for its next
// matches without a back-end.
std::optional<ReplayInfo> Parse(std::span<const uint8_t> file, const std::optional<std::string>& localHash,
                                Marrowvale::Preferences* preferences = nullptr);

}  // namespace Gameplay::ReplaySerializerUtil
