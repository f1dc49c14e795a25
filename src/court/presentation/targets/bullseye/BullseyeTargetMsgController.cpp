#include "court/presentation/targets/bullseye/BullseyeTargetMsgController.h"

#include "platform/loop/Engine.h"
#include "stage/rendering/CommonProperties.h"

using namespace Platform;

namespace Gameplay {

void BullseyeTargetMsgController::Setup(const std::string& message, Vector2 courtPosition, bool green) {
    constexpr Color Green{0.16470589f, 1.0f, 0.0f};
    constexpr float Height = 4.0f, HitPointSize = 0.15f, Appearing = 0.2f, Rising = 1.0f;
    Object().SetActive(true);
    Object().transform.localPosition = {courtPosition.x, 0.0f, courtPosition.y};
    canvas->transform.localPosition = {};
    text->SetText(message);
    text->SetColor((green ? Green : Color::White).WithAlpha(0.0f));

    Tweens& tweens = GetEngine().tweens;
    animSequence.Kill();
    animSequence = tweens.Sequence();
    animSequence.Insert(0.0f, tweens.FromTo(0.0f, 1.0f, Appearing, [this](float shown) {
        text->SetAlpha(shown);
        hitPoint->Object().transform.localScale = Vector3::One * (shown * HitPointSize);
    }));
    animSequence.Insert(0.0f, tweens.FromTo(0.0f, Height, Rising, [this](float height) {
        canvas->transform.localPosition = {0.0f, height, 0.0f};
    }));
    animSequence.Insert(0.0f, tweens.FromTo(1.0f, 0.0f, Rising, [this](float shown) {
        hitPoint->values.Set(Properties::Color, Color::White.WithAlpha(shown));
    }));
    animSequence.Insert(Rising, tweens.FromTo(1.0f, 0.0f, Appearing, [this](float shown) { text->SetAlpha(shown); }));
    animSequence.AppendCallback([this] { Object().SetActive(false); });
}

}  // namespace Gameplay
