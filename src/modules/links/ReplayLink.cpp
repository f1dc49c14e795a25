/*
 * Turns replay links into a match and a player, and back into an address. Parsing cuts the query
 * at each '&', collects names and values in a map, and accepts them only if both required names
 * exist, no name occurs twice and the match can serve as a file name. Creating a link and writing
 * its address involve no such checks.
 */
#include "modules/links/ReplayLink.h"

#include <algorithm>
#include <map>

#include "core/config/Defines.h"

namespace Marrowvale {

namespace {

// Calls `use` for each part of the text between two separators, even if the part is empty.
template <class Use>
void ForEachPart(std::string_view text, char separator, Use use) {
    while (true) {
        const size_t end = text.find(separator);
        use(text.substr(0, end));
        if (end == text.npos) return;
        text.remove_prefix(end + 1);
    }
}

// One ending .dkr is allowed, so 4f2a.dkr passes. Other dots and slashes fail, which keeps paths
// such as ../4f2a out of file names.
bool IsMatchId(std::string_view id) {
    constexpr std::string_view Ending = ".dkr";
    if (id.ends_with(Ending)) id.remove_suffix(Ending.size());
    return !id.empty() && std::ranges::all_of(id, [](unsigned char letter) {
        return letter == '-' || letter == '_' || (letter < 128 && std::isalnum(letter));
    });
}

}  // namespace

std::optional<ReplayLink> ReplayLink::Parse(std::string_view address) {
    const size_t question = address.find('?');
    if (address.find("replay") == address.npos || address.find("://") == address.npos || question == address.npos)
        return {};
    std::map<std::string, std::string, std::less<>> query;
    bool isRepeated = false;
    // Without a '#', the length is huge, and substr limits it to the end of the address.
    ForEachPart(address.substr(question + 1, address.find('#') - question - 1), '&', [&](std::string_view piece) {
        const size_t equals = piece.find('=');
        const std::string_view rest = equals == piece.npos ? "" : piece.substr(equals + 1);
        const std::string value(rest.substr(0, rest.find('=')));
        isRepeated |= !query.emplace(piece.substr(0, equals), value).second;
    });
    const auto match = query.find("matchId"), player = query.find("playerPublicId");
    if (isRepeated || match == query.end() || player == query.end() || !IsMatchId(match->second)) return {};
    return ReplayLink{match->second, player->second};
}

ReplayLink ReplayLink::Of(std::string_view replayUrl, std::string playerPublicId) {
    // Without a slash, npos + 1 is 0, so the whole text is the file name. Both a/4f2a.dkr and
    // 4f2a.dkr give 4f2a.
    const std::string_view file = replayUrl.substr(replayUrl.rfind('/') + 1);
    return {std::string(file.substr(0, file.find('.'))), std::move(playerPublicId)};
}

std::string ReplayLink::Address() const {
    return Defines::ReplayShareUrl() + "?matchId=" + matchId + "&playerPublicId=" + playerPublicId;
}

}  // namespace Marrowvale
