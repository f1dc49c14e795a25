#include "court/modes/practice/machine/BallMachineCommand.h"

#include "ecs/generated/components/practice.h"
#include "platform/random/UniformRandom.h"

namespace Gameplay::BallMachineCommand {

GameEntity* GetCurrent(const Ecs::Group<GameEntity>& commands) {
    GameEntity* first = nullptr;
    for (GameEntity* command : commands) {
        if (!first || command->eCSBallMachineCommand().OrderId < first->eCSBallMachineCommand().OrderId)
            first = command;
    }
    return first;
}

RandomShot GetRandomShot(const GameEntity& command, const Platform::Rect& area) {
    constexpr float AimedShare = 0.9f, SlowestShot = 20.0f, FastestShot = 30.0f;
    std::mt19937 generator(
        static_cast<uint32_t>(command.eCSBallMachineRepetitions().Value ^ command.eCSBallMachineCommand().OrderId));
    Platform::UniformRandom random(generator);
    const float x = random.Range(area.x, area.x + area.width * AimedShare);
    const float z = random.Range(area.y, area.y + area.height * AimedShare);
    return {{x, 0.0f, z}, random.Range(SlowestShot, FastestShot)};
}

}  // namespace Gameplay::BallMachineCommand
