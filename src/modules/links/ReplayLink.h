#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Marrowvale {

// A link that shows a match which somebody has played: any address with "replay" in it that says which and whose.
//
//   https://example.org/replay.html?matchId=4f2a&playerPublicId=ana
struct ReplayLink {
    std::string matchId;  // becomes the name of a file
    std::string playerPublicId;

    // Anybody can open such a link. Nothing for one that asks for something else.
    static std::optional<ReplayLink> Parse(std::string_view address);
    // Of a replay's own address, or of its name.
    static ReplayLink Of(std::string_view replayUrl, std::string playerPublicId);
    std::string Address() const;
};

}  // namespace Marrowvale
