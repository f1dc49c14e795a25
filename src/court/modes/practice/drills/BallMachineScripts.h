#pragma once

#include "court/modes/practice/drills/BallMachineCommandsManager.h"

namespace Gameplay {

// Shoots slow, high balls that are all the same. The player practises strong strokes with them.
class StrongStrokesBallMachineCommandsManager final : public BallMachineCommandsManager {
public:
    using BallMachineCommandsManager::BallMachineCommandsManager;
    void AddCommands() override { AddCommand(0, {-2, 6, -19}, Endless); }
};

class PointsBallMachineCommandsManager final : public BallMachineCommandsManager {
public:
    using BallMachineCommandsManager::BallMachineCommandsManager;
    void AddCommands() override { AddCommand(0, {1, 4, -24}, Endless); }
};

// Shoots in three different directions in turn, always at the same speed.
class PointsSequencedBallMachineCommandsManager final : public BallMachineCommandsManager {
public:
    using BallMachineCommandsManager::BallMachineCommandsManager;
    void AddCommands() override;
};

// The script for the time trial. Each kind of shot is repeated more often than the previous one, and later shots are
// slower.
class PracticeBallMachineCommandsManager final : public BallMachineCommandsManager {
public:
    using BallMachineCommandsManager::BallMachineCommandsManager;
    void AddCommands() override;
};

// Drops balls out of the machine without any speed.
class HardBallMachineCommandsManager final : public BallMachineCommandsManager {
public:
    using BallMachineCommandsManager::BallMachineCommandsManager;
    void AddCommands() override { AddCommand(0, Endless); }
};

}  // namespace Gameplay
