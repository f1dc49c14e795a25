#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/ball/MachineShot.h"
#include "gameplay/worlds/PracticeRoots.h"
#include "match/building/ClientLoop.h"
#include "match/building/MatchManager.h"
#include "match/building/PlayerEntities.h"
#include "match/building/PracticeEntities.h"
#include "platform/random/UniformRandom.h"

namespace Gameplay {

namespace {

void CreatePracticeGameState(MatchBelongings& belongings, GameStateContext& gameState) {
    MatchAssets& assets = *belongings.assets;
    CourtTerrainPropertiesAsset& terrain = assets.TourCourtProperties.GetCourtTerrainProperties(PracticeTour);
    GameStateEntity* state = gameState.CreateEntity();
    state->AddECSRules(belongings.rules.get());
    state->AddECSCourtProperties(assets.SinglesCourtProperties.CourtLimitsRect());
    state->AddECSCourtTerrain(&terrain, terrain.TerminalVelocity(), terrain.RecoverTimeMultiplier());
    state->AddECSRallyCounter(1);
}

GameEntity* CreatePracticePlayer(const PlayerProfile& profile, MatchBelongings& belongings, Contexts& contexts) {
    GameEntity* player = CreateLocalPlayer(profile, belongings, contexts, 0);
    player->setECSRandomPolarIntersectionError(true);
    player->setECSPracticePlayer(true);
    return player;
}

}  // namespace

Server::GameMatch MatchManager::CreatePracticeMatch(const GameRemoteConfig& remoteConfig,
                                                    std::shared_ptr<const PlayerMatchmakingProfile> player,
                                                    const PresentationParts& parts) const {
    const auto belongings = std::make_shared<MatchBelongings>(services, remoteConfig);
    auto& match = belongings->Create<Metagame::MatchData>();
    match.TourId = PracticeTour;
    match.Seed = Platform::UniformRandom(services.engine.random).Index(INT32_MAX);
    match.TimeScale = Metagame::PhysicsAttributes::TimeScaleFactor({&player->AttributesWrapper.Physics, 1});
    match.P1 = PlayerProfile(PracticePlayerId, std::move(player));
    match.P1.P0_w = PracticeStart;

    const MatchAssets& assets = *belongings->assets;
    auto contexts = std::make_unique<ECSTennisContexts>(match.TimeScale, match.Seed);
    contexts->game().CreateEntity()->AddECSRuntimeConfig(&services.configuration);
    belongings->rules = CreatePracticeRules(assets.SinglesCourtProperties);
    GameEntity* ball = CreateBall(*contexts, assets.Config);
    ball->setECSInvisible(true);  // until the machine shoots it
    CreateBallMachineEntity(*belongings, *contexts);
    CreatePracticeGameState(*belongings, contexts->gameState());
    GameEntity* local = CreatePracticePlayer(match.P1, *belongings, *contexts);
    CreateLookAhead(*belongings);

    RowSystems handedIn;
    PresentPractice(*belongings, *contexts, handedIn, match, *local, *ball, parts);

    auto fixed =
        std::make_unique<ECSPracticeFixedUpdateSystems>(assets.Config, *contexts, *belongings->lookAhead, handedIn);
    auto frame = std::make_unique<ECSClientUpdateSystems>(services.engine.time, *contexts, handedIn);
    return {CreateClientLoop(belongings, std::move(contexts), std::move(fixed), std::move(frame), handedIn),
            *belongings};
}

}  // namespace Gameplay
