/*
 * Tells the crowd's sounds how many strokes the rally has. Three systems decide when: while a
 * rally start or a serve retry is present, when an intermission begins, and by chance when a
 * stroke hits the ball in a long rally. Each owns a RallyCrowd, which pairs the audiences with the
 * stroke counters and sends the count along with the request. These systems only read the counters
 * and never change them.
 */
#include "court/sound/requests/StrokeCounterSoundRequestSystems.h"

#include "court/presentation/crowd/AudienceManager.h"
#include "court/sound/requests/SoundRequestSystems.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/rules.h"

namespace Gameplay {

using Audio::AudioEventType;

RallyCrowd::RallyCrowd(GameContext& game)
    : game(game),
      audiences(game.GetGroup(GameMatcher::ECSAudience)),
      counters(game.GetGroup(GameMatcher::ECSRallyStrokeCounter)) {}

// Calls back once for each pair of audience and counter, so two audiences and one counter give two
// calls. Without a counter, nothing is called. The body is visible only in this source file, so
// code elsewhere can't instantiate the template.
template <class Callback>
void RallyCrowd::ForEach(Callback callback) const {
    for (const GameEntity* audience : audiences) {
        for (const GameEntity* counter : counters) callback(*audience, counter->eCSRallyStrokeCounter().Count);
    }
}

void RallyCrowd::Request(AudioEventType type, const GameEntity& audience, int32_t strokes) const {
    RequestSound(game, type, &audience.eCSAudience().Visual->Object()).AddECSSingleIntParameter(strokes);
}

ECSStrokeCounterOneShotResetSoundRequestSystem::ECSStrokeCounterOneShotResetSoundRequestSystem(
    GameContext& game, GameStateContext& gameState)
    : crowd(game),
      serveStarts(Needs(gameState.GetGroup(
          GameStateMatcher::AnyOf(GameStateMatcher::ECSStartRally, GameStateMatcher::ECSRetryServe)))) {}

void ECSStrokeCounterOneShotResetSoundRequestSystem::Execute() {
    // This polls the group, so the requests are repeated each time the system executes while such
    // an entity exists.
    for (size_t i = 0; i < serveStarts.Count(); ++i) {
        crowd.ForEach([this](const GameEntity& audience, int32_t strokes) {
            crowd.Request(AudioEventType::StrokeCounterOneShotRTCP, audience, strokes);
        });
    }
}

ECSStrokeCounterResetSoundRequestSystem::ECSStrokeCounterResetSoundRequestSystem(GameContext& game,
                                                                                 GameStateContext& gameState)
    : ReactiveSystem(gameState.GetGroup(GameStateMatcher::ECSIntermission)), crowd(game) {}

// Lets the system act when the intermission flag is set, but not when it has been removed.
bool ECSStrokeCounterResetSoundRequestSystem::Filter(GameStateEntity* entity) { return entity->isECSIntermission(); }

void ECSStrokeCounterResetSoundRequestSystem::Execute(const Entities& entities) {
    for (size_t i = 0; i < entities.size(); ++i) {
        crowd.ForEach([this](const GameEntity& audience, int32_t strokes) {
            crowd.Request(AudioEventType::StrokeCounterRTCP, audience, strokes);
        });
    }
}

ECSStrokeCounterStrokeSoundRequestSystem::ECSStrokeCounterStrokeSoundRequestSystem(GameContext& game,
                                                                                   std::mt19937& random)
    : crowd(game), collisions(Needs(game.GetGroup(GameMatcher::ECSStrokeCollision))), random(random) {}

void ECSStrokeCounterStrokeSoundRequestSystem::Execute() {
    constexpr int32_t minRallyCount = 6;
    constexpr float rallyCheerChance = 0.5f;
    for (size_t i = 0; i < collisions.Count(); ++i) {
        crowd.ForEach([this](const GameEntity& audience, int32_t strokes) {
            // The length is tested first, so short rallies take no number from the shared
            // generator. Each pair of audience and counter draws its own number from 0 up to 1.
            // With 5 strokes nothing is drawn; with 6, a draw of 0.3 makes both requests and 0.7
            // makes none.
            if (strokes < minRallyCount || std::uniform_real_distribution<float>()(random) > rallyCheerChance) return;
            crowd.Request(AudioEventType::StrokeCounterRTCP, audience, strokes);
            crowd.Request(AudioEventType::StrokeCounterOneShotRTCP, audience, strokes);
        });
    }
}

ECSStrokeCounterSoundSystems::ECSStrokeCounterSoundSystems(Contexts& contexts, std::mt19937& random)
    : Feature("Stroke Counter Sound Systems") {
    Add<ECSStrokeCounterOneShotResetSoundRequestSystem>(contexts.game(), contexts.gameState());
    Add<ECSStrokeCounterResetSoundRequestSystem>(contexts.game(), contexts.gameState());
    Add<ECSStrokeCounterStrokeSoundRequestSystem>(contexts.game(), random);
}

}  // namespace Gameplay
