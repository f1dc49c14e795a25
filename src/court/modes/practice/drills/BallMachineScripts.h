#pragma once

#include "court/modes/practice/drills/BallMachineCommandsManager.h"

namespace Gameplay {

// Shoots slow, high balls that are all the same, for players who practise strong strokes.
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

// Shoots balls at the same speed in three different directions in turn.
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
