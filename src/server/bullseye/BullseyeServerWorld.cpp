#include "server/bullseye/BullseyeServerWorld.h"

#include "core/logging/Enrichers.h"
#include "ecs/generated/components/bullseye.h"
#include "gameplay/rules/loop/ServerGameLoopController.h"
#include "gameplay/simulation/ball/MachineShot.h"
#include "gameplay/simulation/bullseye/BullseyeGameFlowSystems.h"
#include "gameplay/worlds/PracticeRoots.h"
#include "match/building/BullseyeEntities.h"
#include "match/building/PlayerEntities.h"
#include "match/building/PracticeEntities.h"
#include "server/bullseye/BullseyeServerFlowSystems.h"
#include "server/bullseye/ECSBullseyeServerInputSystem.h"

namespace Server {

using namespace Gameplay;

namespace {

// Returns whether the deck's character is left-handed, or nothing if the deck contains no character.
std::optional<bool> IsLeftHanded(const std::vector<std::string>& deck, const Metagame::ItemConfigCollection& items) {
    for (const std::string& id : deck) {
        const Metagame::ItemConfig& item = items.GetItemConfig(id);
        if (item.IsCharacter()) return item.GetConstantPhysics().LeftHanded;
    }
    return std::nullopt;
}

PlayerProfile CreateProfile(const MatchBelongings& belongings, const std::vector<std::string>& deck) {
    PlayerMatchmakingProfile player;
    player.Name = "Name";
    player.Team = Team::A;
    player.AttributesWrapper = BullseyeAttributes(belongings, IsLeftHanded(deck, belongings.services.items));
    player.EquippedItems = belongings.assets->BullseyeSetupNormal.CharacterItem();
    PlayerProfile profile(PracticePlayerId, std::make_shared<PlayerMatchmakingProfile>(std::move(player)));
    profile.P0_w = BullseyeStart;
    return profile;
}

void AddServerSystems(Contexts& contexts, BullseyeMatchServer& session, RowSystems& rows) {
    rows.Add<ECSBullseyeServerInputSystem>(contexts);
    rows.Add<ECSBullseyeServerStateSystem>(contexts, session);
    rows.Add<ECSBullseyeServerRoundPrepareSystem>(contexts, session);
    rows.Add<ECSBullseyeServerRoundStartingSystem>(contexts);
    rows.Add<ECSBullseyeServerRoundRunningSystem>(contexts);
    rows.Add<ECSBullseyeRoundEndingSystem>(contexts.game(), contexts.gameState(),
                                           [&session](int32_t score) { session.SendGameEnd(score); });
    rows.Add<ECSBullseyeServerReadyMessageSystem>(contexts);
}

}  // namespace

GameMatch CreateBullseyeServerMatch(const MatchServices& services, const GameRemoteConfig& remoteConfig,
                                    BullseyeMatchServer& session, const std::vector<std::string>& deck) {
    constexpr int32_t Seed = 0;
    const auto belongings = std::make_shared<MatchBelongings>(services, remoteConfig);
    const MatchAssets& assets = *belongings->assets;
    auto contexts = std::make_unique<ECSTennisContexts>(1.0f, Seed);

    belongings->rules = CreatePracticeRules(assets.SinglesCourtProperties);
    CreateBall(*contexts, assets.Config);
    CreateBullseyeTargets(assets.BullseyeSetupNormal.MaxTargetCount(), contexts->game());
    SetUpBullseyePlayer(*CreateBasePlayer(CreateProfile(*belongings, deck), *belongings, *contexts, Seed));
    CreateBallMachineEntity(*belongings, *contexts)->AddECSBullseyeMachineBall(0);
    CreateBullseyeGameState(*belongings, contexts->gameState());
    CreateLookAhead(*belongings);

    RowSystems handedIn;
    AddServerSystems(*contexts, session, handedIn);
    auto fixed = std::make_unique<ECSBullseyeServerFixedUpdateSystems>(assets.Config, *contexts, *belongings->lookAhead,
                                                                       handedIn);
    auto frame = std::make_unique<ECSBullseyeServerUpdateSystems>(services.engine.time, *contexts, handedIn);
    handedIn.ExpectAllTaken();

    auto& loop = services.engine.scenes.Create("ServerGameLoop").Add<ServerGameLoopController>();
    loop.belongings = belongings;
    loop.logEnrichers = {std::make_shared<Marrowvale::MatchInfoEnricher>(
        session.MatchId, std::vector<std::string>{session.PlayerId}, "BullseyeGameServer")};
    loop.ConstructLoop(std::move(contexts), std::move(fixed), std::move(frame));
    return {loop, *belongings};
}

}  // namespace Server
