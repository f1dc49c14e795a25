#include "core/logging/MessageTemplate.h"

std::vector<MessageHole> FindHoles(std::string_view messageTemplate) {
    std::vector<MessageHole> holes;
    for (size_t at = 0; (at = messageTemplate.find('{', at)) != std::string_view::npos;) {
        if (messageTemplate.substr(at, 2) == "{{") {
            at += 2;
            continue;
        }
        const size_t end = messageTemplate.find('}', at);
        if (end == std::string_view::npos) break;
        const std::string_view hole = messageTemplate.substr(at + 1, end - at - 1);
        const size_t colon = hole.find(':');
        holes.push_back({hole.substr(0, colon), colon == hole.npos ? "" : hole.substr(colon + 1)});
        at = end + 1;
    }
    return holes;
}
