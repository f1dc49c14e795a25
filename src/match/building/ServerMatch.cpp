#include "match/building/MatchManager.h"

#include "core/config/Defines.h"
#include "ecs/generated/components/bot.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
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

// Adds the consumable from the player's deck. If the deck contains several, the last one is used.
void AddConsumable(GameEntity& entity, const PlayerServerProfile& player, const Metagame::ItemConfigCollection& items) {
    for (const Metagame::ServerItem& item : player->EquippedItems) {
        if (items.GetItemConfig(item.Id).IsConsumable()) {
            entity.ReplaceECSConsumable(item.Id, player->ConsumablePackId);
        }
    }
}

// Applies the settings that make tutorial matches easier for the player.
void HelpLearner(GameEntity& learner, GameEntity& opponent, GameEntity& ball,
                 const OnboardLocalServerMatchConfiguration& config) {
    if (config.PlayerOverrideBallScore) {
        learner.AddECSBallScoreOverride(learner.eCSPlayer().Id, *config.PlayerOverrideBallScore);
    }
    learner.setECSRetryServeIndefinetely(config.PlayerRetryServeIndefinitely);
    opponent.setECSScoreIncreaseSkip(config.BotSkipScore);
    if (config.ExtraFreezeTime > 0.0f) {
        learner.AddECSDelayStrokeTolerance(config.ExtraFreezeTime);
        ball.AddECSDelayStrokeTolerance(config.ExtraFreezeTime);
    }
}

}  // namespace

Server::GameMatch MatchManager::CreateServerMatch(const GameRemoteConfig& remoteConfig, Metagame::ServerMatchData match,
                                                  BotProfiles bots, Server::IMatchServer& session,
                                                  const AddSystems& addSystems) const {
    return BuildServerMatch(remoteConfig, std::move(match), {.bots = std::move(bots)}, session, addSystems);
}

Server::GameMatch MatchManager::CreateOnboardLocalServerMatch(const GameRemoteConfig& remoteConfig,
                                                              const std::string& localPlayerId,
                                                              const OnboardLocalServerMatchConfiguration& config,
                                                              Metagame::ServerMatchData match, BotProfiles bots,
                                                              Server::IMatchServer& session,
                                                              const AddSystems& addSystems) const {
    ServerSetup setup{.bots = std::move(bots), .onboarding = &config, .localPlayerId = localPlayerId};
    return BuildServerMatch(remoteConfig, std::move(match), std::move(setup), session, addSystems);
}

MatchManager::SandboxMatch MatchManager::CreateSandboxServerMatch(const GameRemoteConfig& remoteConfig,
                                                                  Metagame::ServerMatchData match,
                                                                  Server::IMatchServer& session) const {
    const ServerSetup setup{.isReplay = true, .startsGame = false};
    const Server::GameMatch sandbox = BuildServerMatch(remoteConfig, std::move(match), setup, session, {});
    Contexts& contexts = sandbox.Contexts();
    auto& inputs = sandbox.GameLoop()->FixedSystems().Add<ECSServerReplayInputSystem>(
        std::vector<ReplayInput>(), contexts.game(), contexts.input());
    return {sandbox, inputs};
}

Server::GameMatch MatchManager::CreateReplayServerMatch(const GameRemoteConfig& remoteConfig,
                                                        Metagame::ServerMatchData match,
                                                        std::vector<ReplayInput> inputs,
                                                        Server::IMatchServer& session) const {
    Server::GameMatch replay = BuildServerMatch(remoteConfig, std::move(match), {.isReplay = true}, session, {});
    Contexts& contexts = replay.Contexts();
    replay.GameLoop()->FixedSystems().Add<ECSServerReplayInputSystem>(std::move(inputs), contexts.game(),
                                                                      contexts.input());
    return replay;
}

Server::GameMatch MatchManager::BuildServerMatch(const GameRemoteConfig& remoteConfig, Metagame::ServerMatchData match,
                                                 ServerSetup setup, Server::IMatchServer& session,
                                                 const AddSystems& addSystems) const {
    Marrowvale::Defines::CheckUnloadUnusedAssets();
    const auto belongings = std::make_shared<MatchBelongings>(services, remoteConfig);
    MatchAssets& assets = *belongings->assets;
    auto contexts = std::make_unique<ECSTennisContexts>(match.TimeScale, match.Seed);
    const Ecs::WorldMemory::Scope inItsMemory(contexts->Memory());
    GameContext& game = contexts->game();

    GameEntity* globalClock = game.CreateEntity();
    globalClock->AddECSClock(0);
    globalClock->setECSGlobalClock(true);
    game.CreateEntity()->AddECSRuntimeConfig(&services.configuration);

    belongings->rules = CreateOnlineRules(match, assets.SinglesCourtProperties);
    belongings->botRules = CreateBotRules(assets.SinglesCourtProperties, assets.BotCourtProperties);
    GameStateEntity* state = CreateGameStateEntity(match.TourId, *belongings, *contexts);
    state->AddECSBotRules(belongings->botRules.get());
    state->setECSStartGame(setup.startsGame);
    state->setECSReplay(setup.isReplay);
    SetGameplayProfileInitialPositions(match, *belongings->rules);
    contexts->timeout().CreateEntity()->AddECSTimeoutsHealth({});
    CreateLookAhead(*belongings);

    GameEntity* ball = CreateBall(*contexts, assets.Config);
    std::map<std::string, GameEntity*> players;
    for (const PlayerServerProfile* player : {&match.P1, &match.P2}) {
        GameEntity* entity = CreateBasePlayer(*player, *belongings, *contexts, match.Seed);
        entity->AddECSLastBallSynchronization(0);
        entity->AddECSReceivedInputServerTimestamp(0);
        AddConsumable(*entity, *player, services.items);
        CreateMatchStatsEntity(player->Id, contexts->gameState());
        // Replays don't contain the inputs that advance a bot's clock after a stroke. Mark the bots with ECSBot, so
        // that ECSBotAfterStrokeSystem creates these inputs.
        if (setup.isReplay && (*player)->IsBot()) entity->AddECSBot(player->Id);
        players[(*player)->PlayerId] = entity;
    }
    belongings->bots = std::move(setup.bots);
    for (const auto& bot : belongings->bots) {
        const BotEntities played = AddBot(*players.at(bot->BotId), *bot, game);
        if (setup.onboarding) played.emoji->Destroy();
    }
    if (setup.onboarding) {
        const bool isFirst = match.P1->PlayerId == setup.localPlayerId;
        GameEntity& learner = *players.at((isFirst ? match.P1 : match.P2)->PlayerId);
        GameEntity& opponent = *players.at((isFirst ? match.P2 : match.P1)->PlayerId);
        HelpLearner(learner, opponent, *ball, *setup.onboarding);
    }

    RowSystems handedIn;
    if (addSystems) addSystems(*belongings, *contexts, handedIn);
    auto systems = std::make_unique<ECSServerFixedUpdateSystems>(ServerWorld{assets.Config,
                                                                             session,
                                                                             *contexts,
                                                                             *belongings->lookAhead,
                                                                             services.engine.time,
                                                                             {},
                                                                             match.MatchId,
                                                                             match.Region,
                                                                             match.TourId},
                                                                 handedIn);
    handedIn.ExpectAllTaken();

    auto& loop = services.engine.scenes.Create("ServerGameLoop").Add<ServerGameLoopController>();
    loop.belongings = belongings;
    loop.logEnrichers = {MatchInfo(match, "GameServer")};
    loop.ConstructLoop(std::move(contexts), std::move(systems));
    return Server::GameMatch(loop, *belongings);
}

}  // namespace Gameplay
