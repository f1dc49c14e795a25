#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"

// The base of what players say: a bubble that is placed anew in every frame. Each show lets it appear anew.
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
    // On the screen of a match's end, where they have places of their own.
    void StandAtMatchEnd(bool isOpponent) {
        root->SetPivot({isOpponent ? 1.0f : 0.0f, 0.0f});
        root->SetAnchors({0.5f, 0.5f});
    }

private:
    std::function<void()> updatePosition;
};
