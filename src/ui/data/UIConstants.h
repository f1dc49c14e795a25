/*
 * Fixed colours in two notations: Color holds float channels from 0 to 1 with the alpha written
 * out, and Color32 holds whole numbers from 0 to 255 without one.
 */
#pragma once

#include "platform/math/Color.h"

// Colours that are used by more than one screen.
namespace UIConstants {

inline constexpr Platform::Color RedLabelColor{0.89f, 0.298f, 0.376f, 1.0f};
// The fractions are bytes divided by 255: 89, 238 and 96 give 0.3490196, 0.9333333 and 0.3764706.
// To compare a colour here with a Color32 below, multiply its channels by 255.
inline constexpr Platform::Color UpgradeReadyGreenColor{0.3490196f, 0.9333333f, 0.3764706f, 1.0f};
inline constexpr Platform::Color UpgradeProgressBlueColor{0.3130562f, 0.6982157f, 0.990566f, 1.0f};
inline constexpr Platform::Color CommonRarityColor{0.3764706f, 0.9019608f, 1.0f, 1.0f};
inline constexpr Platform::Color RareRarityColor{1.0f, 0.7607843f, 0.22745098f, 1.0f};
inline constexpr Platform::Color EpicRarityColor{0.98039216f, 0.5882353f, 1.0f, 1.0f};
// Much darker than EpicRarityColor, whose green is 0.588 where this one has 0, so the two can't
// stand in for each other.
inline constexpr Platform::Color EpicLabelRarityColor{0.32f, 0.0f, 0.91f, 1.0f};
inline constexpr Platform::Color CommonRarityStrongColor{0.17254902f, 0.6117647f, 1.0f, 1.0f};
inline constexpr Platform::Color RareRarityStrongColor{0.98039216f, 0.36078432f, 0.07450981f, 1.0f};
inline constexpr Platform::Color EpicRarityStrongColor{0.7764706f, 0.3137255f, 1.0f, 1.0f};
inline constexpr Platform::Color CommonRarityTagColor{0.3254902f, 0.83137256f, 1.0f, 1.0f};
inline constexpr Platform::Color RareRarityTagColor{0.99607843f, 0.654902f, 0.18431373f, 1.0f};
inline constexpr Platform::Color EpicRarityTagColor{0.9098039f, 0.49411765f, 1.0f, 1.0f};
inline constexpr Platform::Color OnlineStatusColor{0.39607844f, 0.8627451f, 0.3882353f, 1.0f};
inline constexpr Platform::Color BusyStatusColor{0.93333334f, 0.02745098f, 0.02745098f, 1.0f};
// As bytes this is 128, 140, 160.
inline constexpr Platform::Color OfflineStatusColor{0.5019608f, 0.54901963f, 0.627451f, 1.0f};

// From here on the channels are bytes, so a value copied from the group above has to be converted
// first: 0.549 there is 140 here.
inline constexpr Platform::Color32 TournamentMatchlogResultColor{0, 58, 140};
inline constexpr Platform::Color32 TournamentMatchlogScoreColor{0, 45, 108};
inline constexpr Platform::Color32 MatchlogBackgroundLightColor{0, 93, 180};
inline constexpr Platform::Color32 MatchlogBackgroundColor{12, 46, 105};
inline constexpr Platform::Color32 MatchlogBackgroundDarkColor{0, 39, 94};
inline constexpr Platform::Color32 MatchlogDefeatColor{138, 28, 38};
inline constexpr Platform::Color32 MatchlogDefeatDerkColor{192, 56, 69};
// The _Down colours of a defeat are higher in every channel than their namesakes: 171, 41, 53
// against 138, 28, 38.
inline constexpr Platform::Color32 MatchlogDefeatColor_Down{171, 41, 53};
inline constexpr Platform::Color32 MatchlogDefeatDerkColor_Down{226, 92, 104};
inline constexpr Platform::Color32 MatchlogVictoryLightColor{14, 113, 166};
inline constexpr Platform::Color32 MatchlogVictoryDarkColor{50, 158, 215};
inline constexpr Platform::Color32 MatchlogVictoryLightColor_Down{4, 168, 254};
inline constexpr Platform::Color32 MatchlogVictoryDarkColor_Down{102, 201, 254};
inline constexpr Platform::Color32 MatchlogVictoryScoreBgColor{12, 97, 141};
inline constexpr Platform::Color32 MatchlogDefeatScoreBgColor{131, 20, 29};

}  // namespace UIConstants
