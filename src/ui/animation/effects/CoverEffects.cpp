// Effects that cover an element with a shape, and an effect that combines several other effects.
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/drawing/Picture.h"
#include "ui/animation/effects/EffectPlay.h"

using namespace Platform;
using namespace UIFx;

namespace {

// The base class of effects that draw a shape above the element. The shape has its own opacity.
template <class Effect>
class CoverPlay : public EffectPlay<Effect> {
public:
    CoverPlay(const Effect& effect, const UIFxPayload& payload) : EffectPlay<Effect>(effect, payload) {
        if (const auto* known = this->Object().template Get<CanvasGroup>()) initialAlpha = known->alpha;
    }

    void ResetState() override {
        if (cover) cover->Object().Destroy();
        cover = nullptr;
        if (group) group->alpha = initialAlpha;
    }

protected:
    void Cover(Color color) {
        group = &Ensure<CanvasGroup>(this->Object());
        group->alpha = this->payload.revert ? 1.0f : 0.0f;
        if (cover) return;
        SceneObject& object = this->Object().CreateChild("Cover");
        auto& rect = object.Add<RectTransform>();
        rect.SetAnchors({0, 0}, {1, 1});
        rect.SetOffsets({}, {});
        // Ignore the element's opacity, so that the shape is visible while the element is transparent.
        object.Add<CanvasGroup>().ignoresParents = true;
        cover = &object.Add<Picture>();
        cover->SetColor(color);
        cover->SetTouchable(false);
    }

    CanvasGroup* group = nullptr;
    Ref<Picture> cover;

private:
    float initialAlpha = 1.0f;
};

class UIFxBoxRevealImpl final : public CoverPlay<UIFxBoxRevealEffect> {
public:
    using CoverPlay::CoverPlay;

    void Prepare() override {
        Cover(effect.boxColor);
        revealing = false;
        Show(payload.revert ? 1.0f : 0.0f);
    }
    // Shows the box as it looks at this time, from 0 to 1. If the effect is played backwards, the box grows from the
    // far side until it covers the whole element, and then stays there.
    void Show(float time) override {
        if (time >= 0.5f && !std::exchange(revealing, true)) group->alpha = 1.0f;
        const float way = EasedWithin(Mathf::Clamp01(revealing ? 2.0f * time - 1.0f : 2.0f * time));
        Vector2 span = revealing ? Vector2{way, 1.0f} : Vector2{0.0f, way};
        if (effect.rightToLeft) span = {1.0f - span.y, 1.0f - span.x};
        cover->GetRect().SetAnchors({span.x, 0.0f}, {span.y, 1.0f});
    }

private:
    bool revealing = false;
};

class UIFxShineImpl final : public CoverPlay<UIFxShineEffect> {
public:
    using CoverPlay::CoverPlay;

    void Prepare() override {
        Cover(effect.rectColor);
        if (const auto* picture = Object().Get<Picture>()) cover->SetRadius(picture->Radius());
    }
    void Show(float time) override {
        const float way = Eased(time);
        cover->SetAlpha(effect.rectColor.a * (1.0f - way));
        group->alpha = way;
    }
};

class UIFxTimelineImpl final : public IUIFxImplementation {
public:
    UIFxTimelineImpl(const UIFxTimelineEffect& effect, const UIFxPayload& payload) {
        for (const auto& part : effect.effects) parts.push_back(part->GetImplementation(payload));
    }
    void Prepare() override {
        for (const auto& part : parts) part->Prepare();
    }
    void ExecuteClip(double frameTime, double duration) override {
        for (const auto& part : parts) part->ExecuteClip(frameTime, duration);
    }
    void Complete() override {
        for (const auto& part : parts) part->Complete();
    }
    void Skip() override {
        for (const auto& part : parts) part->Skip();
    }
    void ResetState() override {
        for (const auto& part : parts) part->ResetState();
    }

private:
    std::vector<std::unique_ptr<IUIFxImplementation>> parts;
};

}  // namespace

std::unique_ptr<IUIFxImplementation> UIFxBoxRevealEffect::GetImplementation(const UIFxPayload& payload) const {
    return std::make_unique<UIFxBoxRevealImpl>(*this, payload);
}
std::unique_ptr<IUIFxImplementation> UIFxShineEffect::GetImplementation(const UIFxPayload& payload) const {
    return std::make_unique<UIFxShineImpl>(*this, payload);
}
std::unique_ptr<IUIFxImplementation> UIFxTimelineEffect::GetImplementation(const UIFxPayload& payload) const {
    return std::make_unique<UIFxTimelineImpl>(*this, payload);
}
