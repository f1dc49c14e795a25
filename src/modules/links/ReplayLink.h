#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Marrowvale {

// A link to the replay of a match. Any address that contains "replay" works, if its query names the match and a player:
//
//   https://example.org/replay.html?matchId=4f2a&playerPublicId=ana
struct ReplayLink {
    std::string matchId;  // used as a file name
    std::string playerPublicId;

    // Links can come from anyone, so Parse checks them strictly. Returns nothing if the address isn't a valid link to a
    // replay.
    static std::optional<ReplayLink> Parse(std::string_view address);
    // Creates a link from a replay's URL or file name.
    static ReplayLink Of(std::string_view replayUrl, std::string playerPublicId);
    std::string Address() const;
};

}  // namespace Marrowvale
