#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "stage/ui/templates/ViewFile.h"

namespace Platform {

// Defines how all views look. It consists of a colour palette and of styles. A style is a named list of attributes:
//
//   color navy #14284B
//   style Text font=40 color=navy        applies to all elements of this kind
//   style title font=72 bold             applies where a view uses it: Text.title
//   style Button.green color=green       the meaning of .green for buttons
//   style big-title .title font=96       extends another style
class StyleSheet {
public:
    // Adds the colours and styles that are defined in this text. Throws a DataError if a definition is invalid.
    void Read(std::string_view text, const std::string& fileName);

    // Appends a style's attributes to the list. Returns false if the style doesn't exist.
    bool Append(const std::string& style, std::vector<ViewAttribute>& attributes) const;
    bool Append(const ViewStyleName& style, std::vector<ViewAttribute>& attributes) const {
        return Append(style.kind + "." + style.name, attributes) || Append(style.name, attributes);
    }

private:
    std::map<std::string, std::vector<ViewAttribute>, std::less<>> styles;
};

}  // namespace Platform
