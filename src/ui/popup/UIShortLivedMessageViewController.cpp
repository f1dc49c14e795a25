/*
 * Gives a toast its text and duration, finds it a place among earlier toasts, and destroys it when
 * its fade is over. Setup() must come before FindPlaceAmong(), which compares the texts.
 */
#include "ui/popup/UIShortLivedMessageViewController.h"

#include <algorithm>
#include <map>

#include "ui/popup/ReadingTime.h"

void UIShortLivedMessageView::Setup(const std::string& text, std::function<void()> onGone) {
    message->SetText(text);
    // Only ever lengthens the delay: 50 letters need 3 seconds, but a longer delay stays.
    leaving->delay = std::max(leaving->delay, Marrowvale::UI::SecondsToRead(text));
    callback = std::move(onGone);
}

void UIShortLivedMessageView::FindPlaceAmong(const std::vector<Platform::Ref<UIShortLivedMessageView>>& earlier,
                                             float lowest) {
    constexpr float Gap = 16.0f;
    const auto heightOf = [](const auto& notice) { return notice.leaving->GetRect().Size().y + Gap; };
    std::map<float, float> taken;  // maps the bottom of each visible toast to its top
    for (const auto& other : earlier) {
        if (other->message->GetText() == message->GetText()) other->place->alpha = 0.0f;
        if (other->place->alpha == 0.0f) continue;
        const float bottom = other->place->GetRect().AnchoredPosition().y;
        taken[bottom] = bottom + heightOf(*other);
    }
    // Goes upwards, as the map is sorted by bottom. With toasts at 0 to 66 and 140 to 206, one
    // that needs 66 moves from 0 to 66 and stops, since 132 is below 140.
    for (const auto& [bottom, top] : taken) {
        if (lowest + heightOf(*this) <= bottom) break;
        lowest = std::max(lowest, top);
    }
    place->GetRect().SetAnchoredPosition({0.0f, lowest});
}

void UIShortLivedMessageView::OnStart() {
    fade->Play(0.0, [this] {
        Destroy();
        if (callback) callback();
    });
}
