#include "ui/widgets/UIAnimatedClock.h"

#include "platform/loop/Engine.h"
#include "platform/tween/Easing.h"
#include "stage/ui/drawing/Graphic.h"

using namespace Platform;

void UIAnimatedClock::SetColor(Color color) {
    for (SceneObject* part : {&Object(), pointer ? &pointer->Object() : nullptr}) {
        Graphic* graphic = part ? part->Get<Graphic>() : nullptr;
        if (graphic) graphic->SetColor(color);
    }
}

void UIAnimatedClock::OnFrame() {
    constexpr float Wait = 1.0f, Turn = 0.7f;
    seconds += GetEngine().time.deltaTime;
    const float cycles = std::max(seconds - Wait, 0.0f) / (Turn + Wait), done = std::floor(cycles);
    const float turned = std::min((cycles - done) * (Turn + Wait) / Turn, 1.0f);
    const float angle = -90.0f * (std::fmod(done, 4.0f) + Easing(Ease::OutBack)(turned));
    for (const auto& hand : {pointer, pointerShadow}) {
        if (hand) hand->Object().transform.localRotation = Quaternion::AngleAxis(angle, Vector3::Forward);
    }
}

void UISpinner::OnFrame() {
    Quaternion& rotation = Object().transform.localRotation;
    rotation = rotation * Quaternion::AngleAxis(rotateSpeed * GetEngine().time.deltaTime, Vector3::Forward);
}
