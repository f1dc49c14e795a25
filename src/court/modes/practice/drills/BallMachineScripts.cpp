/*
 * Turns ball machine scripts into entities, one for each command. Each command carries its place
 * in the script and its number of repetitions, and a velocity if the script gives one.
 */
#include "court/modes/practice/drills/BallMachineScripts.h"

#include "ecs/generated/components/practice.h"

namespace Gameplay {

// Adds no velocity. HardBallMachineCommandsManager calls this overload directly, and the other
// overload adds the velocity to the returned entity.
GameEntity& BallMachineCommandsManager::AddCommand(int32_t orderId, int32_t repetitions) {
    GameEntity& command = *gameContext.CreateEntity();
    command.AddECSBallMachineCommand(orderId);
    command.AddECSBallMachineRepetitions(repetitions);
    return command;
}

void BallMachineCommandsManager::AddCommand(int32_t orderId, Platform::Vector3 velocity, int32_t repetitions) {
    AddCommand(orderId, repetitions).AddECSBallMachineVelocity(velocity);
}

void PointsSequencedBallMachineCommandsManager::AddCommands() {
    constexpr int32_t Rounds = 10;
    int32_t orderId = 0;
    for (int32_t round = 0; round < Rounds; ++round) {
        // Ten rounds of three commands take the ids 0 to 29 and make 60 shots. The endless command
        // then gets id 30.
        for (const float aside : {1.0f, 0.0f, -1.0f}) AddCommand(orderId++, {aside, 4, -24}, 2);
    }
    AddCommand(orderId, {1, 4, -24}, Endless);
}

void PracticeBallMachineCommandsManager::AddCommands() {
    struct Shots {
        Platform::Vector3 velocity;
        int32_t repetitions;
    };
    constexpr Shots Script[] = {
        {{0, 3, -30}, 4},   {{1, 3, -30}, 6},   {{2, 3, -30}, 8},   {{3, 3, -30}, 10},
        {{1, 3, -30}, 12},  {{-1, 3, -30}, 14}, {{-3, 3, -30}, 16}, {{-3, 6, -18}, 18},
        {{-1, 6, -18}, 20}, {{1, 6, -18}, 22},  {{3, 6, -18}, 24},  {{0, 9, -15}, 60},
    };
    // Ids follow the order of the table, here 0 to 11, so moving a row changes when it's played.
    int32_t orderId = 0;
    for (const Shots& shots : Script) AddCommand(orderId++, shots.velocity, shots.repetitions);
}

}  // namespace Gameplay
