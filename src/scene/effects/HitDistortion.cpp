/*
 * Plays one ripple per trigger. TriggerDistortion stores the place and the start time and enables
 * the effect; from then on, OnRenderImage derives the progress from the clock for each picture and
 * disables the effect once the duration is over. The effect needs a Camera on its own object.
 */
#include "scene/effects/HitDistortion.h"

#include "platform/loop/Engine.h"

using namespace Platform;

void HitDistortion::TriggerDistortion(Vector3 worldPosition) {
    position = worldPosition;
    startTime = GetEngine().time.time;
    SetEnabled(true);
}

void HitDistortion::OnRenderImage(const Picture& source, const RenderTexture* destination) {
    const auto elapsed = static_cast<float>(GetEngine().time.time - startTime);
    // Also true for a duration of 0, so the division below is never by 0, and for an effect that
    // was enabled without a trigger, because its start time is minus infinity. The picture must
    // still reach the destination, hence the copy.
    if (!(elapsed < duration)) {
        Copy(source, destination);
        SetEnabled(false);
        return;
    }
    const float progress = elapsed / duration;
    const Camera& camera = *Object().Get<Camera>();
    const Screen& screen = Stage::Of(GetEngine())->screen;
    const auto width = static_cast<float>(screen.Width()), height = static_cast<float>(screen.Height());
    const auto seen = [&](Vector3 place) {
        const Vector3 point = camera.WorldToScreenPoint(place);
        return Vector3{point.x / width, point.y / height, point.z};
    };
    // Projects a second point, half the size to the camera's right, so that the ripple shrinks on
    // the screen with distance.
    const Vector3 middle = seen(position), edge = seen(position + Object().transform.Right() * (size * 0.5f));
    const float radius = Vector2{edge.x - middle.x, edge.y - middle.y}.Magnitude();
    ShaderValues& values = Material().values;
    values.Set("_ScreenPos", Vector4{middle.x, middle.y, middle.z, 0.0f});
    values.Set("_Aspect", height / width);
    values.Set("_Size", sizeAnim.Evaluate(progress) * 2.0f * radius + 0.001f);
    values.Set("_Intensity", intensityAnim.Evaluate(progress) * intensity);
    values.Set("_NormalTex", distortionTex);
    Draw(source, destination, 0);
}
