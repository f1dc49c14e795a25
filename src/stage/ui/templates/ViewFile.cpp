/*
 * Parses the text of a view into a tree of elements and collects the names of the parameters it
 * uses. Each line is first split into words, which then become an element or a behaviour.
 * Indentation decides which element a line belongs to. Each element, attribute and behaviour keeps
 * its `ViewPlace`, so that errors found long after parsing can still name the file and line.
 */
#include "stage/ui/templates/ViewFile.h"

#include "platform/data/DataError.h"

namespace Platform {

void ViewPlace::Fail(const std::string& what) const {
    throw DataError((file ? *file : std::string("a view")) + ":" + std::to_string(line) + ": " + what);
}

std::vector<ViewWord> ReadViewWords(std::string_view line, const ViewPlace& place) {
    std::vector<ViewWord> words;
    size_t at = 0;
    while (true) {
        at = line.find_first_not_of(' ', at);
        if (at == std::string_view::npos) return words;
        // A "#" starts a comment only if it stands alone. In "#title" or "#14284B" it belongs to
        // the word.
        if (line[at] == '#' && (at + 1 == line.size() || line[at + 1] == ' ')) return words;
        ViewWord word;
        while (at < line.size() && line[at] != ' ') {
            if (line[at] != '"') {
                word.text += line[at++];
                continue;
            }
            // Remember where the quoted text starts within the word, because the quotes themselves
            // are dropped. 0 means that the word begins with a quote, which is how `ReadElement`
            // recognizes an element's text.
            word.quoted = word.text.size();
            for (++at; at < line.size() && line[at] != '"'; ++at) {
                // A backslash makes the next character literal, so \" doesn't end the text. Only
                // \n has a special meaning: it becomes a line break.
                if (line[at] == '\\' && at + 1 < line.size()) {
                    ++at;
                    word.text += line[at] == 'n' ? '\n' : line[at];
                } else {
                    word.text += line[at];
                }
            }
            if (at == line.size()) place.Fail("the text has no closing quote");
            ++at;
        }
        words.push_back(std::move(word));
    }
}

ViewAttribute ReadViewAttribute(const ViewWord& word, const ViewPlace& place) {
    const size_t equals = word.text.find('=');
    // An equals sign inside quotes doesn't separate a name from a value. In text="a=b", the first
    // one is at 4 and the quoted text starts at 5, so the value is a=b. The word "a=b" in quotes
    // starts at 0, so it stays whole.
    if (equals == std::string::npos || equals > word.quoted) return {word.text, "yes", place};
    return {word.text.substr(0, equals), word.text.substr(equals + 1), place};
}

std::vector<std::string_view> ReadValueParts(std::string_view value) {
    constexpr const char* Between = ",>";
    std::vector<std::string_view> parts;
    // A colon before the first separator means that the rest belongs to this parameter, including
    // commas: "$size:3,4" is a single part. In "$a,$b:1" the comma comes first, so the value is
    // split into "$a", "," and "$b:1".
    if (value.starts_with('$') && value.find(':') < value.find_first_of(Between)) return {value};
    while (true) {
        const size_t end = value.find_first_of(Between);
        parts.push_back(value.substr(0, end));
        if (end == std::string_view::npos) return parts;
        // Separators are parts of their own, so joining all parts gives the original value again.
        parts.push_back(value.substr(end, 1));
        value.remove_prefix(end + 1);
    }
}

namespace {

// Parses an element's kind and styles, such as "Button.green.small".
void ReadKind(const std::string& word, ViewElement& element) {
    size_t dot = word.find('.');
    element.kind = word.substr(0, dot);
    while (dot != std::string::npos) {
        const size_t next = word.find('.', dot + 1);
        // Each style also stores the kind, so that a lookup can try "Button.green" before "green".
        // For the last style, `next` is npos and the length is far too large, but substr stops at
        // the end of the word.
        element.styles.push_back({element.kind, word.substr(dot + 1, next - dot - 1)});
        dot = next;
    }
}

ViewElement ReadElement(const std::vector<ViewWord>& words, const ViewPlace& place) {
    ViewElement element;
    element.place = place;
    size_t at = 0;
    if (words[0].text == "template") {
        element.isTemplate = true;
        if (++at == words.size()) place.Fail("expected an element after \"template\"");
    }
    ReadKind(words[at].text, element);
    for (++at; at < words.size(); ++at) {
        const ViewWord& word = words[at];
        if (word.quoted == 0) {
            element.text = word.text;
            // An empty text in quotes is still a text, so `text` alone can't show whether one was
            // given.
            element.hasText = true;
        } else if (word.text.starts_with('#')) {
            element.name = word.text.substr(1);
        } else {
            element.attributes.push_back(ReadViewAttribute(word, place));
        }
    }
    return element;
}

// Gathers the parameters of the element and all its descendants. `ViewBuilder::Use` needs the
// complete set to tell which attributes are parameters of the view and which belong to its root
// element.
void CollectParameters(const ViewElement& element, std::set<std::string, std::less<>>& found) {
    const auto collect = [&](const std::string& value) {
        for (const std::string_view part : ReadValueParts(value)) {
            // The length leaves out the "$": in "$size:3" the colon is at 5, so 4 characters are
            // taken. Without a colon, the name extends to the end of the part.
            if (part.starts_with('$')) found.emplace(part.substr(1, part.find(':') - 1));
        }
    };
    collect(element.text);
    collect(element.name);
    for (const ViewStyleName& style : element.styles) collect(style.name);
    for (const ViewAttribute& attribute : element.attributes) collect(attribute.value);
    for (const ViewBehaviour& behaviour : element.behaviours) {
        for (const ViewAttribute& attribute : behaviour.attributes) collect(attribute.value);
    }
    for (const ViewElement& child : element.children) CollectParameters(child, found);
}

}  // namespace

ViewFile ReadViewFile(std::string_view text, const std::string& fileName) {
    ViewPlace place{std::make_shared<const std::string>(fileName), 0};
    ViewFile file;
    // The elements to which the next line can belong, and their indentation.
    std::vector<std::pair<size_t, ViewElement*>> open;
    while (!text.empty()) {
        const size_t end = text.find('\n');
        std::string_view line = text.substr(0, end);
        text.remove_prefix(end == std::string_view::npos ? text.size() : end + 1);
        // With Windows line endings, the carriage return would otherwise become part of the last
        // word.
        if (line.ends_with('\r')) line.remove_suffix(1);
        ++place.line;
        const std::vector<ViewWord> words = ReadViewWords(line, place);
        if (words.empty()) continue;
        // Only spaces separate words and count as indentation. Lines without words were skipped
        // above, so comment lines can contain tabs.
        if (line.find('\t') != std::string_view::npos) {
            place.Fail("use spaces instead of tabs");
        }
        // Close all elements that are indented as far as this line or further, because they can't
        // contain it. If elements at 0, 2 and 4 are open, a line at 2 closes the last two and
        // belongs to the one at 0.
        const size_t depth = line.find_first_not_of(' ');
        while (!open.empty() && open.back().first >= depth) open.pop_back();
        if (open.empty() && !file.root.kind.empty()) place.Fail("a view can have only one root element");

        if (words[0].text == "+") {
            if (open.empty() || words.size() < 2) place.Fail("expected \"+ BEHAVIOUR\" below an element");
            ViewBehaviour behaviour{words[1].text, {}, place};
            for (size_t i = 2; i < words.size(); ++i) {
                behaviour.attributes.push_back(ReadViewAttribute(words[i], place));
            }
            open.back().second->behaviours.push_back(std::move(behaviour));
            // A behaviour is never added to `open`, so lines below it still belong to an element.
            continue;
        }
        ViewElement* element = &file.root;
        // Adding a child can move its siblings in memory. That is harmless, because `open` now
        // holds only the new element's ancestors, and no pointer to a sibling is left.
        if (!open.empty()) element = &open.back().second->children.emplace_back();
        *element = ReadElement(words, place);
        open.emplace_back(depth, element);
    }
    if (file.root.kind.empty()) place.Fail("the view is empty");
    CollectParameters(file.root, file.parameters);
    return file;
}

}  // namespace Platform
