#include "court/hud/messages/StrokeSpeedView.h"

#include "platform/loop/Engine.h"
#include "platform/math/Mathf.h"
#include "stage/Stage.h"
#include "ui/views/Framework.h"

using namespace Platform;

void StrokeSpeedView::OnCreated() {
    // When the window changes between wide and tall, the new layout moves this view back to the right, so reset
    // isOnLeft.
    turning = Stage::Of(GetEngine())->screen.onTurned.Add([this](bool) { isOnLeft = false; });
}

void StrokeSpeedView::Show(float kilometresPerHour, float newPower, bool onLeft, StrokeVerdict verdict) {
    // `Hard` is the power that is marked by a line on the gauge. About a fifth of an average player's strokes are
    // harder than that.
    constexpr float Least = 0.1f, Hard = 0.5f, Hardest = 0.8f, SecondsToRise = 0.25f;
    if (onLeft != isOnLeft) Mirror();
    speed->SetText(std::to_string(Mathf::RoundToInt(kilometresPerHour)) + " km/h");
    showing->Play();
    rising.Kill();
    rising = GetEngine()
                 .tweens
                 .FromTo(0.0f, Mathf::Clamp(newPower, Least, 1.0f), SecondsToRise,
                         [this](float share) { power->SetAnchors({0.0f, 0.0f}, {1.0f, share}); })
                 .SetEase(Ease::OutCubic);
    // Usually, draw this view behind the players' speech bubbles. But if it shows a word about the stroke, draw it in
    // front, so that the word can be read.
    const bool wasRushed = verdict == StrokeVerdict::Rushed;
    if (!wasRushed && (newPower <= Hard || verdict == StrokeVerdict::Missed)) return Object().SetSiblingIndex(0);
    Object().SetAsLastSibling();
    const char* called = wasRushed ? "stroke_rushed" : newPower > Hardest ? "stroke_hardest" : "stroke_hard";
    auto& framework = Marrowvale::UI::Framework::Of(GetEngine());
    framework.Views().Repaint(word->text->Object(), wasRushed ? "Text.shout.warning" : "Text.shout.golden");
    word->ShowMessageAnimated(framework.localize(called));
}

void StrokeSpeedView::Mirror() {
    isOnLeft = !isOnLeft;
    for (RectTransform* part : {gauge.Get(), chip.Get(), word->Object().Get<RectTransform>()}) {
        const Vector2 from = part->AnchorMin(), to = part->AnchorMax(), place = part->AnchoredPosition();
        part->SetPivot({1.0f - part->Pivot().x, part->Pivot().y});
        part->SetAnchors({1.0f - to.x, from.y}, {1.0f - from.x, to.y});
        part->SetAnchoredPosition({-place.x, place.y});
    }
}
