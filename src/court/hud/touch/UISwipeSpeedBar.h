#pragma once

#include "platform/data/Fields.h"
#include "platform/tween/Tween.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"

// Shows beside the court how hard the next stroke will be, and how hard the finger wanted it. Powers go from 0 to 1.
class UISwipeSpeedBar final : public Platform::Behaviour {
public:
    void Show();
    // After a moment.
    void Hide();
    void SetRatio(float used, float asked);
    // Hatches what lies between the two.
    void SetHachuratedRatio(float used, float asked);
    void HideHachuratedRatio() { hachuratedBar->Object().SetActive(false); }
    // Hatches what the score of the ball takes away, from above.
    void SetHachuratedRatioTop(float share);
    void HideHachuratedRatioTop() { hachuratedBarTop->Object().SetActive(false); }
    void SetColor(Platform::Color color) { imageBar->SetColor(color); }
    // Says in a word how hard the stroke was.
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
