#pragma once

#include "court/hud/emoji/UIBubble.h"
#include "platform/data/Fields.h"

// A short message of a player, or what a coach says.
class UISpeechBubble final : public UIBubble {
public:
    Platform::Ref<Platform::SceneObject> speechPanel, arrow;
    Platform::Ref<Platform::RectTransform> background, arrowUp, arrowDown;
    Platform::Ref<Platform::Text> message;

    // Once it has its place: it reaches back where the canvas ends, and still points at who speaks.
    void SetScale(float scale) override;
    void ShowText(const std::string& text);
    void SetForfeit();

    // One of these, once, for any other than the player in a match.
    void SetOpponent();
    void SetMatchEndPlayer();
    void SetMatchEndOpponent();

    FIELDS_AFTER(UIBubble, speechPanel, arrow, background, arrowUp, arrowDown, message)

private:
    void PointDown();
};
