#include "court/sound/output/ECSSoundOutputSystem.h"

#include <algorithm>

#include "court/presentation/characters/CharacterVisual.h"
#include "court/presentation/crowd/AudienceManager.h"
#include "court/sound/match/DialogueEventPlayer.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "flight/FixedStep.h"

namespace Gameplay {

using namespace Audio;

namespace {

constexpr float crowdRallyCheerTimeConst = 1.5f;  // in seconds
constexpr float crowdReactionTimeConst = 10.0f;

// Returns the crowd's excitement about a rally with this number of strokes, from 0.3 to 1.
float CrowdValue(int32_t strokes) {
    constexpr float crowdRallyCheerGranularity = 0.1f;
    constexpr float crowdRallyMinValue = 0.3f;
    return std::max(static_cast<float>(std::min(strokes, 10)) * crowdRallyCheerGranularity, crowdRallyMinValue);
}

}  // namespace

ECSSoundOutputSystem::ECSSoundOutputSystem(Contexts& contexts, const GameplayAudioCollection::Player& gameplay,
                                           const GameplayVOAudioCollection::Player& voices,
                                           const ArenaAmbienceAudioCollection::Player& ambience,
                                           const AudienceDialogueEventCollection& crowd,
                                           const SoundStateObjectsCollection& sounds)
    : timeout(contexts.timeout()),
      gameplay(gameplay),
      voices(voices),
      ambience(ambience),
      crowd(crowd),
      sounds(sounds),
      states(contexts.game(), contexts.gameState()),
      requests(Needs(contexts.game().GetGroup(GameMatcher::ECSSoundRequest))),
      strokingCharacters(contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSCharacterVisual, GameMatcher::ECSStroking, GameMatcher::ECSClock))),
      audiences(contexts.game().GetGroup(GameMatcher::ECSAudience)) {}

void ECSSoundOutputSystem::Execute() {
    for (const GameEntity* request : requests) Output(*request);
}

void ECSSoundOutputSystem::Output(const GameEntity& entity) {
    const ECSSoundRequestComponent& request = entity.eCSSoundRequest();
    Platform::SceneObject* owner = request.Owner.Get();
    const auto value = [&entity] { return entity.eCSSingleIntParameter().Value; };
    switch (request.Type) {
        case AudioEventType::Stroke: return PlayStroke(entity, owner);
        case AudioEventType::StrokeCollision:
            return gameplay.PlayStrokeCollision(owner, static_cast<StrokeType>(value()));
        case AudioEventType::BallHit: {
            const auto surface = static_cast<CollisionSurfaceType>(entity.eCSFloatIntParameter().Value2);
            const bool isNet = surface == CollisionSurfaceType::NetStripe || surface == CollisionSurfaceType::Net;
            if (isNet) TriggerDialogEvent(GameState::Playing);
            return;
        }
        case AudioEventType::DialogEvent: return TriggerDialogEvent(static_cast<GameState>(value()));
        case AudioEventType::StrokeCounterRTCP:
            ambience.SetCrowdIntensityRTCP(owner, CrowdValue(value()));
            return StartCrowdTimer(request, crowdRallyCheerTimeConst);
        case AudioEventType::StrokeCounterOneShotRTCP:
            ambience.SetCrowdOneShotIntensityRTCP(owner, CrowdValue(value()));
            return StartCrowdTimer(request, crowdRallyCheerTimeConst);
        case AudioEventType::PlayerVO: {
            const auto& [effort, type] = entity.eCSIntIntParameter();
            return voices.PlayPlayerVO(owner, static_cast<PlayerEffortLevel>(effort), static_cast<PlayerVOType>(type));
        }
        case AudioEventType::UmpireScoreOneShotVO:
            return voices.PlayUmpireScoreOneShot(owner, static_cast<UmpireScoreOneShot>(value()));
        case AudioEventType::UmpireScoreVO: {
            const auto& [own, other] = entity.eCSIntIntParameter();
            return voices.PlayUmpireScoreSequence(owner, own, other);
        }
        case AudioEventType::CrowdReaction: return ReactToMatch(request, static_cast<GameState>(value()));
        case AudioEventType::BullsEyeScore:
            return gameplay.PlayBullseyeScore(owner, static_cast<HitTargetType>(value()));
        case AudioEventType::BallMachineLaunch: return gameplay.PlayBallMachineLaunch(owner);
        case AudioEventType::PracticeTargetHit: return gameplay.PlayBullseyeScore(owner, HitTargetType::TargetPractice);
        case AudioEventType::Footstep:
        case AudioEventType::NetHit:
        case AudioEventType::NetStripeHit: break;
    }
}

