#include "server/session/MatchHealth.h"

#include <algorithm>
#include <ranges>

namespace Server {

namespace {

using Gameplay::InputMessageType;
using Gameplay::ReplayInput;

bool IsForfeit(const ReplayInput& input) { return input.type == InputMessageType::ForfeitInput; }

bool IsAction(const ReplayInput& input) {
    return input.type == InputMessageType::StrokeInput || input.type == InputMessageType::ThrowInput ||
           input.type == InputMessageType::ECSReceiveBallInput || input.type == InputMessageType::NoStrokeInput;
}

// Returns the time from the last action to the first forfeit.
float IdleSeconds(std::span<const ReplayInput> inputs, float fixedDeltaTime) {
    const auto forfeit = std::ranges::find_if(inputs, IsForfeit);
    const auto reversed = inputs | std::views::reverse;
    const auto action = std::ranges::find_if(reversed, IsAction);
    if (forfeit == inputs.end() || action == reversed.end()) return 0.0f;
    return static_cast<float>(std::max(forfeit->tick - action->tick, 0)) * fixedDeltaTime;
}

}  // namespace

void LogMatchHealth(const LoggerInstance& log, std::span<const ReplayInput> inputs,
                    const Gameplay::ECSTimeoutsHealth& health, float fixedDeltaTime,
                    const Marrowvale::ServerDefines& settings) {
    const float idle = IdleSeconds(inputs, fixedDeltaTime);
    const bool isStuck = idle > settings.stuckTimeThreshold;
    const bool isUnhealthy = health.MaxTicksUnhealth > settings.timeoutHealthThreshold;
    if (isUnhealthy && isStuck) {
        log.LogWarning(
            "Unhealthy and stuck match ended. {MaxTicksUnhealth}. {MaxTickUnhealthBeginGlobalClock}. {noActionTime}",
            health.MaxTicksUnhealth, health.MaxTickUnhealthBeginGlobalClock, idle);
    } else if (isUnhealthy) {
        log.LogWarning("Unhealthy match ended. {MaxTicksUnhealth}. {MaxTickUnhealthBeginGlobalClock}",
                       health.MaxTicksUnhealth, health.MaxTickUnhealthBeginGlobalClock);
    } else if (isStuck) {
        log.LogWarning("Stuck match ended. {noActionTime}", idle);
    }
}

}  // namespace Server
