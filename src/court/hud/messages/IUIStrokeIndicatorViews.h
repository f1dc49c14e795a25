#pragma once

// A text next to a player that shows what they shout during a stroke.
class IUIStrokeTypeIndicatorView {
public:
    virtual ~IUIStrokeTypeIndicatorView() = default;
    virtual void PlayVolleyAnimation() = 0;
    virtual void PlayBackhandAnimation() = 0;
    virtual void PlayForehandAnimation() = 0;
    virtual void PlayServeAnimation() = 0;
};

// A text next to a player that names the bonus from their racket string.
class IUIStringSkillIndicatorView {
public:
    virtual ~IUIStringSkillIndicatorView() = default;
    virtual void PlayQuickCatchAnimation() = 0;
    virtual void PlayLongCatchAnimation() = 0;
    virtual void PlayCritical() = 0;
    virtual void PlayBackhandCatchAnimation() = 0;
    virtual void PlayForehandCatchAnimation() = 0;
};
