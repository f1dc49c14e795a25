#include "core/net/Endpoint.h"

#include "platform/data/ParseNumber.h"

namespace Marrowvale {

std::optional<Endpoint> Endpoint::Parse(std::string_view text) {
    const size_t colon = text.rfind(':');
    if (colon == text.npos) return std::nullopt;
    const auto port = Platform::ParseNumber<uint16_t>(text.substr(colon + 1));
    std::string_view host = text.substr(0, colon);
    if (host.starts_with('[') && host.ends_with(']')) host = host.substr(1, host.size() - 2);
    if (host.empty() || port.value_or(0) == 0) return std::nullopt;
    return Endpoint{std::string(host), *port};
}

}  // namespace Marrowvale
