#pragma once

#include "court/presentation/surroundings/CollisionSurfaceType.h"
#include "court/sound/events/AudioPlayer.h"
#include "ecs/components/BullseyeHit.h"
#include "ecs/components/SoundRequests.h"
#include "ecs/components/StrokeType.h"

namespace Audio {

// The sounds of balls, rackets and footsteps.
struct GameplayAudioCollection {
    AudioEvent ballHitCourtDefault, ballHitCourtClay, ballHitCourtGrass, ballHitCourtHard, ballHitCourtNet,
        ballHitCourtNetStripe;
    AudioEvent footstepsDefault, footstepsClay, footstepsGrass, footstepsHard;
    AudioEvent strokeDefault, strokeFart;
    AudioEvent strokeCollision, strokeCollisionStrong, strokeCollisionMedium, strokeCollisionWeak;
    AudioEvent ballMachineLaunch;
    AudioEvent bullsEyeScore, bullsEyeTargetFewPoints, bullsEyeTargetAveragePoints, bullsEyeTargetManyPoints;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("ballHitCourtDefault", self.ballHitCourtDefault.SoundGroup);
        visit("ballHitCourtClay", self.ballHitCourtClay.SoundGroup);
        visit("ballHitCourtGrass", self.ballHitCourtGrass.SoundGroup);
        visit("ballHitCourtHard", self.ballHitCourtHard.SoundGroup);
        visit("ballHitCourtNet", self.ballHitCourtNet.SoundGroup);
        visit("ballHitCourtNetStripe", self.ballHitCourtNetStripe.SoundGroup);
        visit("footstepsDefault", self.footstepsDefault.SoundGroup);
        visit("footstepsClay", self.footstepsClay.SoundGroup);
        visit("footstepsGrass", self.footstepsGrass.SoundGroup);
        visit("footstepsHard", self.footstepsHard.SoundGroup);
        visit("strokeDefault", self.strokeDefault.SoundGroup);
        visit("strokeFart", self.strokeFart.SoundGroup);
        visit("strokeCollision", self.strokeCollision.SoundGroup);
        visit("strokeCollisionStrong", self.strokeCollisionStrong.SoundGroup);
        visit("strokeCollisionMedium", self.strokeCollisionMedium.SoundGroup);
        visit("strokeCollisionWeak", self.strokeCollisionWeak.SoundGroup);
        visit("ballMachineLaunch", self.ballMachineLaunch.SoundGroup);
        visit("bullsEyeScore", self.bullsEyeScore.SoundGroup);
        visit("bullsEyeTargetFewPoints", self.bullsEyeTargetFewPoints.SoundGroup);
        visit("bullsEyeTargetAveragePoints", self.bullsEyeTargetAveragePoints.SoundGroup);
        visit("bullsEyeTargetManyPoints", self.bullsEyeTargetManyPoints.SoundGroup);
    }

    class Player;
    // The collection must outlive the returned Player.
    Player GetPlayer(Platform::Engine& engine) const;
};

class GameplayAudioCollection::Player {
    using SceneObject = Platform::SceneObject;
    using SurfaceType = Gameplay::CollisionSurfaceType;

public:
    Player(Platform::Engine& engine, const GameplayAudioCollection& collection)
        : player(engine), collection(collection) {}

    void PlayBallHitCourt(SceneObject* source, SurfaceType surface) const {
        player.PostEvent(BallHitOn(surface), source);
    }
    void PlayFootsteps(SceneObject* source, SurfaceType surface) const {
        player.PostEvent(FootstepsOn(surface), source);
    }
    // PlayStroke() plays the sound of the racket swinging through the air. PlayStrokeCollision() plays the sound of the
    // racket hitting the ball.
    void PlayStroke(SceneObject* source, Gameplay::StrokeType stroke, StringSfxType string) const;
    void PlayStrokeCollision(SceneObject* source, Gameplay::StrokeType stroke) const;
    void PlayBallMachineLaunch(SceneObject* source) const { player.PostEvent(collection.ballMachineLaunch, source); }
    void PlayBullseyeScore(SceneObject* source, Gameplay::HitTargetType target) const;

    const AudioEvent& BallHitOn(SurfaceType surface) const;
    const AudioEvent& FootstepsOn(SurfaceType surface) const;

private:
    AudioPlayer player;
    const GameplayAudioCollection& collection;
};

}  // namespace Audio
