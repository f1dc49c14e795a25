#pragma once

#include <string>
#include <vector>

#include "core/util/Localization.h"

namespace Marrowvale::SmartTextInitializer {

struct FallbackFont {
    float FontScale;
    std::vector<std::string> FontNames;  // in order of preference
};

// Returns the factor by which texts in a language are scaled. It's currently 1 for all languages.
constexpr float GetFontScale(Language) { return 1.0f; }
// Returns false, because the game's own fonts contain the letters of all languages.
constexpr bool HasFallbackFont(Language) { return false; }
// Returns the fonts that could replace the game's own fonts in this language, or null if there are none.
const FallbackFont* GetFallbackFonts(Language language);

}  // namespace Marrowvale::SmartTextInitializer
