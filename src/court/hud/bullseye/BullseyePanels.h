#pragma once

#include <cstdint>
#include <functional>
#include <string>

// Interfaces of the panels that open before and after a target game. The screens of the target-game event implement
// them.

// The panel from which the player starts a target game.
class IBullseyeSetup {
public:
    virtual ~IBullseyeSetup() = default;
    virtual void ShowView() = 0;
};

// The panel that shows what the player has won, and lets them try again.
class IBullseyeResult {
public:
    virtual ~IBullseyeResult() = default;
    // `prize` is an index into the event's prizes, or -1 if the player hasn't won any.
    virtual void ShowView(int32_t score, int32_t prize, const std::string& matchId) = 0;
    // Sets the callback that prepares the next game when the player tries again.
    virtual void ResetCallback(std::function<void()> callback) = 0;
};
