#pragma once

#include <string>
#include <vector>

#include "core/util/Localization.h"

namespace Marrowvale::SmartTextInitializer {

struct FallbackFont {
    float FontScale;
    std::vector<std::string> FontNames;  // the best first
};

// How large texts of a language are written beside those of the others.
constexpr float GetFontScale(Language) { return 1.0f; }
// The game's own fonts have the letters of all languages.
constexpr bool HasFallbackFont(Language) { return false; }
// What could write a language if they had not. None for most.
const FallbackFont* GetFallbackFonts(Language language);

}  // namespace Marrowvale::SmartTextInitializer
