#include "modules/languages/CompositeFormat.h"

#include "core/util/NumberText.h"
#include "platform/data/ParseNumber.h"

namespace Marrowvale {

namespace {

size_t CountLetters(std::string_view text) {
    size_t count = 0;
    for (const char byte : text) count += (byte & 0xc0) != 0x80;
    return count;
}

// Returns the text for one placeholder. `place` is the text between its braces, which has the form
// index[,width][:format].
std::optional<std::string> Fill(std::string_view place, const std::vector<std::string>& arguments) {
    const size_t colon = place.find(':');
    const std::string_view format = colon == place.npos ? "" : place.substr(colon + 1);
    place = place.substr(0, colon);
    const size_t comma = place.find(',');
    const auto index = Platform::ParseNumber<size_t>(place.substr(0, comma));
    const auto width = comma == place.npos ? 0 : Platform::ParseNumber<int>(place.substr(comma + 1));
    if (!index || *index >= arguments.size() || !width || std::abs(*width) > 1000) return std::nullopt;

    std::string filled = arguments[*index];
    if (format == "n0" || format == "N0") {
        if (const auto number = Platform::ParseNumber<double>(filled))
            filled = Utils::FormatNumber(*number, {0, 0, true});
    }
    const size_t letters = CountLetters(filled), wanted = static_cast<size_t>(std::abs(*width));
    if (letters < wanted) filled.insert(*width > 0 ? 0 : filled.size(), wanted - letters, ' ');
    return filled;
}

}  // namespace

std::optional<std::string> FormatComposite(std::string_view text, const std::vector<std::string>& arguments) {
    std::string result;
    for (size_t i = 0; i < text.size(); ++i) {
        const char sign = text[i];
        if (sign != '{' && sign != '}') {
            result += sign;
        } else if (i + 1 < text.size() && text[i + 1] == sign) {
            result += text[i++];
        } else {
            const size_t end = sign == '{' ? text.find('}', i) : text.npos;
            if (end == text.npos) return std::nullopt;
            const auto filled = Fill(text.substr(i + 1, end - i - 1), arguments);
            if (!filled) return std::nullopt;
            result += *filled;
            i = end;
        }
    }
    return result;
}

}  // namespace Marrowvale
