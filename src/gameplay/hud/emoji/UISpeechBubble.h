#pragma once

#include "gameplay/hud/emoji/UIBubble.h"

// A short message of a player, or what a coach says.
class UISpeechBubble final : public UIBubble {
public:
    Platform::Ref<Platform::SceneObject> speechPanel, arrow;
    Platform::Ref<Platform::RectTransform> background, arrowUp, arrowDown;
    Platform::Ref<Platform::Text> message;

    void SetScale(float scale) override { speechPanel->transform.localScale = {scale, scale, 1.0f}; }
    void ShowText(const std::string& text);
    void SetForfeit();

    // One of these, once, for any other than the player in a match.
    void SetOpponent();
    void SetMatchEndPlayer();
    void SetMatchEndOpponent();

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        UIBubble::Describe(self, visit);
        visit("speechPanel", self.speechPanel);
        visit("arrow", self.arrow);
        visit("background", self.background);
        visit("arrowUp", self.arrowUp);
        visit("arrowDown", self.arrowDown);
        visit("message", self.message);
    }

private:
    void PointDown();
};
