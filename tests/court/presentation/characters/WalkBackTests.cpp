#include <map>

#include "court/presentation/characters/animation/ECSCharacterVisualAnimationSystems.h"
#include "court/presentation/characters/animation/LocomotionSystems.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/GameplayAssetsManager.h"
#include "tests/court/presentation/characters/CharacterFixture.h"
#include "tests/gameplay/Rules.h"

using namespace Gameplay;
using Platform::Vector3;

namespace {

// Before a second serve, the simulation moves the players to their places within one step. The character models must
// walk there instead, because the court stays visible and players would notice if the models teleported.
TEST_F(CharacterFixture, PlayersWalkBackToASecondServe) {
    constexpr int Ready = 10, Fault = 20, SecondServe = 70, End = 90, FramesInAStep = 3;  // the first four are ticks
    constexpr float MostInAFrame = 0.12f;                                                 // in metres
    const TennisCourtPropertiesAsset court = GameplayAssetsManager().CreateSinglesCourtProperties();
    ECSRules rules = OneServes(court);
    GameStateEntity &match = *gameState.CreateEntity(), &shown = *gameState.CreateEntity();
    match.AddECSRules(&rules);
    match.AddECSScore(0, 0);
    shown.setECSLocalGameState(true);
    GameEntity &server = AddPlayer(1, {0.4f, 0, -11.5f}), &receiver = AddPlayer(2, {0.7f, 0, 7.6f});
    server.AddECSServer(0);
    const std::pair<GameEntity*, Vector3> ways[] = {{&server, rules.GetServerPosition(0, 0, Team::A)},
                                                    {&receiver, rules.GetServeReceiverPosition(0, 0, Team::B)}};
    ECSCharacterVisualAnimationSystems steps(players.world, config);
    ECSPlayerOrientationVisualSystem orientation(game, config);
    ECSPlayerMovementVisualSystem movement(engine.time, game);

    float fastestLegs = 0.0f;
    std::map<const GameEntity*, Vector3> heads;
    for (int frame = 0; frame < End * FramesInAStep; ++frame) {
        const int step = frame / FramesInAStep;
        if (frame == Fault * FramesInAStep) shown.setECSFault(true);
        if (frame == SecondServe * FramesInAStep) {
            shown.setECSFault(false);
            match.AddECSRetryServe(1, false);
            for (const auto& [player, target] : ways) player->ReplaceECSPosition(target);
        }
        if (frame % FramesInAStep == 0) steps.Execute();
        if (match.hasECSRetryServe()) match.RemoveECSRetryServe();
        orientation.Execute();
        movement.Execute();
        Frame(FixedStep::Seconds() / FramesInAStep);
        for (const auto& [player, target] : ways) {
            const Vector3 head = VisualOf(*player).HeadJoint().transform.Position();
            if (step > Ready) {
                EXPECT_LT(Distance(head, heads[player]), MostInAFrame) << step;
            }
            heads[player] = head;
        }
        fastestLegs = std::max(fastestLegs, VisualOf(receiver).MovementSpeed());
    }
    EXPECT_GT(fastestLegs, 0.5f) << "the legs must move while the player walks";
    for (const auto& [player, target] : ways) {
        EXPECT_LT(Distance(VisualOf(*player).Object().transform.Position(), target), 0.01f);
    }
}

}  // namespace
