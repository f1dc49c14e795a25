#include "app/scenes/ScriptedManager.h"
#include "platform/data/Fields.h"

#include "core/device/Preferences.h"
#include "core/logging/Logger.h"
#include "court/hud/MatchHud.h"
#include "court/hud/UIGameplayViewController.h"
#include "court/match/debugging/StateOverriderController.h"
#include "match/data/LocalGameplayMatchManager.h"
#include "match/data/MatchmakingResponse.h"
#include "match/replay/ReplayMatchData.h"
#include "net/messages/SessionMessages.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/DataAsset.h"
#include "platform/data/JsonRecord.h"

namespace Marrowvale {

namespace {

constexpr const char* PublicId = "development-player";

// The settings from the file assets/scenes/ScriptedScene.json. Each card is given by its id.
struct ScriptedSceneSettings {
    std::string tourId;
    std::string character, racket, grip, strings, shoes, wristband;

    FIELDS(tourId, character, racket, grip, strings, shoes, wristband)
};

Metagame::ServerMatchData CreateMatchData(const ScriptedSceneSettings& settings,
                                          const Metagame::ConfigCollection& configs) {
    constexpr int32_t Seed = 1;
    auto response = Metagame::MatchmakingResponse::Sample(configs.ItemsConfig, PublicId);
    response.tourId = settings.tourId;
    std::vector<Metagame::ServerItem>& deck = response.teamA[0].items;
    deck.clear();
    for (const std::string& id :
         {settings.character, settings.racket, settings.grip, settings.strings, settings.wristband, settings.shoes}) {
        deck.push_back({id, 0});
    }
    const Metagame::MatchmakingData matchmaking =
        Metagame::LocalGameplayMatchManager(configs.ItemsConfig, configs.BotsConfig)
            .CreateMatchmakingData(settings.tourId, Platform::Json::ToJson(response).as_object());
    const Metagame::GameIdsByPlayer ids{{matchmaking.P1->PlayerId, 1}, {matchmaking.P2->PlayerId, 2}};
    // Nobody plays in this match, so create its data in the same way as for a replay.
    const auto record = Metagame::CreateBasicMatchData(Metagame::CreateMatchData(matchmaking, ids, Seed, 0));
    return Metagame::CreateServerMatchData(Metagame::CreateMatchmakingData(record, configs.ItemsConfig), ids, Seed, 0,
                                           "");
}

}  // namespace

const Server::GameMatch& ScriptedManager::World() const {
    static const Server::GameMatch none;
    return match ? match->World() : none;
}

void ScriptedManager::Begin() {
    auto settings =
        Platform::LoadDataAsset<ScriptedSceneSettings>(Platform::AssetsFolder() / "scenes/ScriptedScene.json");
    if (!options.tourId.empty()) settings.tourId = options.tourId;
    const auto remoteConfig = Gameplay::GameRemoteConfig::Stored(Preferences::Of(GetEngine()));
    match.emplace(Device().Match(), remoteConfig, CreateMatchData(settings, Device().Configs()));
    const auto sandbox = Gameplay::MatchManager(Device().Match())
                             .CreateSandboxServerMatch(remoteConfig, match->Data(), match->Session());
    match->Session().World = sandbox.match;
    auto& overrider = Object().Add<Gameplay::StateOverriderController>();
    overrider.PlaybackState =
        Platform::LoadDataAsset<Gameplay::ScriptedStateAsset>(Platform::AssetsFolder() / "scenes/ScriptedState.json");
    overrider.Setup(sandbox);

    Device().OpenArena(Device().ArenaOf(settings.tourId), options.isPlayerB);
    const Metagame::ServerMatchData& data = match->Data();
    match->Watch(
        (options.isPlayerB ? data.P2 : data.P1)->PlayerId, WithView(Device().MatchParts()),
        [this, &overrider] {
            match->Client().OnMatchStarted(
                [this](const Server::StartMatchMessage&) { Server::GameMatch(match->World()).Start(); });
            Device().Wireframe.PresentViewController(Gameplay::ScreenOf(match->World().Contexts()));
            Device().EndLoading();
            match->Session().ForceStart();
            match->Session().SendStartGame();  // usually sent at the start of the first point, but nobody plays here
            overrider.ForceBroadcast();        // sends the script's state, which the client doesn't know yet
        },
        [](const Server::GameplayErrorMessage& error) {
            Logger::LogError("The match cannot be watched: {Error}", error.Message);
        });
}

}  // namespace Marrowvale
