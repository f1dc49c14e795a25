#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/text/Text.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/RegularView.h"

// A bubble with a text, which goes when a player touches anything else. It is used once.
class UITooltipView : public Marrowvale::UI::RegularView {
public:
    Platform::Ref<Platform::SceneObject> tooltip, bottomArrow;
    Platform::Ref<Platform::Text> tooltipText;
    Platform::Ref<UIFxActionPlayer> enterTransition, leaveTransition;
    bool activeUpdate = true;  // whether it looks for touches by itself

    Platform::Event<> onDestroyed;  // whoever showed it may show another one

    void Setup(const std::string& text);
    // Nothing, not even the callback, while it comes or goes already.
    void Show(std::function<void()> callback);
    void Show() override { Show({}); }
    void Hide() override;
    // For each finger that is down.
    void CheckHide();

    void OnFrame() override;
    void OnDestroyed() override { onDestroyed(); }

    FIELDS(tooltip, bottomArrow, tooltipText, enterTransition, leaveTransition, activeUpdate)

private:
    float touchTime = 0.0f;
};
