#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "platform/math/Color.h"

namespace Platform {

// Colours by name, for texts and templates: the game's palette, which the style sheet fills.
class ColorNames {
public:
    static void Set(const std::string& name, Color color) { names[name] = color; }
    // A name or #RGB, #RRGGBB, #RRGGBBAA; behind it, if wanted, how much covers in percent: "navy/60".
    static std::optional<Color> Find(std::string_view text);

private:
    static inline std::map<std::string, Color, std::less<>> names;
};

}  // namespace Platform
