/*
 * Separates the code that reads stamina from the views that draw it. For each side,
 * ECSStaminaVisualSystem calls the setup method first, then sets the value, and reports a handicap
 * last.
 */
#pragma once

#include "platform/scene/Ref.h"

namespace Gameplay {

// Shows the stamina of the local player (home) and of the opponent (away).
class IECSStaminaView {
public:
    virtual ~IECSStaminaView() = default;
    virtual void SetupHome(float maxStamina, float buffMultiplier, float rallyStamina) = 0;
    virtual void SetHomeStamina(float homeStamina) = 0;
    virtual void SetHomeHandicap() = 0;
    virtual void SetupAway(float maxStamina, float buffMultiplier, float rallyStamina) = 0;
    virtual void SetAwayStamina(float awayStamina) = 0;
    virtual void SetAwayHandicap() = 0;
};

// Ignores every call, so that code which uses a view without checking for null, such as
// ECSStaminaVisualSystem, can run with nothing to draw.
class ECSNullStaminaView final : public Platform::Tracked, public IECSStaminaView {
public:
    void SetupHome(float, float, float) override {}
    void SetHomeStamina(float) override {}
    void SetHomeHandicap() override {}
    void SetupAway(float, float, float) override {}
    void SetAwayStamina(float) override {}
    void SetAwayHandicap() override {}
};

}  // namespace Gameplay
