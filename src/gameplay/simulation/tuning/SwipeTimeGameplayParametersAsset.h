#pragma once

#include "gameplay/simulation/tuning/NamedCurve.h"
#include "platform/data/Fields.h"

namespace Gameplay {

// How a swipe on this device's screen becomes the speed and length that the strokes are computed from.
class SwipeTimeGameplayParametersAsset {
public:
    void SetConfiguration(ActiveCurves active) { activeCurves = active; }

    // From 1 for the shortest swipes to 0 for slow ones.
    float GetSpeedNormalizedWithTimeSwiping(float swipeTime) const;

    // Dots an inch of the screen, written while it is played on.
    float ScreenDpi() const { return screenDpi; }
    void SetScreenDpi(float dpi) { screenDpi = dpi; }

    // The diagonal in inches of a screen of so many pixels.
    double GetScreenSize(float screenWidth, float screenHeight) const;
    // A length in pixels as if it had been drawn on a common phone, whose dots are finer. Tablets ask for longer
    // swipes.
    float LengthNormalizationWithSwipeLength(float length, float screenWidth, float screenHeight) const;

    void OnLoaded() const;

    FIELDS(speedNormalizedWithTimeSwipingCurves, screenDpi)

private:
    ActiveCurves activeCurves;
    std::vector<NamedCurve> speedNormalizedWithTimeSwipingCurves;
    float screenDpi = 0.0f;
};

}  // namespace Gameplay
