/*
 * Shows the power of a swipe as a bar with hatched areas, and briefly displays a word for it.
 * Delayed hiding and the word's animation run as tweens whose callbacks use this object, so they
 * are stopped when they are outdated or when the object is destroyed.
 */
#include "court/hud/touch/UISwipeSpeedBar.h"

#include "court/hud/touch/ReduceColorSaturation.h"
#include "platform/loop/Engine.h"

using namespace Platform;

namespace {

// The limits are checked from the top down, so 0.9 gives "Hard!", 0.7 gives "Soft!" and 0.5 gives
// "Lob!".
const char* NameOfPower(double power) {
    if (power > 0.95) return "Max!";
    if (power > 0.8) return "Hard!";
    return power > 0.6 ? "Soft!" : "Lob!";
}

void Resize(Picture& bar, float height) {
    bar.Object().SetActive(true);
    bar.GetRect().SetSizeDelta({bar.GetRect().SizeDelta().x, height});
}

}  // namespace

void UISwipeSpeedBar::OnCreated() {
    Hide();
    textFeedback->SetEnabled(false);
}

void UISwipeSpeedBar::OnDestroyed() {
    hiding.Kill();
    feedback.Kill();
}

void UISwipeSpeedBar::Show() {
    // A pending Hide() would otherwise switch off the bar that is shown here.
    hiding.Kill();
    Object().SetActive(true);
    SetRatio(0.0f, 0.0f);
    HideHachuratedRatio();
    HideHachuratedRatioTop();
}

void UISwipeSpeedBar::Hide() {
    constexpr float Delay = 0.5f;
    // If the bar is already waiting to be hidden, don't start the delay again.
    if (hiding.IsActive()) return;
    hiding = GetEngine().tweens.Wait(Delay, [this] {
        Object().SetActive(false);
        HideHachuratedRatio();
        HideHachuratedRatioTop();
    });
}

void UISwipeSpeedBar::SetRatio(float used, float asked) {
    imageBar->SetFillAmount(used);
    imageBarVazada->SetFillAmount(asked);
}

// On a bar 200 units high, 0.5 used and 0.8 asked give a hatched area 60 units high that starts at
// 100. `asked` must not be less than `used`, or the height becomes negative.
void UISwipeSpeedBar::SetHachuratedRatio(float used, float asked) {
    Resize(*hachuratedBar, (asked - used) * Height());
    hachuratedBar->GetRect().SetAnchoredPosition({0.0f, Height() * used});
}

void UISwipeSpeedBar::SetHachuratedRatioTop(float share) { Resize(*hachuratedBarTop, Height() * share); }

void UISwipeSpeedBar::ShowFeedback(float alpha) {
    TextEffect outline = textFeedback->Outline();
    outline.color.a = alpha;
    textFeedback->SetOutline(outline);
    textFeedback->SetAlpha(alpha);
}

// Takes the word and its colour from the bar, so SetRatio() and SetColor() must be called first.
// The text fades in for 0.3 seconds while it grows for 0.2, stays for 0.3 and fades out for 0.3,
// which makes 0.9 seconds in all.
void UISwipeSpeedBar::TriggerFeedback() {
    constexpr float Appearing = 0.3f, Growing = 0.2f, Staying = 0.3f;
    textFeedback->SetText(NameOfPower(imageBar->FillAmount()));
    textFeedback->SetColor(Gameplay::ReduceColorSaturation(imageBar->GetColor()));
    ShowFeedback(0.0f);
    Transform& place = textFeedback->Object().transform;
    place.localScale = {};
    textFeedback->SetEnabled(true);

    Tweens& tweens = GetEngine().tweens;
    const auto fade = [this](float alpha) { ShowFeedback(alpha); };
    // An older sequence would keep changing the same text, and would disable it too early.
    feedback.Kill();
    feedback = tweens.Sequence();
    feedback.Append(tweens.FromTo(0.0f, 1.0f, Appearing, fade));
    // OutBack lets the size overshoot 1 before it settles.
    feedback.Join(tweens.FromTo(0.0f, 1.0f, Growing, [&place](float size) { place.localScale = Vector3::One * size; })
                      .SetEase(Ease::OutBack));
    feedback.AppendInterval(Staying);
    feedback.Append(tweens.FromTo(1.0f, 0.0f, Appearing, fade));
    feedback.AppendCallback([this] { textFeedback->SetEnabled(false); });
}
