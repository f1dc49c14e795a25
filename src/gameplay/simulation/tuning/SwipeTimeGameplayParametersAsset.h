#pragma once

#include "gameplay/simulation/tuning/NamedCurve.h"
#include "platform/data/Fields.h"

namespace Gameplay {

// Converts swipes on this device's screen to the speed and length from which strokes are calculated.
class SwipeTimeGameplayParametersAsset {
public:
    void SetConfiguration(ActiveCurves active) { activeCurves = active; }

    // Returns the speed of a swipe, from 0 for slow to 1 for fast swipes. `swipeTime` is the duration of the swipe in
    // seconds.
    float GetSpeedNormalizedWithTimeSwiping(float swipeTime) const;

    // The resolution of the screen in dots per inch. It can change during a match.
    float ScreenDpi() const { return screenDpi; }
    void SetScreenDpi(float dpi) { screenDpi = dpi; }

    // Returns the diagonal of the screen in inches. Width and height are in pixels.
    double GetScreenSize(float screenWidth, float screenHeight) const;
    // Converts the length of a swipe from pixels on this screen to pixels on a typical phone. On a tablet, players must
    // swipe farther to get the same result.
    float LengthNormalizationWithSwipeLength(float length, float screenWidth, float screenHeight) const;

    void OnLoaded() const;

    FIELDS(speedNormalizedWithTimeSwipingCurves, screenDpi)

private:
    ActiveCurves activeCurves;
    std::vector<NamedCurve> speedNormalizedWithTimeSwipingCurves;
    float screenDpi = 0.0f;
};

}  // namespace Gameplay
