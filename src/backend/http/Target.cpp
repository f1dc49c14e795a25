#include "backend/http/Target.h"

#include <algorithm>
#include <charconv>
#include <ranges>

#include "core/net/HttpClientUtil.h"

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
    const std::string text = Get(name);
    int32_t number = absent;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return std::clamp(number, 1, most);
}

}  // namespace Backend
