#pragma once

#include <cstdint>

namespace Gameplay {

// The countdown above a player who must serve soon.
class ICountdownTimer {
public:
    virtual ~ICountdownTimer() = default;
    virtual int32_t Countdown() const = 0;
    virtual void SetCountdown(int32_t value) = 0;
    virtual bool Visible() const = 0;
    virtual void SetVisible(bool value) = 0;
};

}  // namespace Gameplay
