#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "stage/ui/templates/ViewFile.h"

namespace Platform {

// The look that all views share: a palette, and named lists of attributes.
//
//   color navy #14284B
//   style Text font=40 color=navy        for every element of a kind
//   style title font=72 bold             for those that ask for it: Text.title
//   style Button.green color=green       .green means this on buttons
//   style big-title .title font=96       begins with another style
class StyleSheet {
public:
    // Adds what a text says; throws a DataError.
    void Read(std::string_view text, const std::string& fileName);

    // Adds the attributes of a style behind others. Whether there is such a style.
    bool Append(const std::string& style, std::vector<ViewAttribute>& attributes) const;
    bool Append(const ViewStyleName& style, std::vector<ViewAttribute>& attributes) const {
        return Append(style.kind + "." + style.name, attributes) || Append(style.name, attributes);
    }

private:
    std::map<std::string, std::vector<ViewAttribute>, std::less<>> styles;
};

}  // namespace Platform
