#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"

// The base class of the bubbles that show emoji and phrases. A bubble updates its position in every frame, and replays
// its animation whenever it is shown.
class UIBubble : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::RectTransform> root;

    void SetUpdatePositionCallback(std::function<void()> callback) { updatePosition = std::move(callback); }
    void SetAnchor(Platform::Vector2 position) { root->SetAnchoredPosition(position); }
    virtual void SetScale(float scale) = 0;
    virtual void Hide() { Object().SetActive(false); }
    void SetParent(Platform::SceneObject& parent) { Object().SetParent(parent); }

    void OnFrame() override {
        if (updatePosition) updatePosition();
    }

    FIELDS(root)

protected:
    void Appear() {
        Object().SetActive(false);
        Object().SetActive(true);
    }
    // Prepares the bubble for the end screen, where positions are relative to the centre of the canvas.
    void AnchorForEndScreen(bool isOpponent) {
        root->SetPivot({isOpponent ? 1.0f : 0.0f, 0.0f});
        root->SetAnchors({0.5f, 0.5f});
    }

private:
    std::function<void()> updatePosition;
};
