#include "match/building/PracticeEntities.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/practice.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/ball/MachineShot.h"

namespace Gameplay {

std::unique_ptr<ECSRules> CreatePracticeRules(const TennisCourtPropertiesAsset& court) {
    constexpr int32_t Endless = -1;
    return std::make_unique<ECSRules>(Endless, std::make_unique<FixedServer>(PracticePlayerId, Team::A),
                                      std::make_shared<AdDeuceServeSideRule>(), std::make_shared<FixedCourtSideRule>(),
                                      court, false);
}

GameEntity* CreateBallMachineEntity(MatchBelongings& belongings, Contexts& contexts) {
    GameEntity* machine = contexts.game().CreateEntity();
    machine->AddECSBallMachine({0.0f, 1.2f, 0.0f});
    machine->AddECSPosition({0.0f, 0.0f, 15.0f});
    machine->AddECSInterpolation(0.2f);
    machine->AddECSPlayer(BallMachineId, {});
    GameStateEntity* area = contexts.gameState().CreateEntity();
    area->AddECSInboundsArea(BallMachineId);
    area->AddECSRect(belongings.assets->SinglesCourtProperties.GetRallyInboundsRect(HalfCourtSide::Negative));
    return machine;
}

}  // namespace Gameplay
