#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace Platform {

// Where something is written, for messages.
struct ViewPlace {
    std::shared_ptr<const std::string> file;
    int line = 0;

    // Throws a DataError that begins with the place.
    [[noreturn]] void Fail(const std::string& what) const;
};

class ViewScope;

struct ViewAttribute {
    std::string name;
    std::string value;  // "yes" for a name alone
    ViewPlace place;
    ViewScope* scope = nullptr;  // for builders: the file in use whose names it means
};

// What the line that uses a file gives for its $NAMES.
struct ViewParameters : std::map<std::string, ViewAttribute, std::less<>> {};

struct ViewStyleName {
    std::string kind;  // of the element that it is written at
    std::string name;
};

// A line that begins with +
struct ViewBehaviour {
    std::string type;
    std::vector<ViewAttribute> attributes;
    ViewPlace place;
};

// One line of a template with what stands below it.
struct ViewElement {
    std::string kind;
    std::vector<ViewStyleName> styles;
    std::string name;
    std::string text;  // what it shows
    bool hasText = false;
    std::vector<ViewAttribute> attributes;
    std::vector<ViewBehaviour> behaviours;
    std::vector<ViewElement> children;
    bool isTemplate = false;  // is made only when code asks for it
    ViewPlace place;
};

// A template's file as it is written; see docs/view-templates.md.
struct ViewFile {
    ViewElement root;
    std::set<std::string, std::less<>> parameters;  // the names that it uses as $NAME
};

// The parts of a value between , and >, with what parts them, of which each may be a $NAME: "12,$color", "$from>$to".
// A value that begins with $NAME: is one part, since what stands for it otherwise may have any form.
std::vector<std::string_view> ReadValueParts(std::string_view value);

ViewFile ReadViewFile(std::string_view text, const std::string& fileName);

// The words of a line. Quoted ones may hold blanks; "#" behind a blank and before another begins a comment.
struct ViewWord {
    std::string text;
    size_t quoted = std::string::npos;  // where a quoted part begins
};
std::vector<ViewWord> ReadViewWords(std::string_view line, const ViewPlace& place);
// NAME or NAME=VALUE
ViewAttribute ReadViewAttribute(const ViewWord& word, const ViewPlace& place);

}  // namespace Platform
