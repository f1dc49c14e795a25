#include "match/building/MatchManager.h"

#include "core/logging/Enrichers.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/rules/loop/GameLoopController.h"
#include "gameplay/rules/loop/ServerGameLoopController.h"
#include "gameplay/simulation/players/PlayerAttributes.h"
#include "gameplay/sync/server/ECSServerReplayInputSystem.h"
#include "gameplay/worlds/ClientRoots.h"
#include "gameplay/worlds/ServerRoots.h"
#include "match/building/GameStateEntities.h"
#include "match/building/PlayerEntities.h"

namespace Gameplay {

namespace {

template <class MatchData>
LogEnricher MatchInfo(const MatchData& match, const char* app) {
    return std::make_shared<Marrowvale::MatchInfoEnricher>(
        match.MatchId, std::vector<std::string>{match.P1->PlayerId, match.P2->PlayerId}, app);
}

// The last consumable of the deck counts.
void AddConsumable(GameEntity& entity, const PlayerServerProfile& player, const Metagame::ItemConfigCollection& items) {
    for (const Metagame::ServerItem& item : player->EquippedItems) {
        if (items.GetItemConfig(item.Id).IsConsumable()) {
            entity.ReplaceECSConsumable(item.Id, player->ConsumablePackId);
        }
    }
}

}  // namespace

Server::GameMatch MatchManager::CreateServerMatch(const GameRemoteConfig& remoteConfig, Metagame::ServerMatchData match,
                                                  BotProfiles bots, Server::IMatchServer& session,
                                                  const AddSystems& addSystems) const {
    return BuildServerMatch(remoteConfig, std::move(match), {.isReplay = false, .bots = std::move(bots)}, session, addSystems);
}

Server::GameMatch MatchManager::CreateReplayServerMatch(const GameRemoteConfig& remoteConfig,
                                                        Metagame::ServerMatchData match,
                                                        std::vector<ReplayInput> inputs,
                                                        Server::IMatchServer& session) const {
    Server::GameMatch replay = BuildServerMatch(remoteConfig, std::move(match), {.isReplay = true, .bots = {}}, session, {});
    Contexts& contexts = replay.Contexts();
    replay.GameLoop()->FixedSystems().Add<ECSServerReplayInputSystem>(std::move(inputs), contexts.game(),
                                                                      contexts.input());
    return replay;
}

Server::GameMatch MatchManager::BuildServerMatch(const GameRemoteConfig& remoteConfig, Metagame::ServerMatchData match,
                                                 ServerSetup setup, Server::IMatchServer& session,
                                                 const AddSystems& addSystems) const {
    const auto belongings = std::make_shared<MatchBelongings>(services, remoteConfig);
    MatchAssets& assets = *belongings->assets;
    auto contexts = std::make_unique<ECSTennisContexts>(match.TimeScale, match.Seed);
    GameContext& game = contexts->game();

    GameEntity* globalClock = game.CreateEntity();
    globalClock->AddECSClock(0);
    globalClock->setECSGlobalClock(true);
    game.CreateEntity()->AddECSRuntimeConfig(const_cast<IRuntimeConfigurationUtil*>(&services.configuration));

    belongings->rules = CreateOnlineRules(match, assets.SinglesCourtProperties);
    belongings->botRules = CreateBotRules(assets.SinglesCourtProperties, assets.BotCourtProperties);
    GameStateEntity* state = CreateGameStateEntity(match.TourId, *belongings, *contexts);
    state->AddECSBotRules(belongings->botRules.get());
    state->setECSStartGame(true);
    state->setECSReplay(setup.isReplay);
    SetGameplayProfileInitialPositions(match, *belongings->rules);
    contexts->timeout().CreateEntity()->AddECSTimeoutsHealth(0, 0, 0, 0);
    CreateLookAhead(*belongings, match.Seed);

    CreateBall(*contexts, assets.Config);
    std::map<std::string, GameEntity*> players;
    for (const PlayerServerProfile* player : {&match.P1, &match.P2}) {
        GameEntity* entity = CreateBasePlayer(*player, *belongings, *contexts, match.Seed);
        entity->AddECSLastBallSynchronization(0);
        entity->AddECSReceivedInputServerTimestamp(0);
        AddConsumable(*entity, *player, services.items);
        CreateMatchStatsEntity(player->Id, contexts->gameState());
        players[(*player)->PlayerId] = entity;
    }
    belongings->bots = std::move(setup.bots);
    for (const auto& bot : belongings->bots) AddBot(*players.at(bot->BotId), *bot, game);

    RowSystems handedIn;
    if (addSystems) addSystems(*belongings, *contexts, handedIn);
    auto systems = std::make_unique<ECSServerFixedUpdateSystems>(
        ServerWorld{assets.Config, session, *contexts, belongings->lookAhead, {}, match.MatchId, match.Region,
                    match.TourId},
        handedIn);

    Platform::SceneObject& object = services.engine.scenes.Create("ServerGameLoop");
    auto& loop = object.Add<ServerGameLoopController>();
    loop.belongings = belongings;
    loop.logEnrichers = {MatchInfo(match, "GameServer")};
    loop.ConstructLoop(std::move(contexts), std::move(systems));
    return Server::GameMatch(loop, *belongings);
}

MatchManager::ClientMatch MatchManager::CreateClientMatch(const GameRemoteConfig& remoteConfig, Metagame::MatchData match,
                                                          IMatchStateClient& client, const std::string& localPlayerId,
                                                          Utils::IReceivePositionWaitTimerUtil& waitTimer,
                                                          const AddSystems& addSystems) const {
    const auto belongings = std::make_shared<MatchBelongings>(services, remoteConfig);
    MatchAssets& assets = *belongings->assets;
    const float slowdown = services.configuration.CustomSlowdownFactor;
    auto contexts = std::make_unique<ECSTennisContexts>(slowdown > 0.0f ? 1.0f / slowdown : match.TimeScale, match.Seed);
    contexts->game().CreateEntity()->AddECSRuntimeConfig(
        const_cast<IRuntimeConfigurationUtil*>(&services.configuration));

    belongings->rules = CreateOnlineRules(match, assets.SinglesCourtProperties);
    SetGameplayProfileInitialPositions(match, *belongings->rules);
    GameEntity* local =
        CreateLocalPlayer(match.GetPlayerGameplayProfile(localPlayerId), *belongings, *contexts, match.Seed);
    GameEntity* remote =
        CreateRemotePlayer(match.GetOpponentGameplayProfile(localPlayerId), *belongings, *contexts, match.Seed);
    CreateGameStateEntity(match.TourId, *belongings, *contexts);
    contexts->gameState().CreateEntity()->setECSLocalGameState(true);
    GameEntity* ball = CreateBall(*contexts, assets.Config);
    contexts->game().CreateEntity()->AddECSRallyStrokeCounter(0);
    CreateLookAhead(*belongings, match.Seed);

    RowSystems handedIn;
    if (addSystems) addSystems(*belongings, *contexts, handedIn);
    const ClientWorld world{client, assets.Config, *contexts, belongings->lookAhead, waitTimer};
    auto fixed = std::make_unique<ECSClientFixedUpdateSystems>(world, handedIn);
    auto frame = std::make_unique<ECSClientUpdateSystems>(services.engine.time, *contexts, handedIn);
    auto late = std::make_unique<ECSClientLateUpdateSystems>(handedIn);
    auto postCamera = std::make_unique<ECSClientLateUpdatePostCameraSystems>(handedIn);

    auto& loop = services.engine.scenes.Create("GameLoop").Add<GameLoopController>();
    auto& postCameraLoop = services.engine.scenes.Create("GameLoopPostCamera").Add<GameLoopPostCameraController>();
    loop.belongings = belongings;
    loop.logEnrichers = {MatchInfo(match, "Client")};
    loop.ConstructLoop(std::move(contexts), std::move(fixed), std::move(frame), std::move(late));
    postCameraLoop.ConstructLoop(std::move(postCamera));
    loop.GameLoopPostCamera = &postCameraLoop;
    return {Server::GameMatch(loop, *belongings), local, remote, ball};
}

}  // namespace Gameplay
