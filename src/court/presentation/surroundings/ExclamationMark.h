/*
 * Contains two independent behaviours for an exclamation mark. One switches the whole object on
 * and off and holds a score limit, and the other changes the animator's speed and the material's
 * colours.
 */
#pragma once

#include "platform/data/Fields.h"
#include "stage/animation/Animator.h"
#include "stage/rendering/Renderer.h"
#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// An exclamation mark that warns the player of a ball that is hard to hit.
class ExclamationMarkController final : public Platform::Behaviour {
public:
    // SetVisible doesn't check this limit, so callers must compare the score themselves.
    int32_t MinScoreToShow() const { return minScoreToShow; }
    void SetVisible(bool visible) { Object().SetActive(visible); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("exclamationMark", self.exclamationMark, Platform::MayBeMissing);
        visit("exclamationTick", self.exclamationTicks, Platform::MayBeMissing);
        visit("minScoreToShow", self.minScoreToShow);
    }

private:
    Platform::Ref<Platform::SceneObject> exclamationMark;
    std::vector<Platform::Ref<Platform::SceneObject>> exclamationTicks;
    int32_t minScoreToShow = 0;
};

// Sets the speed and colours of an exclamation mark.
class ExclamationVisualController final : public Platform::Behaviour {
public:
    void SetSpeed(float speed) { animator->speed = speed; }
    // Each of the two colour setters paints the other part white, so the last call determines both
    // colours. For example, a red inside followed by a blue border leaves a white inside with a
    // blue border.
    void SetInsideColor(Platform::Color color) { Paint(color, Platform::Color::White); }
    void SetBorderColor(Platform::Color color) { Paint(Platform::Color::White, color); }

    FIELDS(animator, renderer)

private:
    void Paint(Platform::Color inside, Platform::Color border) {
        Platform::ShaderValues& values = renderer->OwnMaterial().values;
        values.Set("_Fill", inside);
        // Both stroke values get the same colour, so that the border has a single colour.
        values.Set("_Stroke_A", border);
        values.Set("_Stroke_B", border);
    }

    Platform::Ref<Platform::Animator> animator;
    Platform::Ref<Platform::Renderer> renderer;
};

}  // namespace Gameplay
