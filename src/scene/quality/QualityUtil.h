#pragma once

#include <algorithm>
#include <array>
#include <string>

#include "ui/views/Framework.h"

namespace Utils {

// The quality of the graphics, for code that shows more or fewer details depending on it.
namespace QualityUtil {

inline constexpr std::array QualityNames = {"low", "medium", "high"};
inline constexpr int NumberOfQualities = QualityNames.size();

// Returns the name of a level. A level out of range gets the name of the closest one.
inline std::string QualityName(int level) {
    return QualityNames[static_cast<size_t>(std::clamp(level, 0, NumberOfQualities - 1))];
}

inline int Level(Platform::Engine& engine) { return Marrowvale::UI::Framework::Of(engine).GetQualityLevel(); }
// Fires QualityChanged even if the level stays the same.
inline void SetQuality(Platform::Engine& engine, int level) {
    Marrowvale::UI::Framework::Of(engine).SetQualityLevel(level);
}
inline Platform::Event<>& QualityChanged(Platform::Engine& engine) {
    return Marrowvale::UI::Framework::Of(engine).onQualityChanged;
}

}  // namespace QualityUtil

// These functions return whether the graphics quality is high enough for a kind of blur. All of them are expensive.
namespace BlurSettingsUtil {

inline bool IsTiltShiftEnabled(Platform::Engine& engine) { return Marrowvale::UI::Framework::Of(engine).MayBlur(); }
inline bool IsUiDynamicBlurEnabled(Platform::Engine& engine) { return Marrowvale::UI::Framework::Of(engine).MayBlur(); }
inline bool IsUiStaticBlurEnabled(Platform::Engine& engine) { return Marrowvale::UI::Framework::Of(engine).MayBlur(); }

}  // namespace BlurSettingsUtil

}  // namespace Utils
