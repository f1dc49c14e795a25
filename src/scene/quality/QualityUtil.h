#pragma once

#include <algorithm>
#include <array>
#include <string>

#include "ui/views/Framework.h"

namespace Utils {

// Functions for the graphics quality. Use them to show fewer details at a low quality.
namespace QualityUtil {

inline constexpr std::array QualityNames = {"low", "medium", "high"};
inline constexpr int NumberOfQualities = QualityNames.size();

// Returns the name of a quality level. If the level is out of range, returns the name of the closest one.
inline std::string QualityName(int level) {
    return QualityNames[static_cast<size_t>(std::clamp(level, 0, NumberOfQualities - 1))];
}

inline int Level(Platform::Engine& engine) { return Marrowvale::UI::Framework::Of(engine).GetQualityLevel(); }
// Sets the quality level. Raises QualityChanged even if the level stays the same.
inline void SetQuality(Platform::Engine& engine, int level) {
    Marrowvale::UI::Framework::Of(engine).SetQualityLevel(level);
}
inline Platform::Event<>& QualityChanged(Platform::Engine& engine) {
    return Marrowvale::UI::Framework::Of(engine).onQualityChanged;
}

}  // namespace QualityUtil

// The next functions return true if the graphics quality is high enough for a certain kind of blur. All kinds are
// expensive.
namespace BlurSettingsUtil {

inline bool IsTiltShiftEnabled(Platform::Engine& engine) { return Marrowvale::UI::Framework::Of(engine).MayBlur(); }
inline bool IsUiDynamicBlurEnabled(Platform::Engine& engine) { return Marrowvale::UI::Framework::Of(engine).MayBlur(); }
inline bool IsUiStaticBlurEnabled(Platform::Engine& engine) { return Marrowvale::UI::Framework::Of(engine).MayBlur(); }

}  // namespace BlurSettingsUtil

}  // namespace Utils
