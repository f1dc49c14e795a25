#pragma once

#include "platform/data/Fields.h"
#include "platform/data/JsonRecord.h"
#include "platform/math/Gradient.h"
#include "platform/tween/Easing.h"
#include "stage/ui/templates/FieldReader.h"
#include "ui/animation/UIFxEffect.h"

// The effects. Lengths are units of the canvas unless said otherwise.

// Switches the element on or off.
struct UIFxActiveEffect final : UIFxEffect {
    bool active = true;

    std::unique_ptr<IUIFxImplementation> GetImplementation(const UIFxPayload& payload) const override;
    FIELDS(active)
};

struct UIFxAlphaEffect final : UIFxEffect {
    float startAlpha = 0.0f, finalAlpha = 1.0f;
    Platform::Ease ease = Platform::Easing::Default;

    std::unique_ptr<IUIFxImplementation> GetImplementation(const UIFxPayload& payload) const override;
    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("from", self.startAlpha);
        visit("to", self.finalAlpha);
        visit("ease", self.ease);
    }
};

// A box covers the element, which is hidden until then, and goes on across it.
struct UIFxBoxRevealEffect final : UIFxEffect {
    bool rightToLeft = false;
    Platform::Color boxColor = Platform::Color::White;
    Platform::Ease ease = Platform::Easing::Default;

    std::unique_ptr<IUIFxImplementation> GetImplementation(const UIFxPayload& payload) const override;
    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("leftwards", self.rightToLeft);
        visit("color", self.boxColor);
        visit("ease", self.ease);
    }
};

// Colours a picture or a text. The gradient runs by the seconds of the step.
struct UIFxColorEffect final : UIFxEffect {
    enum class BlendMode { Mix, Add, Multiply, AlphaOnly };

    Platform::Gradient colorGradient;
    BlendMode blend = BlendMode::Mix;

    std::unique_ptr<IUIFxImplementation> GetImplementation(const UIFxPayload& payload) const override;
    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        Platform::Color from = Platform::Color::White, to = Platform::Color::White;
        visit("from", from);
        visit("to", to);
        self.colorGradient = {from, to};
        visit("blend", self.blend);
    }
};

// Tells the step's onActionStartWithDelay that it starts.
struct UIFxEventStartEffect final : UIFxEffect {
    std::unique_ptr<IUIFxImplementation> GetImplementation(const UIFxPayload& payload) const override;
    template <class Self, class Visitor>
    static void Describe(Self&, Visitor&&) {}
};

struct UIFxMoveEffect final : UIFxEffect {
    Platform::Vector2 deltaPosition;
    Platform::Ease ease = Platform::Easing::Default;
    bool clamped = false;  // without the swing of an ease beyond its ends

    std::unique_ptr<IUIFxImplementation> GetImplementation(const UIFxPayload& payload) const override;
    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("by", self.deltaPosition);
        visit("ease", self.ease);
        visit("clamped", self.clamped);
    }
};

// From the step's origin to its target, which stand beside the element: straight, or past a control point.
struct UIFxMoveTowardsEffect final : UIFxEffect {
    Platform::Ease ease = Platform::Easing::Default;
    bool curved = false;
    Platform::Vector2 controlPoint{0.5f, 0.5f};  // as shares of the way on each axis

    std::unique_ptr<IUIFxImplementation> GetImplementation(const UIFxPayload& payload) const override;
    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("ease", self.ease);
        visit("curved", self.curved);
        visit("past", self.controlPoint);
    }
};

// To an angle of its own, clockwise.
struct UIFxRotateEffect final : UIFxEffect {
    Platform::Vector3 eulerAngles;
    Platform::Ease ease = Platform::Easing::Default;

    std::unique_ptr<IUIFxImplementation> GetImplementation(const UIFxPayload& payload) const override;
    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        float turn = 0.0f;
        visit("to", turn);
        self.eulerAngles = {0.0f, 0.0f, -turn};
        visit("ease", self.ease);
    }
};

// A button on or below the element cannot be pressed meanwhile. Backwards it shrinks from its end to nothing.
struct UIFxScaleEffect final : UIFxEffect {
    Platform::Vector2 startScale{0.0f, 0.0f}, finalScale{1.0f, 1.0f};
    Platform::Ease ease = Platform::Easing::Default;
    bool clamp = false;  // without the swing of an ease beyond its ends

    std::unique_ptr<IUIFxImplementation> GetImplementation(const UIFxPayload& payload) const override;
    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("from", self.startScale);
        visit("to", self.finalScale);
        visit("ease", self.ease);
        visit("clamped", self.clamp);
    }
};

// A flash in the element's shape, out of which it appears.
struct UIFxShineEffect final : UIFxEffect {
    Platform::Color rectColor = Platform::Color::White;
    Platform::Ease ease = Platform::Easing::Default;

    std::unique_ptr<IUIFxImplementation> GetImplementation(const UIFxPayload& payload) const override;
    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("color", self.rectColor);
        visit("ease", self.ease);
    }
};

enum class UIFxDirection { TopToBottom, BottomToTop, LeftToRight, RightToLeft };

// Comes from outside the screen, or rolls in by its own size.
struct UIFxSlideEffect final : UIFxEffect {
    UIFxDirection mode = UIFxDirection::TopToBottom;
    Platform::Ease ease = Platform::Easing::Default;

