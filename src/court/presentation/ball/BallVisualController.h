#pragma once

#include "court/presentation/ball/BallTrailForce.h"
#include "court/presentation/ball/trails/TrailGroupController.h"
#include "court/presentation/ghosts/GhostEffectVisualController.h"
#include "platform/loop/Event.h"
#include "scene/behaviours/BallBlobShadow.h"
#include "stage/physics/Collider.h"

namespace Gameplay {

using BallBlobShadowController = BallBlobShadow;

// The ball that is seen. It lies where its object is put.
class BallVisualController final : public Platform::Behaviour {
    using Vector3 = Platform::Vector3;

public:
    // The ball has touched something: itself, how hard from 0 to 1, and the tag of what it was.
    Platform::Event<Platform::SceneObject&, float, const std::string&> BallHitEvent;

    // The trail of a stroke: its speed along the ground as a share of the hardest shot. The ball's power shortens its
    // flight.
    static BallTrailForce MapTrailForce(Vector3 initialVelocity, float maxShotSpeed, float powerBall);
    static float RTCPNormalization(float normalVelocity);

    // What the net gives way to.
    Platform::CapsuleCollider* GetClothTriggerCollider() const { return clothTrigger.Get(); }
    // At the end of the latest frame.
    Vector3 LastPosition() const { return lastPosition; }

    // A dark spot straight below it, or else a shadow like those of the players.
    void ToggleBlobShadow(bool active);
    void RunGhostEffect(float delay) { ghostEffectVisual->Run(true, delay); }
    // The trail of the stroke before fades where it hangs.
    void SetTrailForce(BallTrailForce force);
    void ClearTrails();

    void OnCreated() override;
    void OnLateFrame() override;
    void OnDestroyed() override;
    // Before the match moves it: how far it comes in a frame tells how hard it hits.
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

    void TellHit(float normalVelocity, const Platform::Collider& other);

    Platform::Ref<BallBlobShadowController> blobShadow;
    Platform::Ref<Platform::MeshRenderer> meshRenderer;
    Platform::Ref<Platform::CapsuleCollider> clothTrigger;
    std::shared_ptr<Platform::Material> dynamicShadow;
    Platform::Ref<GhostEffectDataAsset> ghostEffectData;
    Platform::Ref<GhostEffectVisualController> ghostEffectVisual;
    Materials dynamicShadowMaterials, blobShadowMaterials;
    Vector3 lastPosition;
    float size = 1.0f;        // as a share of that in flight
    int flattenedFrames = 0;  // that are left
    std::vector<Platform::Ref<TrailGroupController>> trailPool;
    std::vector<Platform::Subscription> hits;
};

}  // namespace Gameplay
