#pragma once

#include "court/presentation/ball/BallTrailForce.h"
#include "court/presentation/ball/trails/TrailGroupController.h"
#include "court/presentation/ghosts/GhostEffectVisualController.h"
#include "platform/loop/Event.h"
#include "scene/behaviours/BallBlobShadow.h"
#include "stage/physics/Collider.h"

namespace Gameplay {

using BallBlobShadowController = BallBlobShadow;

// The ball that players see. ECSBallMovementVisualSystem moves its object in every frame.
class BallVisualController final : public Platform::Behaviour {
    using Vector3 = Platform::Vector3;

public:
    // Raised when the ball touches something. Passes the ball's object, the strength of the impact from 0 to 1, and the
    // tag of the object that was hit.
    Platform::Event<Platform::SceneObject&, float, const std::string&> BallHitEvent;

    // Chooses how bright the trail of a stroke is. The closer the ball's horizontal speed, multiplied by `powerBall`,
    // comes to the speed of the player's hardest stroke, the brighter the trail.
    static BallTrailForce MapTrailForce(Vector3 initialVelocity, float maxShotSpeed, float powerBall);
    static float RTCPNormalization(float normalVelocity);

    // The collider with which the ball pushes the net's cloth.
    Platform::CapsuleCollider* GetClothTriggerCollider() const { return clothTrigger.Get(); }
    // The ball's position one frame ago.
    Vector3 LastPosition() const { return lastPosition; }

    // Chooses the ball's shadow: a round blob straight below the ball if `active` is true, otherwise the same kind of
    // shadow as the players have.
    void ToggleBlobShadow(bool active);
    // Shows or hides the dark rim that makes the ball stand out from light ground. Hide it while a player holds the
    // ball, because it would cover the hand.
    void ToggleRim(bool active);
    void RunGhostEffect(float delay) { ghostEffectVisual->Run(true, delay); }
    // Starts the trail of a new stroke. The previous stroke's trail stays in place and fades out.
    void SetTrailForce(BallTrailForce force);
    void ClearTrails();

    void OnCreated() override;
    void OnLateFrame() override;
    void OnDestroyed() override;
    // Runs before the match moves the ball, so that lastPosition is one frame behind the visible ball. The distance
    // between the two positions shows how hard the ball hits something.
    int Order() const override { return -1; }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("blobShadow", self.blobShadow);
        visit("meshRenderer", self.meshRenderer);
        visit("clothTrigger", self.clothTrigger, Platform::MayBeMissing);
        visit("dynamicShadow", self.dynamicShadow);
        visit("ghostEffectData", self.ghostEffectData);
        visit("trailPool", self.trailPool);
    }

private:
    using Materials = std::vector<std::shared_ptr<Platform::Material>>;

    void RaiseHitEvent(float normalVelocity, const Platform::Collider& other);

    Platform::Ref<BallBlobShadowController> blobShadow;
    Platform::Ref<Platform::MeshRenderer> meshRenderer;
    Platform::Ref<Platform::CapsuleCollider> clothTrigger;
    std::shared_ptr<Platform::Material> dynamicShadow;
    Platform::Ref<GhostEffectDataAsset> ghostEffectData;
    Platform::Ref<GhostEffectVisualController> ghostEffectVisual;
    Materials dynamicShadowMaterials, blobShadowMaterials;
    Vector3 lastPosition;
    float size = 1.0f;        // 1 in flight, smaller in a player's hand
    int flattenedFrames = 0;  // how many more frames the ball stays squashed
    std::vector<Platform::Ref<TrailGroupController>> trailPool;
    std::vector<Platform::Subscription> hits;
};

}  // namespace Gameplay
