#include "match/building/MatchManager.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/rules/loop/ServerGameLoopController.h"
#include "gameplay/simulation/players/PlayerAttributes.h"
#include "gameplay/sync/server/ECSServerReplayInputSystem.h"
#include "gameplay/worlds/ServerRoots.h"
#include "match/building/GameStateEntities.h"
#include "match/building/MatchInfo.h"
#include "match/building/PlayerEntities.h"

namespace Gameplay {

namespace {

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
        ServerWorld{assets.Config, session, *contexts, belongings->lookAhead, services.engine.time, {}, match.MatchId,
                    match.Region, match.TourId},
        handedIn);
    handedIn.ExpectAllTaken();

    auto& loop = services.engine.scenes.Create("ServerGameLoop").Add<ServerGameLoopController>();
    loop.belongings = belongings;
    loop.logEnrichers = {MatchInfo(match, "GameServer")};
    loop.ConstructLoop(std::move(contexts), std::move(systems));
    return Server::GameMatch(loop, *belongings);
}

}  // namespace Gameplay
