#pragma once

// Shows the umpire's calls as short words on the screen.
class IUIRefereeMessageView {
public:
    virtual ~IUIRefereeMessageView() = default;
    virtual void PlayInAnimation() = 0;
    virtual void PlayOutAnimation() = 0;
    virtual void PlayMissAnimation() = 0;
    virtual void PlayFaultAnimation() = 0;
    virtual void PlayNetAnimation() = 0;
    virtual void PlayLetAnimation() = 0;
};
