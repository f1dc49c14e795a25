#pragma once

#include "court/presentation/net/NetProjectionMeshController.h"
#include "platform/data/Fields.h"
#include "platform/math/Gradient.h"
#include "platform/scene/SceneObject.h"
#include "platform/tween/Tween.h"

namespace Gameplay {

// Shows where a stroke may land: its target, a circle as large as the possible error and coloured by the score, the
// area that is in bounds, and the part of the circle that the net blocks. If a racket string has reduced the error, a
// ring shrinks to the new size.
class RandomPolarNetVisualController final : public Platform::Behaviour {
    using Vector3 = Platform::Vector3;
    using Rect = Platform::Rect;
    using Place = Platform::Ref<Platform::SceneObject>;
    using Shown = Platform::Ref<Platform::Renderer>;

public:
    // The scale of the circle's pattern for a score of 0, and for a score of 100.
    float minScoreMultiplier = 2.0f, maxScoreMultiplier = 1.0f;

    // Choose whether the view shows the error of the local player or of the opponent.
    void SetupLocal();
    void SetupRemote();

    bool Visible() const;
    void SetVisible(bool value);
    bool NetVisible() const;
    void SetNetVisible(bool value);
    bool TargetPositionVisible() const { return targetTransform->IsActive(); }
    void SetTargetPositionVisible(bool value) { targetTransform->SetActive(value); }
    bool ShowScoreCircle() const { return scoreCircle->IsActive(); }
    void SetShowScoreCircle(bool value) { scoreCircle->SetActive(value); }

    Vector3 TargetPosition() const { return targetTransform->transform.Position(); }
    void SetTargetPosition(Vector3 value);
    // SetTargetDirection takes a direction vector, but TargetDirection returns Euler angles in degrees.
    Vector3 TargetDirection() const;
    void SetTargetDirection(Vector3 value);
    Rect CourtInbounds() const;
    void SetCourtInbounds(const Rect& value);
    // SetScale takes the circle's radius, but Scale returns its diameter.
    float Scale() const { return scoreCircle->transform.localScale.x; }
    void SetScale(float value);
    void SetOrientation(Vector3 direction);

    Platform::Color GetColorWithScore(int32_t score) const;
    void SetScore(int32_t score, bool filled);

    // Sets the circle's size while the player aims.
    void SetInnerRingSizeOnAim(float fullSize, float innerSize, bool serve, int32_t finalScore, int32_t originalScore);
    // Sets the circle's size for an incoming ball. With `runAnimation`, a ring shrinks from the full size to the inner
    // one.
    void SetInnerRingSizeOnReceive(float fullSize, float innerSize, int32_t originalScore, int32_t finalScore,
                                   bool runAnimation);
    void DidReachFinalPosition();

    // Shades this share of the circle as blocked by the net. If the ball clears the net, the shadow ends before the
    // point where it lands.
    void UpdateFakeNetProjection(float percentage, Vector3 position, float errorRadius, bool clearNet, bool let);
    // Takes points in world space, and makes them relative to this object.
    void UpdateNetProjection(std::vector<Vector3>& points);
    void UpdateClosedNetProjection(const std::vector<Vector3>& points, const Rect& inbounds, float errorRadius,
                                   bool intersection);

    void OnFrame() override;
    void OnDestroyed() override;

    FIELDS(targetTransform, courtInboundsTransform, netStencilRenderer, netProjection, fakeNetRenderer, scoreCircle,
           courtShadeMesh, courtEnemyShadeMesh, errorShadeMesh, colorScoreGradient, ghostEffect, minScoreMultiplier,
           maxScoreMultiplier)

private:
    void ShowShades(bool local);
    void ShrinkGhost();
    void HideGhostLater();

    Place targetTransform, courtInboundsTransform, scoreCircle;
    Platform::Ref<NetProjectionMeshController> netProjection;
    Shown netStencilRenderer, fakeNetRenderer, courtShadeMesh, courtEnemyShadeMesh, errorShadeMesh;
    Shown ghostEffect;  // the ring that shrinks
    Platform::Gradient colorScoreGradient;

    bool touched = false;    // the player is aiming
    bool isRunning = false;  // the ring is shrinking or has shrunk for this ball
    float ghostSize = 0.0f, ghostTargetSize = 0.0f, ghostDelta = 0.0f;
    int32_t originalScore = 0, finalScore = 0;
    std::vector<Platform::Tween> anims;
};

}  // namespace Gameplay
