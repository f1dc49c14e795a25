#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace Platform {

// The position of a line in a template file. Error messages contain it.
struct ViewPlace {
    std::shared_ptr<const std::string> file;
    int line = 0;

    // Throws a DataError. Its message begins with the file and the line.
    [[noreturn]] void Fail(const std::string& what) const;
};

class ViewScope;

struct ViewAttribute {
    std::string name;
    std::string value;  // "yes" if the attribute is written without a value
    ViewPlace place;
    ViewScope* scope = nullptr;  // where names in the value are looked up; set while objects are created
};

// The values that are passed to a view file by the line that uses it. In the file, $NAME is replaced with the value
// called NAME.
struct ViewParameters : std::map<std::string, ViewAttribute, std::less<>> {};

struct ViewStyleName {
    std::string kind;  // the kind of element that has this style
    std::string name;
};

// A line that adds a behaviour to an element. Such lines begin with "+".
struct ViewBehaviour {
    std::string type;
    std::vector<ViewAttribute> attributes;
    ViewPlace place;
};

// An element in a template: a line, together with the lines below it that belong to it.
struct ViewElement {
    std::string kind;
    std::vector<ViewStyleName> styles;
    std::string name;
    std::string text;  // the text in quotes
    bool hasText = false;
    std::vector<ViewAttribute> attributes;
    std::vector<ViewBehaviour> behaviours;
    std::vector<ViewElement> children;
    bool isTemplate = false;  // true if the element is created only when code requests it
    ViewPlace place;
};

// A template file after parsing. The format is described in docs/view-templates.md.
struct ViewFile {
    ViewElement root;
    std::set<std::string, std::less<>> parameters;  // the names of all parameters that occur as $NAME
};

// Splits a value such as "12,$color" or "$from>$to", because each part can be a parameter. The result also contains the
// separators. A value that begins with "$NAME:" isn't split, because the default value after the colon can contain
// separators itself.
std::vector<std::string_view> ReadValueParts(std::string_view value);

ViewFile ReadViewFile(std::string_view text, const std::string& fileName);

// A word in a line of a template. Quoted parts can contain spaces. If a word is "#", the rest of the line is a comment.
struct ViewWord {
    std::string text;
    size_t quoted = std::string::npos;  // where the first quoted part begins, or npos if there is none
};
std::vector<ViewWord> ReadViewWords(std::string_view line, const ViewPlace& place);
// Parses an attribute, which is written as NAME or NAME=VALUE.
ViewAttribute ReadViewAttribute(const ViewWord& word, const ViewPlace& place);

}  // namespace Platform
