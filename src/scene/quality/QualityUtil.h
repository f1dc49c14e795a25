#pragma once

#include <algorithm>
#include <array>
#include <string>

#include "ui/views/Framework.h"

namespace Utils {

// How good the graphics are, for whoever shows more or less by it.
namespace QualityUtil {

inline constexpr std::array QualityNames = {"low", "medium", "high"};
inline constexpr int NumberOfQualities = QualityNames.size();

// Of the closest level that there is.
inline std::string QualityName(int level) {
    return QualityNames[static_cast<size_t>(std::clamp(level, 0, NumberOfQualities - 1))];
}

inline int Level(Platform::Engine& engine) { return Marrowvale::UI::Framework::Of(engine).GetQualityLevel(); }
// Tells QualityChanged, also when the level is the same as before.
inline void SetQuality(Platform::Engine& engine, int level) {
    Marrowvale::UI::Framework::Of(engine).SetQualityLevel(level);
}
inline Platform::Event<>& QualityChanged(Platform::Engine& engine) {
    return Marrowvale::UI::Framework::Of(engine).onQualityChanged;
}

}  // namespace QualityUtil

// Which blur the graphics are good enough for: each is costly.
namespace BlurSettingsUtil {

inline bool IsTiltShiftEnabled(Platform::Engine& engine) { return Marrowvale::UI::Framework::Of(engine).MayBlur(); }
inline bool IsUiDynamicBlurEnabled(Platform::Engine& engine) { return Marrowvale::UI::Framework::Of(engine).MayBlur(); }
inline bool IsUiStaticBlurEnabled(Platform::Engine& engine) { return Marrowvale::UI::Framework::Of(engine).MayBlur(); }

}  // namespace BlurSettingsUtil

}  // namespace Utils
