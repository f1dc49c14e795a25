#include "core/config/Defines.h"
#include "ecs/generated/components/bullseye.h"
#include "ecs/generated/components/core.h"
#include "gameplay/simulation/ball/MachineShot.h"
#include "gameplay/worlds/PracticeRoots.h"
#include "match/building/BullseyeEntities.h"
#include "match/building/ClientLoop.h"
#include "match/building/MatchManager.h"
#include "match/building/PlayerEntities.h"
#include "match/building/PracticeEntities.h"
#include "model/cards/ItemConfigCollection.h"
#include "platform/random/UniformRandom.h"

namespace Gameplay {

namespace {

void FollowServer(GameStateEntity& match, bool isRejoin) {
    match.AddECSBullseyeBallsLeftHud(match.eCSBullseyeBallsLeft().BallsLeft);
    match.AddECSBullseyeMessage("");
    match.AddECSBullseyeStateCounter(0);
    match.setECSBullseyeStateGameIntro(!isRejoin);
    match.setECSBullseyeStateGameRejoin(isRejoin);
}

// Replaces the player's racket string with the beginner's string, because strings have no effect in Bullseye matches.
void WearPlainString(PlayerMatchmakingProfile& player, const Metagame::ItemConfigCollection& items) {
    for (Metagame::ServerItem& item : player.EquippedItems) {
        if (items.GetItemConfig(item.Id).IsString()) item = {Metagame::ItemConfigCollection::RookieStringId, 0};
    }
}

}  // namespace

Server::GameMatch MatchManager::CreateBullseyeMatch(const GameRemoteConfig& remoteConfig,
                                                    PlayerMatchmakingProfile player, bool isRejoin,
                                                    const PresentationParts& parts) const {
    Marrowvale::Defines::CheckUnloadUnusedAssets();
    const auto belongings = std::make_shared<MatchBelongings>(services, remoteConfig);
    const MatchAssets& assets = *belongings->assets;
    player.Team = Team::A;
    WearPlainString(player, services.items);
    player.AttributesWrapper = BullseyeAttributes(*belongings, player.AttributesWrapper.Physics.LeftHanded);
    auto& match = belongings->Create<Metagame::MatchData>();
    match.TourId = PracticeTour;
    // This seed determines the random errors of the player's strokes. The match server doesn't need it, because it
    // accepts the strokes as they are.
    match.Seed = Platform::UniformRandom(services.engine.random).Index(INT32_MAX);
    match.P1 = PlayerProfile(PracticePlayerId, std::make_shared<PlayerMatchmakingProfile>(std::move(player)));
    match.P1.P0_w = BullseyeStart;

    auto contexts = std::make_unique<ECSTennisContexts>(1.0f, match.Seed);
    contexts->game().CreateEntity()->AddECSRuntimeConfig(&services.configuration);
    belongings->rules = CreatePracticeRules(assets.SinglesCourtProperties);
    GameEntity* ball = CreateBall(*contexts, assets.Config);
    ball->setECSInvisible(true);  // until the machine shoots it
    CreateBullseyeTargets(assets.BullseyeSetupNormal.MaxTargetCount(), contexts->game());
    GameEntity* local = CreateLocalPlayer(match.P1, *belongings, *contexts, match.Seed);
    SetUpBullseyePlayer(*local);
    CreateBallMachineEntity(*belongings, *contexts)->AddECSBullseyeMachineBall(0);
    FollowServer(*CreateBullseyeGameState(*belongings, contexts->gameState()), isRejoin);
    CreateLookAhead(*belongings);

    RowSystems handedIn;
    PresentPractice(*belongings, *contexts, handedIn, match, *local, *ball, parts);

    auto fixed = std::make_unique<ECSBullseyeClientFixedUpdateSystems>(assets.Config, *contexts, *belongings->lookAhead,
                                                                       handedIn);
    auto frame = std::make_unique<ECSBullseyeClientUpdateSystems>(services.engine.time, *contexts, handedIn);
    return {CreateClientLoop(belongings, std::move(contexts), std::move(fixed), std::move(frame), handedIn),
            *belongings};
}

}  // namespace Gameplay
