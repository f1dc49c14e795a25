/*
 * Projects a character's place on the court to the screen and converts it to canvas units. Each
 * court calculator asks PointOver() for a share of the projected height and passes the pixels to
 * ToCanvas(). Setup() and SetReferenceResolution() must come first, otherwise fixed defaults are
 * used. The end screen's calculator skips all this and reads the character's local position.
 */
#include "court/hud/emoji/BubblePositionCalculators.h"

#include "platform/scene/SceneObject.h"
#include "stage/Stage.h"

using namespace Platform;

void UICourtBubblePositionCalculator::Setup(Ref<Camera> newCamera, SceneObject& character, float newHeight) {
    camera = newCamera;
    characterTransform = &character;
    height = newHeight;
}

Vector3 UICourtBubblePositionCalculator::PointOver(float share) const {
    // A depth of 1 instead of 0 keeps the bubble scales finite, because they divide by Distance().
    if (!camera || !characterTransform) return {0.0f, 0.0f, 1.0f};
    const Vector3 place = characterTransform->transform.Position();
    const Vector3 feet = camera->WorldToScreenPoint(place);
    // Uses the fixed height instead of adding it to the character's own y, so a jump barely moves
    // the bubble.
    const Vector3 head = camera->WorldToScreenPoint({place.x, height, place.z});
    // With the feet at y = 200 and the head at 400, a share of 1.025 gives 405.
    return {feet.x, feet.y + (head.y - feet.y) * share, feet.z};
}

Vector2 UICourtBubblePositionCalculator::ScreenSize() const {
    if (!camera) return {1.0f, 1.0f};
    const Screen& screen = Stage::Of(camera->GetEngine())->screen;
    return {static_cast<float>(screen.Width()), static_cast<float>(screen.Height())};
}

Vector2 UICourtBubblePositionCalculator::ToCanvas(Vector2 pixels) const {
    const Vector2 screen = ScreenSize();
    // The larger ratio applies to both axes: a 1000 x 500 canvas on a 2000 x 2000 screen gives
    // max(0.5, 0.25) = 0.5, so pixel 400 becomes 200.
    return pixels * std::max(referenceResolution.x / screen.x, referenceResolution.y / screen.y);
}

Vector2 UIGameplayPlayerBubblePositionCalculator::CalculateBubblePosition() const {
    const Vector3 point = PointOver(1.025f);
    return ToCanvas({point.x, point.y});
}

Vector2 UIGameplayOpponentBubblePositionCalculator::CalculateBubblePosition() const {
    const Vector3 point = PointOver(1.005f);
    // The 35 pixels are subtracted before the conversion, so they scale with the canvas.
    return ToCanvas({point.x - 35.0f, point.y});
}

Vector2 UIVictoryBubblePositionCalculator::CalculateBubblePosition() const {
    const Vector3 point = PointOver(0.98f);
    const Vector2 place = ToCanvas({point.x, point.y});
    const Vector2 screen = ScreenSize();
    const bool isInside = place.x >= 0.0f && place.x < screen.x && place.y >= 0.0f && place.y < screen.y;
    return isInside ? place : Vector2{0.0f, screen.y * 0.5f};
}

Vector2 UIMatchEndBubblePositionCalculator::CalculateBubblePosition() const {
    const Vector3 place = characterTransform->Object().transform.localPosition;
    return {place.x, place.y};
}
