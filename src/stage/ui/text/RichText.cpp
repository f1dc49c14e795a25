#include "stage/ui/text/RichText.h"

#include "core/util/Utf16.h"
#include "platform/data/ParseNumber.h"
#include "stage/ui/drawing/ColorNames.h"

namespace Platform::RichText {

namespace {

// The tags that are open at the current position in the text. There is a stack for each kind of tag.
struct Open {
    std::vector<Color> colors;
    std::vector<float> sizes;
    int bold = 0;

    // Applies a tag, which is passed without its angle brackets. Returns false if the tag is invalid.
    bool Apply(std::string_view mark) {
        if (mark == "b") return ++bold, true;
        if (mark == "/b") return bold > 0 && (--bold, true);
        if (mark == "/color") return Close(colors);
        if (mark == "/size") return Close(sizes);
        if (mark.starts_with("color=")) {
            const std::optional<Color> color = ColorNames::Find(mark.substr(6));
            if (color) colors.push_back(*color);
            return color.has_value();
        }
        if (mark.starts_with("size=")) {
            const auto size = ParseNumber<float>(mark.substr(5));
            if (!size || !(*size > 0.0f)) return false;
            sizes.push_back(*size);
            return true;
        }
        return false;
    }

    template <class T>
    static bool Close(std::vector<T>& open) {
        if (open.empty()) return false;
        open.pop_back();
        return true;
    }

    TextSpan Span(size_t end) const {
        TextSpan span{.end = end, .bold = bold > 0};
        if (!colors.empty()) span.color = colors.back();
        if (!sizes.empty()) span.size = sizes.back();
        return span;
    }
};

}  // namespace

Result Plain(std::string_view text) {
    Result result{Utils::ToUtf16(text), {}};
    result.spans.push_back({.end = result.text.size()});
    return result;
}

Result Read(std::string_view marked) {
    if (marked.find('<') == std::string_view::npos) return Plain(marked);
    Result result;
    Open open;
    const auto add = [&](std::string_view text) {
        if (text.empty()) return;
        result.text += Utils::ToUtf16(text);
        result.spans.push_back(open.Span(result.text.size()));
    };
    size_t shown = 0;
    for (size_t at = marked.find('<'); at != std::string_view::npos; at = marked.find('<', at + 1)) {
        const size_t end = marked.find('>', at);
        if (end == std::string_view::npos) break;
        Open next = open;
        if (!next.Apply(marked.substr(at + 1, end - at - 1))) continue;
        add(marked.substr(shown, at - shown));
        open = std::move(next);
        shown = end + 1;
        at = end;
    }
    add(marked.substr(shown));
    if (result.spans.empty()) result.spans.push_back({});
    return result;
}

std::string Escape(std::string_view text) {
    std::string escaped;
    for (const char letter : text) {
        escaped += letter;
        if (letter == '<') escaped += "\u2060";  // add an invisible character, so that this isn't the start of a tag
    }
    return escaped;
}

}  // namespace Platform::RichText
