#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace Platform {

// A line in a template file, for error messages.
struct ViewPlace {
    std::shared_ptr<const std::string> file;
    int line = 0;

    // Throws a DataError whose message begins with the file and line.
    [[noreturn]] void Fail(const std::string& what) const;
};

class ViewScope;

struct ViewAttribute {
    std::string name;
    std::string value;  // "yes" if only the name is given
    ViewPlace place;
    ViewScope* scope = nullptr;  // set while objects are created: where to look up names in the value
};

// The values that a line passes to the view file it uses. In the file, $NAME stands for such a value.
struct ViewParameters : std::map<std::string, ViewAttribute, std::less<>> {};

struct ViewStyleName {
    std::string kind;  // of the element that has this style
    std::string name;
};

// A line that begins with "+" and adds a behaviour to an element.
struct ViewBehaviour {
    std::string type;
    std::vector<ViewAttribute> attributes;
    ViewPlace place;
};

// One line of a template, with the lines below it.
struct ViewElement {
    std::string kind;
    std::vector<ViewStyleName> styles;
    std::string name;
    std::string text;  // the quoted text
    bool hasText = false;
    std::vector<ViewAttribute> attributes;
    std::vector<ViewBehaviour> behaviours;
    std::vector<ViewElement> children;
    bool isTemplate = false;  // created only when code asks for it
    ViewPlace place;
};

// A parsed template file; see docs/view-templates.md.
struct ViewFile {
    ViewElement root;
    std::set<std::string, std::less<>> parameters;  // all names that are used as $NAME
};

// Splits a value at each comma and ">", because each part may be a $NAME: "12,$color", "$from>$to". The separators are
// returned as parts, too. A value that begins with "$NAME:" isn't split, because the default value after the colon may
// contain separators itself.
std::vector<std::string_view> ReadValueParts(std::string_view value);

ViewFile ReadViewFile(std::string_view text, const std::string& fileName);

// A word of a template's line. Quoted parts may contain spaces. A "#" that is a word of its own begins a comment.
struct ViewWord {
    std::string text;
    size_t quoted = std::string::npos;  // index at which a quoted part begins, or npos
};
std::vector<ViewWord> ReadViewWords(std::string_view line, const ViewPlace& place);
// Parses NAME or NAME=VALUE.
ViewAttribute ReadViewAttribute(const ViewWord& word, const ViewPlace& place);

}  // namespace Platform
