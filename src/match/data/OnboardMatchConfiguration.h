#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace Gameplay {

// The settings in which a tutorial match differs from an online match.
struct OnboardLocalMatchConfiguration {
    bool IsShortMatch = false;
    std::optional<int32_t> PlayerOverrideBallScore;  // accuracy score of all the player's strokes, however they are hit
    int32_t PointsToWinGame = 0;
    std::string FixedServerId;  // the public id of the player who serves first; if empty, the bot serves first
    bool ShowStrokeTypeIndicators = false;
    bool UseKara = false;  // the opponent is the coach
    bool ShowCountdownTimer = true;

    // Returns the localization key of the opponent's name.
    const char* BotNameKey() const { return UseKara ? "coach" : "opponent"; }
};

// Adds the settings that only the match server needs.
struct OnboardLocalServerMatchConfiguration : OnboardLocalMatchConfiguration {
    bool BotSkipScore = false;                  // the bot's points don't count
    bool PlayerRetryServeIndefinitely = false;  // the player's faults don't count
    float ExtraFreezeTime = 0.0f;               // extra time for the player's first stroke, in seconds
};

}  // namespace Gameplay
