#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Marrowvale {

// A link to the replay of a match. It can be any address that contains "replay", and has a match and a player in its
// query:
//
//   https://example.org/replay.html?matchId=4f2a&playerPublicId=ana
struct ReplayLink {
    std::string matchId;  // becomes part of a file name
    std::string playerPublicId;

    // Reads a link, or returns nullopt if it isn't a valid link to a replay. This check is strict, because anyone can
    // create links.
    static std::optional<ReplayLink> Parse(std::string_view address);
    // Creates a link from the URL or file name of a replay.
    static ReplayLink Of(std::string_view replayUrl, std::string playerPublicId);
    std::string Address() const;
};

}  // namespace Marrowvale
