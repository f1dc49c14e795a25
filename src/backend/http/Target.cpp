#include "backend/http/Target.h"

#include <algorithm>
#include <ranges>

#include "core/net/HttpClientUtil.h"
#include "platform/data/ParseNumber.h"

namespace Backend {

using Utils::UnescapeUriData;

Target::Target(std::string_view text) {
    const size_t end = std::min(text.find('?'), text.size());
    path = UnescapeUriData(text.substr(0, end));
    for (const auto part : std::views::split(text.substr(std::min(end + 1, text.size())), '&')) {
        const std::string_view parameter(part.begin(), part.end());
        const size_t sign = std::min(parameter.find('='), parameter.size());
        parameters.emplace(UnescapeUriData(parameter.substr(0, sign)),
                           UnescapeUriData(parameter.substr(std::min(sign + 1, parameter.size()))));
    }
}

int32_t Target::GetNumber(const std::string& name, int32_t absent, int32_t most) const {
    return std::clamp(Platform::ParseNumber<int32_t>(Get(name)).value_or(absent), 1, most);
}

}  // namespace Backend
