#include "match/building/PracticeEntities.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/practice.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/ball/MachineShot.h"
#include "gameplay/simulation/inputs/ECSPlayerInputSystems.h"
#include "gameplay/simulation/receive/NullReceivePositionWaitTimerUtil.h"
#include "match/building/ClientLoop.h"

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
    machine->AddECSPlayer({.Id = BallMachineId});
    GameStateEntity* area = contexts.gameState().CreateEntity();
    area->AddECSInboundsArea(BallMachineId);
    area->AddECSRect(belongings.assets->SinglesCourtProperties.GetRallyInboundsRect(HalfCourtSide::Negative));
    return machine;
}

void PresentPractice(MatchBelongings& belongings, Contexts& contexts, RowSystems& rows,
                     const Metagame::MatchData& match, GameEntity& player, GameEntity& ball,
                     const PresentationParts& parts) {
    const PlayerControls* controls = AddControls(belongings, contexts, rows);
    MatchPresentation presentation{.belongings = belongings,
                                   .contexts = contexts,
                                   .rows = rows,
                                   .match = match,
                                   .local = {match.P1, player},
                                   .opponent = std::nullopt,
                                   .ball = ball,
                                   .gestures = controls ? &controls->gestures : nullptr,
                                   .hosting = controls ? &controls->hosting : nullptr,
                                   .waitTimer = belongings.Create<Utils::NullReceivePositionWaitTimerUtil>()};
    for (const PresentationPart& part : parts) part(presentation);
}

}  // namespace Gameplay
