/*
 * Runs a swing from input to end. Execute first passes each stroke input to its owner, where Swing
 * combines the input with the planned contact and stores the timing and target in ECSStroking. It
 * then goes through all running swings and removes those whose time is over. StrokeMomentSystems
 * handles the hit in between, using the collision tick stored here.
 */
#include "gameplay/simulation/stroking/ECSStrokingStateSystem.h"

#include "core/logging/Logger.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "flight/FixedStep.h"
#include "gameplay/simulation/players/CharacterUtil.h"
#include "gameplay/simulation/strokes/StrokeMetadataUtil.h"
#include "gameplay/simulation/strokes/StrokeStrength.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

namespace {

// Only logs, so the swing goes ahead even if an animation is missing.
void ReportMissingAnimations(StrokeType type, const AnimationMetadata& animations) {
    if (!animations.FindPrepare(type)) {
        Logger::LogError("Failed fetching prepare {prepareGraphType} ({strokeType})",
                         static_cast<int32_t>(animations.PrepareState(type)), static_cast<int32_t>(type));
    }
    if (!animations.FindSwing(type)) {
        Logger::LogError("Failed fetching swing {swingGraphType} ({strokeType})",
                         static_cast<int32_t>(animations.SwingState(type)), static_cast<int32_t>(type));
    }
}

}  // namespace

ECSStrokingStateSystem::ECSStrokingStateSystem(const GameConfig& config, GameContext& game, InputContext& input)
    : config(config),
      game(game),
      strokes(input.GetGroup(InputMatcher::ECSStrokeInput)),
      strikers(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSStroking, GameMatcher::ECSClock))) {
    // Inputs start swings, but running swings must also end in ticks without any input, so either
    // group is reason enough to run.
    NeedsOneOf(strokes, strikers);
}

void ECSStrokingStateSystem::Execute() {
    for (const InputEntity* stroke : strokes) {
        for (GameEntity* player : game.GetEntitiesWithECSPlayer(stroke->eCSStrokeInput().OwnerId)) {
            // The contact supplies the stroke type and the strike point. The hit removes it, so
            // later inputs are ignored until a new contact is planned. An input before the hit
            // replaces the running swing.
            if (player->hasECSStrokeContact()) Swing(*player, *stroke);
        }
    }
    for (GameEntity* striker : strikers) {
        const ECSStrokingComponent& stroking = striker->eCSStroking();
        // A swing that starts at tick 100 and lasts 20 ticks still exists at tick 120 and ends at
        // tick 121.
        if (stroking.StartTick + stroking.TicksDuration >= striker->eCSClock().Tick) continue;
        striker->RemoveECSStroking();
        // The systems for the hit and for missed strokes skip players with this mark, so it has to
        // go before the next stroke.
        striker->setECSStroked(false);
    }
}

void ECSStrokingStateSystem::Swing(GameEntity& player, const InputEntity& stroke) const {
    const ECSStrokeInputComponent& input = stroke.eCSStrokeInput();
    const ECSStrokeContactComponent& contact = player.eCSStrokeContact();
    const Metagame::GameplayAttributes& attributes = *player.eCSGameplayAttributes().CharacterAttributes;

    const StrokeType type = StrokeTypeOf(contact.StrokeType, input.InitialVelocity, attributes, config.Parameters);
    ReportMissingAnimations(type, config.AnimationMetadata);

    // A player who runs faster also swings faster.
    const float pace = CharacterUtil::GetCharacterSpeedMultiplier(player.eCSSpeed().Value);
    // Rounds up, so that a swing isn't cut short: 20 ticks at time scale 1 and pace 1.5 become 14.
    // A time scale of 0.5 doubles the ticks.
    const auto ticks = [&](int32_t atOrdinaryPace) {
        return Platform::Mathf::CeilToInt(static_cast<float>(atOrdinaryPace) / game.eCSTimeScale().Factor / pace);
    };
    const float step = FixedStep::Seconds();
    const int32_t now = player.eCSClock().Tick;
    const int32_t duration = ticks(StrokeMetadataUtil::GetStrokeTickDuration(type, step, config.AnimationMetadata));
    // Scaled like the duration, so that the hit stays at about the same point of the animation at
    // any pace.
    const int32_t untilContact =
        ticks(StrokeMetadataUtil::GetStrokeContactTimeTickDuration(type, step, config.AnimationMetadata));
    player.ReplaceECSStroking(player.eCSPlayer().Id, now, duration, now + untilContact, type, input.InitialVelocity,
                              input.TargetPosition, contact.StrokePoint, input.SwipeNormalizedSpeed, pace);
}

}  // namespace Gameplay
