#pragma once

// A label next to a player who is hitting the ball. It shows what the player shouts, which depends on the type of the
// stroke.
class IUIStrokeTypeIndicatorView {
public:
    virtual ~IUIStrokeTypeIndicatorView() = default;
    virtual void PlayVolleyAnimation() = 0;
    virtual void PlayBackhandAnimation() = 0;
    virtual void PlayForehandAnimation() = 0;
    virtual void PlayServeAnimation() = 0;
};

// A label next to a player. It names the bonus that the player's racket string adds.
class IUIStringSkillIndicatorView {
public:
    virtual ~IUIStringSkillIndicatorView() = default;
    virtual void PlayQuickCatchAnimation() = 0;
    virtual void PlayLongCatchAnimation() = 0;
    virtual void PlayCritical() = 0;
    virtual void PlayBackhandCatchAnimation() = 0;
    virtual void PlayForehandCatchAnimation() = 0;
};
