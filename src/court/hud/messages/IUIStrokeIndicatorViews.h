#pragma once

// The word beside a player that names the stroke that he plays.
class IUIStrokeTypeIndicatorView {
public:
    virtual ~IUIStrokeTypeIndicatorView() = default;
    virtual void PlayVolleyAnimation() = 0;
    virtual void PlayBackhandAnimation() = 0;
    virtual void PlayForehandAnimation() = 0;
    virtual void PlayServeAnimation() = 0;
};

// And what his string does for it.
class IUIStringSkillIndicatorView {
public:
    virtual ~IUIStringSkillIndicatorView() = default;
    virtual void PlayQuickCatchAnimation() = 0;
    virtual void PlayLongCatchAnimation() = 0;
    virtual void PlayCritical() = 0;
    virtual void PlayBackhandCatchAnimation() = 0;
    virtual void PlayForehandCatchAnimation() = 0;
};
