#pragma once

#include <string>
#include <vector>

#include "core/util/Localization.h"

namespace Marrowvale::SmartTextInitializer {

struct FallbackFont {
    float FontScale;
    std::vector<std::string> FontNames;  // in order of preference
};

// Returns the text size of a language relative to the other languages.
constexpr float GetFontScale(Language) { return 1.0f; }
// Always false, because the game's own fonts cover all languages.
constexpr bool HasFallbackFont(Language) { return false; }
// Returns the fonts that would replace the game's own ones for this language. Null for most languages.
const FallbackFont* GetFallbackFonts(Language language);

}  // namespace Marrowvale::SmartTextInitializer
