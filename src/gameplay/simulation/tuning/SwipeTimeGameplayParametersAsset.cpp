/*
 * Turns a swipe's duration and pixel length into values that are comparable between devices, using
 * a tuning curve and the screen's resolution. The screen's diagonal decides between phone and
 * tablet scaling, so screenDpi must be set to a nonzero value before lengths are converted.
 */
#include "gameplay/simulation/tuning/SwipeTimeGameplayParametersAsset.h"

#include <cmath>

#include "platform/data/DataError.h"

namespace Gameplay {

namespace {

constexpr double SmallestTabletInches = 7.0;
constexpr float PhoneDpi = 326.0f;
constexpr float TabletDpi = 191.7647f;  // lower than PhoneDpi, so that swipes on a tablet must be 1.7 times as long

}  // namespace

float SwipeTimeGameplayParametersAsset::GetSpeedNormalizedWithTimeSwiping(float swipeTime) const {
    return speedNormalizedWithTimeSwipingCurves[activeCurves.NormalizedSpeedByTimeIndex].curve.Evaluate(swipeTime);
}

double SwipeTimeGameplayParametersAsset::GetScreenSize(float screenWidth, float screenHeight) const {
    const double width = screenWidth / screenDpi;
    const double height = screenHeight / screenDpi;
    return std::sqrt(width * width + height * height);
}

float SwipeTimeGameplayParametersAsset::LengthNormalizationWithSwipeLength(float length, float screenWidth,
                                                                           float screenHeight) const {
    const bool isPhone = GetScreenSize(screenWidth, screenHeight) < SmallestTabletInches;
    // For example, 400 pixels at 400 dpi are 1 inch, which gives 326 on a phone but about 192 on a
    // tablet.
    return (isPhone ? PhoneDpi : TabletDpi) * length / screenDpi;
}

void SwipeTimeGameplayParametersAsset::OnLoaded() const {
    // Makes the default index 0 valid. SetConfiguration must only select indices that exist in the
    // list.
    if (speedNormalizedWithTimeSwipingCurves.empty()) {
        throw Platform::DataError("speedNormalizedWithTimeSwipingCurves needs at least one curve");
    }
}

}  // namespace Gameplay
