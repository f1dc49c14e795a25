/*
 * Turns the lines of a style sheet into palette entries and named attribute lists, which `Append`
 * later copies to the end of a caller's list. Colours go to `ColorNames` instead of this object.
 * Definitions take effect line by line, so a line can build on those above it, and those above an
 * invalid line remain when `Read` throws.
 */
#include "stage/ui/templates/StyleSheet.h"

#include "stage/ui/drawing/ColorNames.h"

namespace Platform {

void StyleSheet::Read(std::string_view text, const std::string& fileName) {
    ViewPlace place{std::make_shared<const std::string>(fileName), 0};
    while (!text.empty()) {
        const size_t end = text.find('\n');
        const std::vector<ViewWord> words = ReadViewWords(text.substr(0, end), {place.file, ++place.line});
        text.remove_prefix(end == std::string_view::npos ? text.size() : end + 1);
        if (words.empty()) continue;
        if (words[0].text == "color" && words.size() == 3) {
            const auto color = ColorNames::Find(words[2].text);
            if (!color) place.Fail("\"" + words[2].text + "\" isn't a colour");
            ColorNames::Set(words[1].text, *color);
        } else if (words[0].text == "style" && words.size() > 2) {
            std::vector<ViewAttribute> attributes;
            for (size_t i = 2; i < words.size(); ++i) {
                // A word with a leading dot inserts a copy of that style's attributes at this
                // position, so attributes further right come later in the list and override them.
                if (!words[i].text.starts_with('.')) {
                    attributes.push_back(ReadViewAttribute(words[i], place));
                } else if (!Append(words[i].text.substr(1), attributes)) {
                    place.Fail("there is no style " + words[i].text + " above this line");
                }
            }
            // A second definition of a name replaces the first, but styles that have already
            // copied the first keep its attributes.
            styles[words[1].text] = std::move(attributes);
        } else {
            place.Fail("expected \"color NAME VALUE\" or \"style NAME ATTRIBUTES\"");
        }
    }
}

bool StyleSheet::Append(const std::string& style, std::vector<ViewAttribute>& attributes) const {
    const auto found = styles.find(style);
    if (found == styles.end()) return false;
    attributes.insert(attributes.end(), found->second.begin(), found->second.end());
    return true;
}

}  // namespace Platform
