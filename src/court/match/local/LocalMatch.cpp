/*
 * Runs a whole tutorial match in one process: a match server with its own world and bot, and a
 * client with a second world for the player. The constructor sets up the server side. Build then
 * connects the client, and the server's prepare message triggers the creation of the client's
 * world. The match begins when Start forces the session to start, which Play does right after the
 * world is built.
 */
#include "court/match/local/LocalMatch.h"

#include <stdexcept>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/movement.h"
#include "net/client/GameplayClientThrottle.h"
#include "server/bots/ECSBotPreInputSystems.h"

namespace Gameplay {

// Members are initialized in the order of their declaration, which matters here: router uses
// services, settings, remoteConfig and match, and client is created by router.
LocalMatch::LocalMatch(const MatchServices& services, const OnboardLocalServerMatchConfiguration& config,
                       const GameRemoteConfig& remoteConfig, Metagame::ServerMatchData given, Metagame::BotProfile bot,
                       std::string localPlayerId)
    : services(services),
      config(config),
      remoteConfig(remoteConfig),
      match(std::move(given)),
      localPlayerId(std::move(localPlayerId)),
      botRandom(services.engine.random),
      router(this->services, settings, this->remoteConfig, match),
      client(ThrottleIfEnabled(this->services.engine, this->services.configuration, router.CreateClient())) {
    // Must come before bot is moved into the profile list below.
    router.AddBot(bot);
    const auto addBots = [this](MatchBelongings& belongings, Contexts& contexts, RowSystems& rows) {
        AddBotSystems({contexts, belongings.assets->Config, belongings.remoteConfig, botRandom}, rows);
    };
    Server::MatchServer& session = router.Session();
    session.World = MatchManager(services).CreateOnboardLocalServerMatch(
        this->remoteConfig, this->localPlayerId, this->config, match,
        {std::make_shared<Metagame::BotProfile>(std::move(bot))}, session, addBots);
}

LocalMatch::~LocalMatch() {
    // The client's world was built with references to client and waitTimer, so destroy its game
    // loop while both still exist. There is no loop if the world was never built.
    if (world.GameLoop()) world.GameLoop()->Object().DestroyNow();
    client->Dispose();
}

// onBuilt may be empty here, but Build calls its own callback without a check.
void LocalMatch::Play(PresentationParts parts, std::function<void()> onBuilt) {
    Build(std::move(parts), [this, onBuilt = std::move(onBuilt)] {
        if (onBuilt) onBuilt();
        Start();
    });
}

void LocalMatch::Build(PresentationParts parts, std::function<void()> onBuilt) {
    // The match server makes tutorial matches easier for the player. Make the same changes in the client's world,
    // because its predictions would otherwise be wrong. The HUD needs some of these changes, too.
    parts.insert(parts.begin(), [this](MatchPresentation& presentation) {
        GameStateContext& gameState = presentation.contexts.gameState();
        GameStateEntity* state = gameState.GetGroup(GameStateMatcher::ECSGameState).SingleEntity();
        // Exactly one of the two flags is true, so systems can match on either kind of match.
        state->setECSOnboardShortMatch(config.IsShortMatch);
        state->setECSOnboardFullMatch(!config.IsShortMatch);
        presentation.contexts.game().CreateEntity()->setECSScoreErrorTutorial(true);
        GameEntity& learner = presentation.local.entity;
        if (config.PlayerOverrideBallScore) {
            learner.AddECSBallScoreOverride(learner.eCSPlayer().Id, *config.PlayerOverrideBallScore);
        }
        // The player and the ball get the same tolerance. With a value of 0, neither gets the
        // component.
        if (config.ExtraFreezeTime > 0.0f) {
            learner.AddECSDelayStrokeTolerance(config.ExtraFreezeTime);
            presentation.ball.AddECSDelayStrokeTolerance(config.ExtraFreezeTime);
        }
    });
    // Goes last, so that it also covers players and timers created by the caller's parts.
    parts.push_back([this](MatchPresentation& presentation) {
        GameContext& game = presentation.contexts.game();
        if (!config.ShowStrokeTypeIndicators) {
            for (GameEntity* player : game.GetGroup(GameMatcher::ECSPlayer)) player->setECSStrokeTypeIndicator(false);
        }
        if (!config.ShowCountdownTimer) {
            for (GameEntity* timer : game.GetGroup(GameMatcher::ECSCountdownTimer)) timer->Destroy();
        }
    });
    const auto prepare = [this, parts = std::move(parts),
                          onBuilt = std::move(onBuilt)](const Server::PrepareMatchMessage&) {
        world = MatchManager(services).CreateClientMatch(remoteConfig, match.MatchData(), *client, localPlayerId,
                                                         waitTimer, parts);
        // Register this before calling onBuilt, because onBuilt may call Start, and the start
        // message would otherwise find no handler.
        client->OnMatchStarted([this](const Server::StartMatchMessage&) { world.Start(); });
        onBuilt();
    };
    client->Connect(localPlayerId, {}, prepare, [](const Server::GameplayErrorMessage& error) {
        throw std::runtime_error("Local match didn't connect to local server. " + error.Message);
    });
}

}  // namespace Gameplay
