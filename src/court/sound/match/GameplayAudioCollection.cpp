#include "court/sound/match/GameplayAudioCollection.h"

#include "gameplay/simulation/strokes/StrokeTypeExtensionUtil.h"

namespace Audio {

using namespace Gameplay::StrokeTypeExtensionUtil;

GameplayAudioCollection::Player GameplayAudioCollection::GetPlayer(Platform::Engine& engine) const {
    return {engine, *this};
}

const AudioEvent& GameplayAudioCollection::Player::BallHitOn(SurfaceType surface) const {
    switch (surface) {
        case SurfaceType::Clay: return collection.ballHitCourtClay;
        case SurfaceType::Grass: return collection.ballHitCourtGrass;
        case SurfaceType::Concrete: return collection.ballHitCourtHard;
        case SurfaceType::NetStripe: return collection.ballHitCourtNetStripe;
        case SurfaceType::Net: return collection.ballHitCourtNet;
        case SurfaceType::Default: break;
    }
    return collection.ballHitCourtDefault;
}

const AudioEvent& GameplayAudioCollection::Player::FootstepsOn(SurfaceType surface) const {
    switch (surface) {
        case SurfaceType::Clay: return collection.footstepsClay;
        case SurfaceType::Grass: return collection.footstepsGrass;
        case SurfaceType::Concrete: return collection.footstepsHard;
        default: return collection.footstepsDefault;
    }
}

void GameplayAudioCollection::Player::PlayStroke(SceneObject* source, Gameplay::StrokeType stroke,
                                                 StringSfxType string) const {
    const bool isSpecial = string == StringSfxType::Fart && IsStrongOrStronger(stroke) && collection.strokeFart;
    player.PostEvent(isSpecial ? collection.strokeFart : collection.strokeDefault, source);
}

void GameplayAudioCollection::Player::PlayStrokeCollision(SceneObject* source, Gameplay::StrokeType stroke) const {
    player.PostEvent(IsStrongOrStronger(stroke) ? collection.strokeCollisionStrong
                     : IsMedium(stroke)         ? collection.strokeCollisionMedium
                     : IsWeak(stroke)           ? collection.strokeCollisionWeak
                                                : collection.strokeCollision,
                     source);
}

void GameplayAudioCollection::Player::PlayBullseyeScore(SceneObject* source, Gameplay::HitTargetType target) const {
    using Gameplay::HitTargetType;
    player.PostEvent(target == HitTargetType::TargetA   ? collection.bullsEyeTargetManyPoints
                     : target == HitTargetType::TargetB ? collection.bullsEyeTargetAveragePoints
                     : target == HitTargetType::TargetC ? collection.bullsEyeTargetFewPoints
                                                        : collection.bullsEyeScore,
                     source);
}

}  // namespace Audio
