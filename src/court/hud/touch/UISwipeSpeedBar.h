#pragma once

#include "platform/data/Fields.h"
#include "platform/tween/Tween.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"

// A bar next to the court that shows the power of the player's next stroke. In its functions, `asked` is the power of
// the player's swipe, and `used` is the power that the stroke will really have. Both are from 0 to 1.
class UISwipeSpeedBar final : public Platform::Behaviour {
public:
    void Show();
    // Hides the bar after half a second.
    void Hide();
    void SetRatio(float used, float asked);
    // Draws hatching over the part of the bar between `used` and `asked`.
    void SetHachuratedRatio(float used, float asked);
    void HideHachuratedRatio() { hachuratedBar->Object().SetActive(false); }
    // Draws hatching over the top of the bar. `share` is the part of the power that isn't available, because the ball
    // is difficult to hit.
    void SetHachuratedRatioTop(float share);
    void HideHachuratedRatioTop() { hachuratedBarTop->Object().SetActive(false); }
    void SetColor(Platform::Color color) { imageBar->SetColor(color); }
    // Shows a word for the power of the stroke, such as "Hard!".
    void TriggerFeedback();

    void OnCreated() override;
    void OnDestroyed() override;

    FIELDS(imageBar, textFeedback, hachuratedBar, hachuratedBarTop, imageBarVazada)

private:
    float Height() const { return imageBar->GetRect().Size().y; }
    void ShowFeedback(float alpha);

    Platform::Ref<Platform::Picture> imageBar, hachuratedBar, hachuratedBarTop, imageBarVazada;
    Platform::Ref<Platform::Text> textFeedback;
    Platform::Tween hiding;
    Platform::TweenSequence feedback;
};
