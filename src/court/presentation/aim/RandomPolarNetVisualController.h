#pragma once

#include "court/presentation/net/NetProjectionMeshController.h"
#include "platform/data/Fields.h"
#include "platform/math/Gradient.h"
#include "platform/scene/SceneObject.h"
#include "platform/tween/Tween.h"

namespace Gameplay {

// Where a stroke will land: its target, a circle as large as its error and coloured by its score, the area that counts,
// and the shadow that the net throws on it. Once the opponent's error is known, a ring shrinks to it.
class RandomPolarNetVisualController final : public Platform::Behaviour {
    using Vector3 = Platform::Vector3;
    using Rect = Platform::Rect;
    using Place = Platform::Ref<Platform::SceneObject>;
    using Shown = Platform::Ref<Platform::Renderer>;

public:
    float minScoreMultiplier = 2.0f, maxScoreMultiplier = 1.0f;  // of the circle's pattern, for scores of 0 and 100

    // Whose error it shows.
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
    // Writing takes a direction, reading gives angles in degrees.
    Vector3 TargetDirection() const;
    void SetTargetDirection(Vector3 value);
    Rect CourtInbounds() const;
    void SetCourtInbounds(const Rect& value);
    // The circle's radius when it is written, its diameter when it is read.
    float Scale() const { return scoreCircle->transform.localScale.x; }
    void SetScale(float value);
    void SetOrientation(Vector3 direction);

    Platform::Color GetColorWithScore(int32_t score) const;
    void SetScore(int32_t score, bool filled);

    // While the player aims.
    void SetInnerRingSizeOnAim(float fullSize, float innerSize, bool serve, int32_t finalScore, int32_t originalScore);
    // Once the error of a stroke is known.
    void SetInnerRingSizeOnReceive(float fullSize, float innerSize, int32_t originalScore, int32_t finalScore,
                                   bool runAnimation);
    void DidReachFinalPosition();

    // A simple shadow that reaches so far, and less far where the ball would clear the net.
    void UpdateFakeNetProjection(float percentage, Vector3 position, float errorRadius, bool clearNet, bool let);
    // Its points are those of the world, and become the controller's.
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

    bool touched = false;    // the player aims
    bool isRunning = false;  // the ring shrinks, or has done so for this ball
    float ghostSize = 0.0f, ghostTargetSize = 0.0f, ghostDelta = 0.0f;
    int32_t originalScore = 0, finalScore = 0;
    std::vector<Platform::Tween> anims;
};

}  // namespace Gameplay
