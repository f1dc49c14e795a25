#pragma once

#include <cstdint>
#include <functional>
#include <string>

// What a target game asks of the panels around it, which the screens of the event bring.

// Lets the player begin.
class IBullseyeSetup {
public:
    virtual ~IBullseyeSetup() = default;
    virtual void ShowView() = 0;
};

// Tells what he has won, and lets him try again.
class IBullseyeResult {
public:
    virtual ~IBullseyeResult() = default;
    // The prize is a place among those of the event, -1 for none.
    virtual void ShowView(int32_t score, int32_t prize, const std::string& matchId) = 0;
    // Run before he tries again.
    virtual void ResetCallback(std::function<void()> callback) = 0;
};
