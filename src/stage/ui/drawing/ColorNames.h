#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "platform/math/Color.h"

namespace Platform {

// The game's colour palette, by name, for texts and view templates. The style sheet fills it.
class ColorNames {
public:
    static void Set(const std::string& name, Color color) { names[name] = color; }
    // Parses a colour: a name, #RGB, #RRGGBB or #RRGGBBAA, optionally followed by an opacity in percent, such as
    // "navy/60". Returns nullopt if the text is invalid or the name unknown.
    static std::optional<Color> Find(std::string_view text);

private:
    static inline std::map<std::string, Color, std::less<>> names;
};

}  // namespace Platform
