#pragma once

#include "platform/data/Fields.h"
#include "platform/data/JsonRecord.h"
#include "platform/math/Gradient.h"
#include "platform/tween/Easing.h"
#include "stage/ui/templates/FieldReader.h"
#include "ui/animation/UIFxEffect.h"

// The effects for animations of screens. Lengths are in the canvas's units unless a comment says otherwise.

// Activates or deactivates the element.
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

// Reveals the element with a coloured box. The box first grows across the hidden element. Then it shrinks towards the
// other side and leaves the element visible.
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

// Changes the colour of a picture or text. The colour runs through the gradient in one second, whatever the step's
// duration is.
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

// Calls the step's onActionStartWithDelay when the step starts.
struct UIFxEventStartEffect final : UIFxEffect {
    std::unique_ptr<IUIFxImplementation> GetImplementation(const UIFxPayload& payload) const override;
    template <class Self, class Visitor>
    static void Describe(Self&, Visitor&&) {}
};

struct UIFxMoveEffect final : UIFxEffect {
    Platform::Vector2 deltaPosition;
    Platform::Ease ease = Platform::Easing::Default;
    bool clamped = false;  // limits the easing curve to 0..1

    std::unique_ptr<IUIFxImplementation> GetImplementation(const UIFxPayload& payload) const override;
    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("by", self.deltaPosition);
        visit("ease", self.ease);
        visit("clamped", self.clamped);
    }
};

// Moves the element from the step's moveTowardsOrigin to its moveTowardsTarget. The path is straight, or bends towards
// a control point if `curved` is true. Both objects must have the same parent as the element.
struct UIFxMoveTowardsEffect final : UIFxEffect {
    Platform::Ease ease = Platform::Easing::Default;
    bool curved = false;
    Platform::Vector2 controlPoint{0.5f, 0.5f};  // fractions of the way from origin to target, per axis

    std::unique_ptr<IUIFxImplementation> GetImplementation(const UIFxPayload& payload) const override;
    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("ease", self.ease);
        visit("curved", self.curved);
        visit("past", self.controlPoint);
    }
};

// Rotates the element to an absolute angle. In templates, the angle is in degrees clockwise.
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

// Scales the element. While the effect is playing, the first button on the element or on its descendants is disabled.
// If the effect is played backwards, the element always shrinks to nothing, whatever startScale is.
struct UIFxScaleEffect final : UIFxEffect {
    Platform::Vector2 startScale{0.0f, 0.0f}, finalScale{1.0f, 1.0f};
    Platform::Ease ease = Platform::Easing::Default;
    bool clamp = false;  // limits the easing curve to 0..1

    std::unique_ptr<IUIFxImplementation> GetImplementation(const UIFxPayload& payload) const override;
    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("from", self.startScale);
        visit("to", self.finalScale);
        visit("ease", self.ease);
        visit("clamped", self.clamp);
    }
};

// Makes the element appear out of a flash that has the same shape as the element.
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

// UIFxSlideEffect moves the element in from outside the screen. UIFxWheelEffect only moves it by its own width or
// height.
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

// Plays several effects at the same time. In each frame, they are applied in the order of the list.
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
// Reads the settings of an effect from a template.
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
