#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/text/Text.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/RegularView.h"

// A tooltip: a bubble with a text. It disappears when the player touches anything else. After that, it can't be shown
// again.
class UITooltipView : public Marrowvale::UI::RegularView {
public:
    Platform::Ref<Platform::SceneObject> tooltip, bottomArrow;
    Platform::Ref<Platform::Text> tooltipText;
    Platform::Ref<UIFxActionPlayer> enterTransition, leaveTransition;
    bool activeUpdate = true;  // whether touches outside the tooltip hide it

    Platform::Event<> onDestroyed;  // after this, another tooltip can be shown

    void Setup(const std::string& text);
    // Shows the tooltip, then calls callback. If the tooltip is already appearing or disappearing, callback is never
    // called.
    void Show(std::function<void()> callback);
    void Show() override { Show({}); }
    void Hide() override;
    // Hides the tooltip if the player touches anything else. Call this in each frame, once for each finger on the
    // screen.
    void CheckHide();

    void OnFrame() override;
    void OnDestroyed() override { onDestroyed(); }

    FIELDS(tooltip, bottomArrow, tooltipText, enterTransition, leaveTransition, activeUpdate)

private:
    float touchTime = 0.0f;
};
