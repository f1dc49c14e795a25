#include "modules/languages/SmartTextInitializer.h"

#include <map>

namespace Marrowvale {

const SmartTextInitializer::FallbackFont* SmartTextInitializer::GetFallbackFonts(Language language) {
    static const std::map<Language, FallbackFont> fonts{
        {Language::Japanese, {0.85f, {"Noto Sans", "Roboto", "Noto Sans CJK JP"}}},
        {Language::ChineseSimplified, {0.85f, {"Noto Sans", "Roboto", "Noto Sans CJK SC"}}},
        {Language::ChineseTraditional, {0.85f, {"Noto Sans", "Roboto", "Noto Sans CJK TC"}}},
        {Language::Korean, {0.85f, {"Noto Sans", "Roboto", "Noto Sans CJK KR"}}},
    };
    const auto found = fonts.find(language);
    return found == fonts.end() ? nullptr : &found->second;
}

}  // namespace Marrowvale
