/*
 * Plays a target match against a server that this object owns. Begin creates the match on the
 * server, builds the world that shows it, and then connects the two with the same match id and
 * access token. The order matters: the client needs the server's port, and `connection` is null
 * until the world has handed it over. Afterwards, HasEnded reads the progress from the entities of
 * the world.
 */
#include "app/scenes/BullseyeManager.h"

#include "core/device/Preferences.h"
#include "core/net/UniqueIdUtil.h"
#include "court/match/PresentationParts.h"
#include "court/match/bullseye/BullseyeParts.h"
#include "court/match/practice/PracticeParts.h"
#include "court/modes/bullseye/ECSBullseyeClientStateSystem.h"
#include "ecs/generated/components/bullseye.h"
#include "gameplay/simulation/bullseye/BullseyeMatchSetupController.h"
#include "match/building/MatchManager.h"
#include "metagame/caches/account/PlayerMatchProfile.h"
#include "net/client/GameplayClient.h"
#include "net/client/NetworkGameClient.h"
#include "net/messages/BullseyeMessages.h"
#include "net/messages/SessionMessages.h"

namespace Marrowvale {

void BullseyeManager::Begin() {
    const auto remoteConfig = Gameplay::GameRemoteConfig::Stored(Preferences::Of(GetEngine()));
    player.emplace(GetEngine(), Device());
    const Metagame::CacheCollection& caches = *player->Caches();
    const auto profile = Metagame::CreateProfile(caches.PlayerCache, caches.PlayerInventoryCache);
    server.emplace(Device().Match(), Device().Configs(), remoteConfig, options.seed);
    // The ids are new for each scene. The client must present the same ones below to join this
    // match.
    const Server::BullseyeCreateMatchArg match{.AccessToken = Utils::UniqueIdUtil::Generate().ToString(),
                                               .MatchId = Utils::UniqueIdUtil::Generate().ToString(),
                                               .RoomIndex = 1,
                                               .PlayerID = profile->PlayerId};
    server->CreateBullseyeMatch(match);

    Device().OpenArena("Bullseye");
    Gameplay::PresentationParts parts = Gameplay::BullseyeMatchParts();
    // This part receives the system that will hold the network client. It has to run before
    // `connection` is used below, so it must be in the list before the world is created.
    parts.push_back(
        Gameplay::Bullseye(Device().Texts(), [this](auto& connectionOfWorld) { connection = &connectionOfWorld; }));
    world = Gameplay::MatchManager(Device().Match())
                .CreateBullseyeMatch(remoteConfig, *profile, true, WithOptions(std::move(parts)));
    Device().Wireframe.PresentViewController(Gameplay::PracticeScreenOf(world.Contexts()));
    world.Start();
    // The connection takes over ownership of the client. The reference stays usable, also in the
    // callback below, as long as the connection keeps the client.
    Gameplay::IGameplayClient& client = connection->Attach(
        std::make_unique<Gameplay::GameplayClient>(GetEngine(), match.MatchId, "127.0.0.1", server->Port(),
                                                   std::make_unique<Gameplay::NetworkGameClient>(GetEngine()), false));
    // The client reports that it is ready only when the server asks it to prepare. An error is
    // just logged, and the scene stays open.
    client.Connect(
        match.AccessToken, {}, [&client](const Server::PrepareMatchMessage&) { client.SendReadyForMatch(); },
        [](const Server::GameplayErrorMessage& error) {
            Logger::LogError("The target game cannot be joined: {Error}", error.Message);
        });
    Device().EndLoading();
}

bool BullseyeManager::HasEnded() const {
    // There must be exactly one entity with the setup, so this may only be called once the world
    // has been built.
    const GameStateEntity& game =
        *world.Contexts().gameState().GetGroup(GameStateMatcher::ECSBullseyeMatchSetup).SingleEntity();
    const auto turns = static_cast<int32_t>(game.eCSBullseyeMatchSetup().Setup->Turn().size());
    // Reaching the last turn isn't enough, because the endings of the round and of the game still
    // have to pass. With five turns, a counter of 4 gives false, and 5 gives true once neither
    // ending is active.
    return game.eCSBullseyeTurn().Turn >= turns && !game.isECSBullseyeStateRoundEnding() &&
           !game.isECSBullseyeStateGameEnding();
}

void BullseyeManager::OnDestroyed() {
    // There is no game loop if the scene is destroyed before Begin has created the world.
    if (world.GameLoop()) world.GameLoop()->Object().DestroyNow();
}

}  // namespace Marrowvale
