#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/text/Text.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/RegularView.h"

// A bubble with a text. It disappears when the player touches anything else, and can't be shown again afterwards.
class UITooltipView : public Marrowvale::UI::RegularView {
public:
    Platform::Ref<Platform::SceneObject> tooltip, bottomArrow;
    Platform::Ref<Platform::Text> tooltipText;
    Platform::Ref<UIFxActionPlayer> enterTransition, leaveTransition;
    bool activeUpdate = true;  // whether touches elsewhere hide it automatically

    Platform::Event<> onDestroyed;  // another tooltip may be shown now

    void Setup(const std::string& text);
    // If the tooltip is already appearing or disappearing, callback is never called.
    void Show(std::function<void()> callback);
    void Show() override { Show({}); }
    void Hide() override;
    // Call this once for each finger that is on the screen.
    void CheckHide();

    void OnFrame() override;
    void OnDestroyed() override { onDestroyed(); }

    FIELDS(tooltip, bottomArrow, tooltipText, enterTransition, leaveTransition, activeUpdate)

private:
    float touchTime = 0.0f;
};
