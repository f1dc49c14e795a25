#pragma once

#include "court/hud/emoji/IUIBubblePositionCalculator.h"
#include "stage/rendering/Camera.h"
#include "stage/ui/layout/RectTransform.h"

// Over a character on the court, as a camera sees him.
class UICourtBubblePositionCalculator : public IUIBubblePositionCalculator {
public:
    // The height is that of the bubble's lower end over the court, in metres.
    void Setup(Platform::Ref<Platform::Camera> newCamera, Platform::SceneObject& character, float newHeight);
    void SetReferenceResolution(Platform::Vector2 resolution) override { referenceResolution = resolution; }

protected:
    // A share of the character's height up the screen, in pixels; z is his distance.
    Platform::Vector3 PointOver(float share) const;
    Platform::Vector2 ToCanvas(Platform::Vector2 pixels) const;
    float Distance() const { return PointOver(0.0f).z; }
    Platform::Vector2 ScreenSize() const;

private:
    Platform::Ref<Platform::Camera> camera;
    Platform::Ref<Platform::SceneObject> characterTransform;
    Platform::Vector2 referenceResolution{1.0f, 1.0f};
    float height = 0.0f;
};

class UIGameplayPlayerBubblePositionCalculator final : public UICourtBubblePositionCalculator {
public:
    Platform::Vector2 CalculateBubblePosition() const override;
    float CalculateBubbleScale() const override { return 15.0f / Distance(); }
};

// A bit to the left, and larger than the distance would have it.
class UIGameplayOpponentBubblePositionCalculator final : public UICourtBubblePositionCalculator {
public:
    Platform::Vector2 CalculateBubblePosition() const override;
    float CalculateBubbleScale() const override { return 25.0f / Distance(); }
};

// At the left edge while the winner is not in the picture.
class UIVictoryBubblePositionCalculator final : public UICourtBubblePositionCalculator {
public:
    Platform::Vector2 CalculateBubblePosition() const override;
    float CalculateBubbleScale() const override { return 1.0f; }
};

// Where a figure stands on the screen of a match's end, from the middle.
class UIMatchEndBubblePositionCalculator : public IUIBubblePositionCalculator {
public:
    void Setup(Platform::RectTransform& character) { characterTransform = &character; }
    Platform::Vector2 CalculateBubblePosition() const override;
    float CalculateBubbleScale() const override { return 1.0f; }
    void SetReferenceResolution(Platform::Vector2) override {}

private:
    Platform::Ref<Platform::RectTransform> characterTransform;
};

class UIMatchEndPlayerBubblePositionCalculator final : public UIMatchEndBubblePositionCalculator {};
class UIMatchEndOpponentBubblePositionCalculator final : public UIMatchEndBubblePositionCalculator {};