    std::unique_ptr<IUIFxImplementation> GetImplementation(const UIFxPayload& payload) const override;
    FIELDS(mode, ease)
};
struct UIFxWheelEffect final : UIFxEffect {
    UIFxDirection mode = UIFxDirection::TopToBottom;
    Platform::Ease ease = Platform::Easing::Default;

    std::unique_ptr<IUIFxImplementation> GetImplementation(const UIFxPayload& payload) const override;
    FIELDS(mode, ease)
};

// Several at once, in the order in which they stand here.
struct UIFxTimelineEffect final : UIFxEffect {
    std::vector<std::shared_ptr<const UIFxEffect>> effects;

    std::unique_ptr<IUIFxImplementation> GetImplementation(const UIFxPayload& payload) const override;
};

enum class UIFxEffectKind {
    Active,
    Alpha,
    BoxReveal,
    Color,
    EventStart,
    Move,
    MoveTowards,
    Rotate,
    Scale,
    Shine,
    Slide,
    Wheel
};

template <class Effect, class Visitor>
std::shared_ptr<const UIFxEffect> ReadUIFxEffect(Visitor&& visit) {
    auto effect = std::make_shared<Effect>();
    Effect::Describe(*effect, visit);
    return effect;
}
// The effect of a kind, as a template describes it.
template <class Visitor>
std::shared_ptr<const UIFxEffect> ReadUIFxEffect(UIFxEffectKind kind, Visitor&& visit) {
    switch (kind) {
        case UIFxEffectKind::Active: return ReadUIFxEffect<UIFxActiveEffect>(visit);
        case UIFxEffectKind::Alpha: return ReadUIFxEffect<UIFxAlphaEffect>(visit);
        case UIFxEffectKind::BoxReveal: return ReadUIFxEffect<UIFxBoxRevealEffect>(visit);
        case UIFxEffectKind::Color: return ReadUIFxEffect<UIFxColorEffect>(visit);
        case UIFxEffectKind::EventStart: return ReadUIFxEffect<UIFxEventStartEffect>(visit);
        case UIFxEffectKind::Move: return ReadUIFxEffect<UIFxMoveEffect>(visit);
        case UIFxEffectKind::MoveTowards: return ReadUIFxEffect<UIFxMoveTowardsEffect>(visit);
        case UIFxEffectKind::Rotate: return ReadUIFxEffect<UIFxRotateEffect>(visit);
        case UIFxEffectKind::Scale: return ReadUIFxEffect<UIFxScaleEffect>(visit);
        case UIFxEffectKind::Shine: return ReadUIFxEffect<UIFxShineEffect>(visit);
        case UIFxEffectKind::Slide: return ReadUIFxEffect<UIFxSlideEffect>(visit);
        case UIFxEffectKind::Wheel: return ReadUIFxEffect<UIFxWheelEffect>(visit);
    }
    return nullptr;
}

template <>
struct Platform::Json::EnumNames<UIFxEffectKind> {
    static constexpr std::pair<const char*, UIFxEffectKind> Names[] = {{"Active", UIFxEffectKind::Active},
                                                                       {"Alpha", UIFxEffectKind::Alpha},
                                                                       {"BoxReveal", UIFxEffectKind::BoxReveal},
                                                                       {"Color", UIFxEffectKind::Color},
                                                                       {"EventStart", UIFxEffectKind::EventStart},
                                                                       {"Move", UIFxEffectKind::Move},
                                                                       {"MoveTowards", UIFxEffectKind::MoveTowards},
                                                                       {"Rotate", UIFxEffectKind::Rotate},
                                                                       {"Scale", UIFxEffectKind::Scale},
                                                                       {"Shine", UIFxEffectKind::Shine},
                                                                       {"Slide", UIFxEffectKind::Slide},
                                                                       {"Wheel", UIFxEffectKind::Wheel}};
};
template <>
struct Platform::Json::EnumNames<UIFxDirection> {
    static constexpr std::pair<const char*, UIFxDirection> Names[] = {{"down", UIFxDirection::TopToBottom},
                                                                      {"up", UIFxDirection::BottomToTop},
                                                                      {"right", UIFxDirection::LeftToRight},
                                                                      {"left", UIFxDirection::RightToLeft}};
};
template <>
struct Platform::Json::EnumNames<UIFxColorEffect::BlendMode> {
    static constexpr std::pair<const char*, UIFxColorEffect::BlendMode> Names[] = {
        {"mix", UIFxColorEffect::BlendMode::Mix},
        {"add", UIFxColorEffect::BlendMode::Add},
        {"multiply", UIFxColorEffect::BlendMode::Multiply},
        {"alpha", UIFxColorEffect::BlendMode::AlphaOnly}};
};
template <>
struct Platform::Json::EnumNames<Platform::Ease> {
    static constexpr std::pair<const char*, Ease> Names[] = {
        {"Linear", Ease::Linear},         {"InQuad", Ease::InQuad},   {"OutQuad", Ease::OutQuad},
        {"InOutQuad", Ease::InOutQuad},   {"InCubic", Ease::InCubic}, {"OutCubic", Ease::OutCubic},
        {"InOutCubic", Ease::InOutCubic}, {"InQuart", Ease::InQuart}, {"OutQuart", Ease::OutQuart},
        {"InOutQuart", Ease::InOutQuart}, {"InExpo", Ease::InExpo},   {"OutExpo", Ease::OutExpo},
        {"InCirc", Ease::InCirc},         {"OutCirc", Ease::OutCirc}, {"InBack", Ease::InBack},
        {"OutBack", Ease::OutBack}};
};
