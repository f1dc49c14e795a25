#pragma once

#include "core/util/Localization.h"
#include "court/presentation/targets/GroundTargetParams.h"
#include "court/presentation/targets/IGroundTarget.h"
#include "platform/data/Fields.h"
#include "platform/tween/Tween.h"
#include "stage/animation/Animator.h"
#include "stage/rendering/MeshRenderer.h"
#include "stage/ui/text/Text.h"

namespace Gameplay {

// A rectangular target on the court that shows its points, and lights up when it is hit.
class GroundTargetVisualController final : public Platform::Behaviour, public IGroundTarget {
public:
    void SetupWithParameters(const GroundTargetParams& parameters, const Marrowvale::Localization& texts);

    Platform::Vector3 GetPosition() const override { return mainTarget->transform.Position(); }
    Platform::Vector3 GetLocalScale() const override { return mainTarget->transform.localScale; }
    const std::vector<Platform::Ref<Platform::SceneObject>>& GetExtraTargets() const override { return extraTargets; }
    int32_t GetPoints() const override { return points; }
    void PlayHighlight() override;
    Platform::SceneObject& Destroy() override;
    GroundTargetType GetTargetType() const override { return targetType; }
    void ShowTap(bool shown) override;

    // Waits until the target isn't highlighted any more, then fades it out and calls `completion`.
    void AnimateFadeOut(std::function<void()> completion = {});

    void OnDestroyed() override;

    FIELDS(mainTarget, canvasPoints, textPoints, flashAnimator, tapToTarget)

private:
    struct Colors {
        Platform::Color fill, border;
    };

    // Returns the left, bottom, right and top edges of the area inside the borders, as a fraction of the rectangle's
    // size.
    static Platform::Vector4 GetTargetBorderMask(const GroundTargetParams& parameters);
    void AddExtraTarget(const GroundTargetParams& parameters);
    void ShowPoints(const GroundTargetParams& parameters, const Marrowvale::Localization& texts);
    void FitPoints(Platform::Vector2 rectangle, float wantedSize);
    void PlacePoints();
    void SetTargetColor(const Colors& colors);
    // Stores the target's colours for the next fade.
    void CacheCurrentColors() { currentColors = isLit ? hitColors : normalColors; }
    void ExecuteHighlight(const Colors& from, const Colors& to);
    void ExecuteFade(float alpha);

    Platform::Ref<Platform::SceneObject> mainTarget, canvasPoints, tapToTarget;
    Platform::Ref<Platform::Text> textPoints;
    Platform::Ref<Platform::Animator> flashAnimator;

    std::vector<Platform::Ref<Platform::SceneObject>> extraTargets;
    std::vector<Platform::Ref<Platform::MeshRenderer>> renderers;  // the main rectangle is first
    int32_t points = 0;
    Platform::Vector3 pointsPlace;
    Platform::Vector2 pointsSize;  // the text's width and depth on the ground, in metres
    GroundTargetType targetType{};
    Colors normalColors, hitColors, currentColors;
    bool isLit = false, isDestroyed = false, mayShowTap = false;
    std::vector<Platform::Tween> anims;
    Platform::Subscription turning;
};

}  // namespace Gameplay
