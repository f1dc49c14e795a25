#pragma once

#include "court/modes/practice/drills/BallMachineCommandsManager.h"

namespace Gameplay {

// Slow, high balls, all alike: for those who learn to strike hard.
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

// The same, from one side to the other.
class PointsSequencedBallMachineCommandsManager final : public BallMachineCommandsManager {
public:
    using BallMachineCommandsManager::BallMachineCommandsManager;
    void AddCommands() override;
};

// The time trial: ever more balls of a kind, which become slower.
class PracticeBallMachineCommandsManager final : public BallMachineCommandsManager {
public:
    using BallMachineCommandsManager::BallMachineCommandsManager;
    void AddCommands() override;
};

// Balls that drop out of the machine.
class HardBallMachineCommandsManager final : public BallMachineCommandsManager {
public:
    using BallMachineCommandsManager::BallMachineCommandsManager;
    void AddCommands() override { AddCommand(0, Endless); }
};

}  // namespace Gameplay
