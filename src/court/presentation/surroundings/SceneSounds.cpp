/*
 * Counts the frames in which the ball stands still, and derives the sound's pitch from this count.
 */
#include "court/presentation/surroundings/SceneSounds.h"

namespace Gameplay {

void GameplaySoundController::OnFrame() {
    constexpr float Still = 0.00001f;
    constexpr int FramesBefore = 5, FramesToLow = 30;
    if (!ball || !source) return;
    const Platform::Vector3 position = ball->transform.Position();
    // The exchange comes before the check of IsActive, so lastPosition stays current even while
    // the ball is inactive.
    const bool stands = Distance(position, std::exchange(lastPosition, position)) < Still && ball->IsActive();
    lastPositionEqualCount = stands ? lastPositionEqualCount + 1 : 0;
    // With the default pitches, 5 frames still give 1.0, 20 give 0.7, and 35 or more give 0.4. Any
    // movement restores the normal pitch at once.
    const float share = static_cast<float>(lastPositionEqualCount - FramesBefore) / static_cast<float>(FramesToLow);
    source->SetPitch(Platform::Mathf::Lerp(normalPitch, lowSlowMotionPitch, Platform::Mathf::Clamp01(share)));
}

}  // namespace Gameplay