void ECSSoundOutputSystem::PlayStroke(const GameEntity& request, Platform::SceneObject* owner) const {
    const auto& [type, isReal] = request.eCSIntBoolParameter();
    const auto stroke = static_cast<StrokeType>(type);
    if (isReal) return gameplay.PlayStrokeCollision(owner, stroke);
    StringSfxType string = StringSfxType::Common;
    for (const GameEntity* character : strokingCharacters) {
        const CharacterVisual& visual = *character->eCSCharacterVisual().Visual;
        if (&visual.Object() == owner) string = visual.GetStringSfxType();
    }
    gameplay.PlayStroke(owner, stroke, string);
}

void ECSSoundOutputSystem::TriggerDialogEvent(GameState state) const {
    const GameplayVOAudioCollection::StateInfo info = states.At(state);
    voices.PlayGameState(info, sounds);
    const std::vector<AudioEvent> path = ArgumentPath(info);
    for (const GameEntity* audience : audiences) {
        DialogueEventPlayer(voices).PlayGameState(&audience->eCSAudience().Visual->Object(), state, crowd.GetEventIds(),
                                                  path);
    }
}

std::vector<AudioEvent> ECSSoundOutputSystem::ArgumentPath(const GameplayVOAudioCollection::StateInfo& state) const {
    const auto of = [this](auto value) { return sounds.GetSoundEventFromType(value); };
    return {of(state.GameState),    of(state.RallyState),      of(state.NetState),           of(state.ScoreboardState),
            of(state.ServiceState), of(state.TrajectoryState), of(state.WinState),           of(state.StrokerState),
            of(state.ArenaState),   of(state.DeuceState),      of(state.PreviousRallyState), of(GenderState::Male)};
}

void ECSSoundOutputSystem::ReactToMatch(const ECSSoundRequestComponent& request, GameState state) {
    const bool isWon = state == GameState::Point || state == GameState::EndMatch;
    ambience.SetMatchProgressionRTCP(request.Owner.Get(), isWon ? states.GetMatchProgression() : 0.0f);
    if (state == GameState::EndMatch) StartCrowdTimer(request, crowdReactionTimeConst);
}

void ECSSoundOutputSystem::StartCrowdTimer(const ECSSoundRequestComponent& request, float seconds) {
    TimeoutEntity& timer = *timeout.CreateEntity();
    timer.AddECSFixedTimer(Platform::Mathf::FloorToInt(seconds / FixedStep::Seconds()));
    timer.AddECSCrowdSoundsTimer(request.Owner, request.Type);
    timer.setECSDestroyWhenExpired(true);
}

ECSCrowdSoundsTimeoutSystem::ECSCrowdSoundsTimeoutSystem(TimeoutContext& timeout,
                                                         const ArenaAmbienceAudioCollection::Player& ambience)
    : ambience(ambience),
      expired(Needs(
          timeout.GetGroup(TimeoutMatcher::AllOf(TimeoutMatcher::ECSCrowdSoundsTimer, TimeoutMatcher::ECSExpired)))) {}

void ECSCrowdSoundsTimeoutSystem::Execute() {
    for (const TimeoutEntity* timer : expired) {
        const auto& [owner, soundEvent] = timer->eCSCrowdSoundsTimer();
        if (soundEvent == AudioEventType::StrokeCounterRTCP) ambience.SetCrowdIntensityRTCP(owner.Get(), 0.0f);
        if (soundEvent == AudioEventType::StrokeCounterOneShotRTCP) {
            ambience.SetCrowdOneShotIntensityRTCP(owner.Get(), 0.0f);
        }
        if (soundEvent == AudioEventType::CrowdReaction) ambience.SetMatchProgressionRTCP(owner.Get(), 0.0f);
    }
}

}  // namespace Gameplay
