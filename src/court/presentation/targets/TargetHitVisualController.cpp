#include "court/presentation/targets/TargetHitVisualController.h"

#include <algorithm>

#include "platform/loop/Engine.h"

using namespace Platform;

namespace Gameplay {

void TargetHitVisualController::Write(Line line, const std::string& text, Color color) {
    lines[line].text->SetText(text);
    lines[line].back->SetText(text);
    lines[line].text->SetColor(color);
}

void TargetHitVisualController::ZeroChildrenLocalPosition() {
    for (const auto& child : Object().Children()) child->transform.localPosition = {};
}

void TargetHitVisualController::Show(std::initializer_list<Line> shown) {
    for (const Line line : {Points, Multiplier, ShotSpeed, Shot}) {
        lines[line].back->Object().SetActive(std::ranges::find(shown, line) != shown.end());
    }
}

void TargetHitVisualController::Animate(Vector3 from, std::initializer_list<Line> fading) {
    constexpr float Height = 2.0f, Seconds = 1.0f, FadedAlpha = 0.7f;
    // Stop the previous animation. Otherwise, it would hide the new texts when it ends.
    StopAnimations();
    Object().transform.SetPosition(from);
    Object().SetActive(true);
    Tweens& tweens = GetEngine().tweens;
    const auto height = [this](float y) {
        const Vector3 place = Object().transform.Position();
        Object().transform.SetPosition({place.x, y, place.z});
    };
    anims.push_back(tweens.FromTo(from.y, Height, Seconds, height).OnComplete([this] { Object().SetActive(false); }));
    for (const Line line : fading) {
        Text& text = *lines[line].text;
        anims.push_back(tweens.FromTo(1.0f, FadedAlpha, Seconds, [&text](float alpha) { text.SetAlpha(alpha); }));
    }
}

void TargetHitVisualController::StopAnimations() {
    for (Tween& anim : anims) anim.Kill();
    anims.clear();
}

void TargetHitVisualController::PlayStrokeSpeedTextOnly(Vector3 worldPosition, const std::string& message) {
    ZeroChildrenLocalPosition();
    Write(ShotSpeed, message, Color::White);
    Show({ShotSpeed});
    Animate(worldPosition, {ShotSpeed});
}

void TargetHitVisualController::PlayHitAnimationText(Vector3 worldPosition, const std::string& text, float fontSize) {
    ZeroChildrenLocalPosition();
    Write(Points, text, Color::White);
    lines[Points].text->SetFontSize(fontSize);
    lines[Points].back->SetFontSize(fontSize);
    Show({Points});
    Animate(worldPosition, {Points});
}

void TargetHitVisualController::PlayHitAnimation(Vector3 worldPosition, int32_t, int32_t, const std::string& message,
                                                 Color messageColor) {
    Write(Points, "", Color::White);
    for (const Line line : {Multiplier, Shot}) Write(line, "", messageColor);
    Write(ShotSpeed, message, messageColor);
    Show({Points, Multiplier, ShotSpeed, Shot});
    Animate(worldPosition, {Points, Multiplier, ShotSpeed, Shot});
}

}  // namespace Gameplay
