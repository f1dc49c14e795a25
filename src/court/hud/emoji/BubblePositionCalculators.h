#pragma once

#include "court/hud/emoji/IUIBubblePositionCalculator.h"
#include "stage/rendering/Camera.h"
#include "stage/ui/layout/RectTransform.h"

// Calculates where to draw a speech bubble, so that it appears above a character on the court.
class UICourtBubblePositionCalculator : public IUIBubblePositionCalculator {
public:
    // `newHeight` is the height of the bubble's lower edge above the court, in metres.
    void Setup(Platform::Ref<Platform::Camera> newCamera, Platform::SceneObject& character, float newHeight);
    void SetReferenceResolution(Platform::Vector2 resolution) override { referenceResolution = resolution; }

protected:
    // Returns a point above the character, in screen pixels. If `share` is 0, the point is at the character's feet. If
    // `share` is 1, it is at the bubble's lower edge. The point's z is its distance from the camera.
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

// Places the opponent's bubble slightly to the left of the opponent. At the same distance from the camera, this bubble
// is larger than the local player's bubble.
class UIGameplayOpponentBubblePositionCalculator final : public UICourtBubblePositionCalculator {
public:
    Platform::Vector2 CalculateBubblePosition() const override;
    float CalculateBubbleScale() const override { return 25.0f / Distance(); }
};

// Places the bubble above the winner, or at the left edge of the screen while the winner isn't visible.
class UIVictoryBubblePositionCalculator final : public UICourtBubblePositionCalculator {
public:
    Platform::Vector2 CalculateBubblePosition() const override;
    float CalculateBubbleScale() const override { return 1.0f; }
};

// Places the bubble at the character's position on the end screen, relative to the centre of the screen.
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
