#include "ecs/generated/components/core.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/inputs/ECSPlayerInputSystems.h"
#include "gameplay/simulation/receive/NullReceivePositionWaitTimerUtil.h"
#include "gameplay/worlds/ClientRoots.h"
#include "match/building/ClientLoop.h"
#include "match/building/GameStateEntities.h"
#include "match/building/MatchInfo.h"
#include "match/building/MatchManager.h"
#include "match/building/PlayerEntities.h"

namespace Gameplay {

namespace {

// Creates the player from whose side a replay is watched.
GameEntity* CreateWatchedPlayer(const PlayerProfile& player, MatchBelongings& belongings, Contexts& contexts,
                                int32_t seed) {
    GameEntity* entity = CreateRemotePlayer(player, belongings, contexts, seed);
    entity->setECSCameraPlayer(true);
    entity->setECSCameraAnchor(true);
    return entity;
}

}  // namespace

Server::GameMatch MatchManager::CreateClientMatch(const GameRemoteConfig& remoteConfig, Metagame::MatchData match,
                                                  IMatchStateClient& client, const std::string& localPlayerId,
                                                  Utils::IReceivePositionWaitTimerUtil& waitTimer,
                                                  const PresentationParts& parts) const {
    return BuildClientMatch(remoteConfig, std::move(match), {.localPlayerId = localPlayerId}, client, waitTimer, parts);
}

Server::GameMatch MatchManager::CreateReplayClientMatch(const GameRemoteConfig& remoteConfig, Metagame::MatchData match,
                                                        IMatchStateClient& client, const std::string& watchedPlayerId,
                                                        const PresentationParts& parts) const {
    static Utils::NullReceivePositionWaitTimerUtil nobodyWaits;
    const ClientSetup setup{.localPlayerId = watchedPlayerId, .isReplay = true};
    return BuildClientMatch(remoteConfig, std::move(match), setup, client, nobodyWaits, parts);
}

Server::GameMatch MatchManager::BuildClientMatch(const GameRemoteConfig& remoteConfig, Metagame::MatchData given,
                                                 const ClientSetup& setup, IMatchStateClient& client,
                                                 Utils::IReceivePositionWaitTimerUtil& waitTimer,
                                                 const PresentationParts& parts) const {
    const auto belongings = std::make_shared<MatchBelongings>(services, remoteConfig);
    auto& match = belongings->Create<Metagame::MatchData>(std::move(given));
    MatchAssets& assets = *belongings->assets;
    const float slowdown = services.configuration.CustomSlowdownFactor;
    auto contexts =
        std::make_unique<ECSTennisContexts>(slowdown > 0.0f ? 1.0f / slowdown : match.TimeScale, match.Seed);
    contexts->game().CreateEntity()->AddECSRuntimeConfig(&services.configuration);

    belongings->rules = CreateOnlineRules(match, assets.SinglesCourtProperties);
    SetGameplayProfileInitialPositions(match, *belongings->rules);
    const PlayerProfile& me = match.GetPlayerGameplayProfile(setup.localPlayerId);
    const PlayerProfile& opponent = match.GetOpponentGameplayProfile(setup.localPlayerId);
    GameEntity* local =
        (setup.isReplay ? CreateWatchedPlayer : CreateLocalPlayer)(me, *belongings, *contexts, match.Seed);
    GameEntity* remote = CreateRemotePlayer(opponent, *belongings, *contexts, match.Seed);
    CreateGameStateEntity(match.TourId, *belongings, *contexts)->setECSReplay(setup.isReplay);
    contexts->gameState().CreateEntity()->setECSLocalGameState(true);
    GameEntity* ball = CreateBall(*contexts, assets.Config);
    contexts->game().CreateEntity()->AddECSRallyStrokeCounter(0);
    CreateLookAhead(*belongings);

    RowSystems handedIn;
    const PlayerControls* controls = setup.isReplay ? nullptr : AddControls(*belongings, *contexts, handedIn);
    MatchPresentation presentation{.belongings = *belongings,
                                   .contexts = *contexts,
                                   .rows = handedIn,
                                   .match = match,
                                   .local = {me, *local},
                                   .opponent = MatchPresentation::Player{opponent, *remote},
                                   .ball = *ball,
                                   .gestures = controls ? &controls->gestures : nullptr,
                                   .hosting = controls ? &controls->hosting : nullptr,
                                   .waitTimer = waitTimer};
    for (const PresentationPart& part : parts) part(presentation);

    const ClientWorld world{client, assets.Config, *contexts, *belongings->lookAhead, waitTimer};
    auto fixed = std::make_unique<ECSClientFixedUpdateSystems>(world, handedIn);
    auto frame = std::make_unique<ECSClientUpdateSystems>(services.engine.time, *contexts, handedIn);
    GameLoopController& loop =
        CreateClientLoop(belongings, std::move(contexts), std::move(fixed), std::move(frame), handedIn);
    loop.logEnrichers = {MatchInfo(match, "Client")};
    return Server::GameMatch(loop, *belongings);
}

}  // namespace Gameplay
