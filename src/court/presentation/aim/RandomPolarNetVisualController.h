#pragma once

#include "court/presentation/net/NetProjectionMeshController.h"
#include "platform/data/Fields.h"
#include "platform/math/Gradient.h"
#include "platform/scene/SceneObject.h"
#include "platform/tween/Tween.h"

namespace Gameplay {

// Shows where a stroke might land: the target, an error circle whose radius is the largest possible error (but at most
// 4.5 metres), the area that is in bounds, and the part of the circle that the ball can't reach because the net is in
// the way. The circle's colour shows how accurate the stroke will be. If the player's racket string reduces the error,
// a ring shrinks from the original size to the reduced one.
class RandomPolarNetVisualController final : public Platform::Behaviour {
    using Vector3 = Platform::Vector3;
    using Rect = Platform::Rect;
    using Place = Platform::Ref<Platform::SceneObject>;
    using Shown = Platform::Ref<Platform::Renderer>;

public:
    // The scale of the pattern in the error circle, at an accuracy score of 0 and at a score of 100.
    float minScoreMultiplier = 2.0f, maxScoreMultiplier = 1.0f;

    // The next two functions choose whose error is shown: the local player's or the opponent's.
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
    // SetScale takes the error circle's radius, but Scale returns its diameter.
    float Scale() const { return scoreCircle->transform.localScale.x; }
    void SetScale(float value);
    void SetOrientation(Vector3 direction);

    Platform::Color GetColorWithScore(int32_t score) const;
    void SetScore(int32_t score, bool filled);

    // Sets the error circle's radius to `innerSize` while the player aims. `fullSize` and `finalScore` are ignored.
    void SetInnerRingSizeOnAim(float fullSize, float innerSize, bool serve, int32_t finalScore, int32_t originalScore);
    // Sets the error circle's radius to `innerSize` while a ball is coming towards the player. With `runAnimation`, the
    // circle shrinks to this radius from `fullSize`.
    void SetInnerRingSizeOnReceive(float fullSize, float innerSize, int32_t originalScore, int32_t finalScore,
                                   bool runAnimation);
    void DidReachFinalPosition();

    // Shades the part of the error circle that the ball can't reach because the net is in the way. `percentage` is the
    // size of this part, from 0 (nothing) to 1 (the whole circle). If `clearNet` is true, the ball will cross the net,
    // so the shaded part is kept small enough not to cover the ball's landing point (`position`).
    void UpdateFakeNetProjection(float percentage, Vector3 position, float errorRadius, bool clearNet, bool let);
    // Draws the exact shape of the part that the ball can't reach. `points` is the far edge of this part and must be in
    // world space. This function converts the points to positions relative to this object.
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
    Shown ghostEffect;  // the shrinking ring
    Platform::Gradient colorScoreGradient;

    bool touched = false;    // the player is aiming
    bool isRunning = false;  // the ring is shrinking, or has finished shrinking for this ball
    float ghostSize = 0.0f, ghostTargetSize = 0.0f, ghostDelta = 0.0f;
    int32_t originalScore = 0, finalScore = 0;
    std::vector<Platform::Tween> anims;
};

}  // namespace Gameplay
