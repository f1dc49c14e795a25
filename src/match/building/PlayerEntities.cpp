#include "match/building/PlayerEntities.h"

#include "ecs/generated/components/bot.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/players/PlayerAttributes.h"

namespace Gameplay {

namespace {

// Selects how the player's strokes randomly miss their targets, for example the distribution of the errors.
void AddAimError(GameEntity& entity, const PlayerProfile& player, const MatchServices& services) {
    const IRuntimeConfigurationUtil& configuration = services.configuration;
    entity.setECSUniformDistribution(configuration.ErrorDistribution == ErrorDistributionType::Uniform);
    entity.setECSGaussianDistribution(configuration.ErrorDistribution == ErrorDistributionType::Gaussian);
    entity.setECSHandicappedReach(configuration.HandicappedReach);
    entity.setECSPolarErrorMultiplierWithSwipeSpeed(configuration.IsErrorMultiplierWithSwipeSpeedToPlayer());
    if (configuration.Error != ErrorType::PolarDisplacement) return;

    entity.AddECSRandomPolarInputType({.ShowDebug = configuration.ShowErrorDebugger});
    // If a beginner's random error moves the ball out of the court, another random error is picked.
    const bool beginner = services.tours.GetHighestUnlockedTour(player->MaxTrophies).TourNumber < 2;
    entity.setECSRandomPolarIntersectionError(!player->IsBot() && beginner);
}

void AddArea(GameStateEntity& area, int16_t playerId, bool inbounds) {
    area.AddECSRect({});
    if (inbounds) {
        area.AddECSInboundsArea(playerId);
    } else {
        area.AddECSWalkArea(playerId);
    }
}

}  // namespace

void GiveAttributes(GameEntity& player, const Metagame::AttributesUtil& attributes, MatchBelongings& belongings,
                    int32_t seed) {
    auto curves =
        belongings.assets->CharacterCurveParameters.GetBallScoringCurves(attributes.Physics.BallScoreAttributes);
    auto& owned = *belongings.attributes.emplace_back(
        std::make_unique<Metagame::GameplayAttributes>(attributes, std::move(curves)));
    ApplyAttributes(player, owned);
    ApplyStringSkillsAttributes(player, owned, seed);
}

GameEntity* CreateBasePlayer(const PlayerProfile& player, MatchBelongings& belongings, Contexts& contexts,
                             int32_t seed) {
    GameEntity* entity = contexts.game().CreateEntity();
    entity->AddECSClock(0);
    entity->AddECSPosition(player.P0_w);
    entity->AddECSPlayer({.Id = player.Id});
    entity->AddECSTeam(player->Team);
    entity->AddECSPowerDump({.AbsoluteWhole = true});
    entity->AddECSBias({.AngleWeight = 80.0f, .InputWeight = 5.0f, .PowerWeight = 50.0f});
    entity->AddECSStrokeSeed(player.Id);

    GiveAttributes(*entity, player->AttributesWrapper, belongings, seed);

    entity->AddECSName(player->Name.empty() ? "opponent" : player->Name);
    AddArea(*contexts.gameState().CreateEntity(), player.Id, true);
    AddArea(*contexts.gameState().CreateEntity(), player.Id, false);
    AddAimError(*entity, player, belongings.services);
    entity->setECSAutomaticWalker(true);
    return entity;
}

GameEntity* CreateLocalPlayer(const PlayerProfile& player, MatchBelongings& belongings, Contexts& contexts,
                              int32_t seed) {
    const IRuntimeConfigurationUtil& configuration = belongings.services.configuration;
    GameEntity* entity = CreateBasePlayer(player, belongings, contexts, seed);
    const auto dumps = [&](PowerDumpType type) { return configuration.PowerDumpType == type; };
    entity->ReplaceECSPowerDump(dumps(PowerDumpType::AbsoluteWhole), dumps(PowerDumpType::AbsoluteCap),
                                dumps(PowerDumpType::RelativeCap), dumps(PowerDumpType::AbsoluteLinear));
    entity->AddECSInterpolation(0.2f);
    entity->setECSLocal(true);
    entity->setECSClockable(true);
    entity->setECSLocalPlayer(true);
    entity->setECSCameraPlayer(true);
    entity->setECSCameraAnchor(true);
    entity->setECSSwipeTime(true);
    if (const TimeToLandBuffCheatInfo& buff = configuration.TimeToLandBuffCheat; buff.Enabled) {
        entity->AddECSTimeToLandBuff(buff.MinTimeToLandBuffOffset, buff.MinNormalizeSpeedTimeToLandBuffered);
    }
    return entity;
}

GameEntity* CreateRemotePlayer(const PlayerProfile& player, MatchBelongings& belongings, Contexts& contexts,
                               int32_t seed) {
    GameEntity* entity = CreateBasePlayer(player, belongings, contexts, seed);
    entity->AddECSInterpolation(0.2f);
    entity->setECSCameraOpponent(true);
    entity->setECSRemote(true);
    return entity;
}

BotEntities AddBot(GameEntity& player, Metagame::BotProfile& bot, GameContext& game) {
    const int32_t id = player.eCSPlayer().Id;
    player.AddECSBot(id);
    const auto owned = [&] {
        GameEntity* entity = game.CreateEntity();
        entity->AddECSOwner(id);
        return entity;
    };
    const BotEntities entities{owned(), owned(), owned(), owned()};
    entities.serveReceiveMove->AddECSBotServeReceiveMove(&bot.ReceiveServeConfig);
    entities.movement->AddECSBotMovement(&bot.MovementConfig);
    entities.stroke->AddECSBotStroke(id, &bot.StrokeConfig);
    entities.emoji->AddECSBotEmoji(&bot.EmojiConfig);
    return entities;
}

GameEntity* CreateBall(Contexts& contexts, const GameConfig& config) {
    GameEntity* ball = contexts.game().CreateEntity();
    ball->AddECSBall({.RadiusInFlight = config.Parameters.BallRadius()});
    ball->AddECSBallScore({});
    ball->AddECSClock(0);
    return ball;
}

}  // namespace Gameplay
