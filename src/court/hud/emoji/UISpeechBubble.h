#pragma once

#include "court/hud/emoji/UIBubble.h"
#include "platform/data/Fields.h"

// A bubble with a player's phrase or a coach's text.
class UISpeechBubble final : public UIBubble {
public:
    Platform::Ref<Platform::SceneObject> speechPanel, arrow;
    Platform::Ref<Platform::RectTransform> background, arrowUp, arrowDown;
    Platform::Ref<Platform::Text> message;

    // Sets the bubble's size. Then moves the bubble to the left if it would extend beyond the canvas's right edge,
    // while the arrow keeps pointing at the speaker. Call this after placing the bubble.
    void SetScale(float scale) override;
    void ShowText(const std::string& text);
    void SetForfeit();

    // By default, the bubble is set up for the local player during a match. To use it for the opponent or at the end of
    // a match, call one of the next three functions once.
    void SetOpponent();
    void SetMatchEndPlayer();
    void SetMatchEndOpponent();

    FIELDS_AFTER(UIBubble, speechPanel, arrow, background, arrowUp, arrowDown, message)

private:
    void PointDown();
};
