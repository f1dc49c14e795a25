#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "platform/math/Color.h"

namespace Platform {

// The named colours of the game, which can be used in texts and view templates. They are defined in the style sheet.
class ColorNames {
public:
    static void Set(const std::string& name, Color color) { names[name] = color; }
    // Parses a colour. It can be a name, #RGB, #RRGGBB or #RRGGBBAA, and can end with an opacity in percent, such as
    // "navy/60". Returns nullopt if the text is invalid or the name is unknown.
    static std::optional<Color> Find(std::string_view text);

private:
    static inline std::map<std::string, Color, std::less<>> names;
};

}  // namespace Platform
