#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace Gameplay {

// How a match of the tutorials differs from one online.
struct OnboardLocalMatchConfiguration {
    bool IsShortMatch = false;
    std::optional<int32_t> PlayerOverrideBallScore;  // what the player's strokes are worth, however he strikes
    int32_t PointsToWinGame = 0;
    std::string FixedServerId;  // who serves first; a draw when it is empty
    bool ShowStrokeTypeIndicators = false;
    bool UseKara = false;  // the coach is the opponent
    bool ShowCountdownTimer = true;

    // The key of the opponent's name.
    const char* BotNameKey() const { return UseKara ? "coach" : "opponent"; }
};

// With what only the server has to know.
struct OnboardLocalServerMatchConfiguration : OnboardLocalMatchConfiguration {
    bool BotSkipScore = false;                  // the bot's points do not count
    bool PlayerRetryServeIndefinitely = false;  // the player's faults do not count
    float ExtraFreezeTime = 0.0f;               // in seconds, that the player may take longer to strike
};

}  // namespace Gameplay
