#include "ui/wireframe/UILoadingViewController.h"

#include <algorithm>
#include <cmath>

#include "core/config/BuildInfo.h"
#include "core/device/MailUtil.h"
#include "core/device/Preferences.h"
#include "ui/views/Framework.h"

using Marrowvale::UI::Framework;

namespace {

// The numbers of the hints. The first ones help most to win, so players get them before all others. There are no texts
// for the numbers 1 and 12.
constexpr int Hints[] = {2, 3, 4, 5, 15, 6, 7, 8, 9, 10, 11, 13, 14, 16, 17, 18, 19};
constexpr int HintCount = std::size(Hints), FirstHints = 5;

// Returns whether the player has read the first `count` hints. `read` has a bit for each hint.
bool HasReadAll(int32_t read, int count) {
    const int32_t all = (1 << count) - 1;
    return (read & all) == all;
}

// Returns the index of the next hint after `index` that the player hasn't read. There must be one.
int NextHint(int index, int32_t read) {
    const int choices = HasReadAll(read, FirstHints) ? HintCount : FirstHints;
    do index = (index + 1) % choices;
    while (read >> index & 1);
    return index;
}

}  // namespace

void UILoadingView::SetupLoadingMessage(const std::string& message) {
    loadingMessage->SetText(message);
    loadingMessage->Object().SetActive(true);
}

void UILoadingView::OnFrame() {
    constexpr float LongestFrame = 1.0f / 30.0f;
    const float furthest = lastValue + percentASecond * std::min(GetEngine().time.unscaledDeltaTime, LongestFrame);
    const float percent = std::min(loadProgress->LoadProgress() * 100.0f, furthest);
    if (std::abs(percent - lastValue) < 0.1f) return;
    lastValue = percent;
    loadingBar->SetValue(percent / 100.0f);
    percentage->SetText(std::to_string(Platform::Mathf::TruncateToInt(percent)) + "%");
}

UILoadingViewController::UILoadingViewController(UILoadingView& view)
    : ViewControllerImplementation(view), hint(&view.loadingMessage->Object().Add<LocalizedText>()) {
    const auto* build = Marrowvale::BuildInfo::Instance(GetEngine());
    view.loadingBar->SetRange(0.0f, 1.0f);  // also empties the bar
    view.version->SetText(GetEngine().application.version + "(" + build->BuildNumber() + ")");
    Subscribe(view.support->onClick, [this] { WriteToSupport(); });
}

void UILoadingViewController::Present() { hints = TView().StartRoutine(ShowHints()); }

// Shows a hint that the player hasn't read yet, and then the next ones. Saves which hints the player has read, because
// few loading screens last long enough for a second hint: otherwise, players would often get the same ones again.
Platform::Task<> UILoadingViewController::ShowHints() {
    constexpr double Shown = 5.0, Read = 1.0;  // in seconds
    const char* const Key = "ReadHints";       // the preference with a bit for each hint
    auto& preferences = Marrowvale::Preferences::Of(GetEngine());
    int index = std::uniform_int_distribution(0, HintCount - 1)(GetEngine().random);
    while (true) {
        int32_t read = preferences.GetInt(Key);
        if (HasReadAll(read, HintCount)) read = 0;
        index = NextHint(index, read);
        hint->key = "loading_message_" + std::to_string(Hints[index]);
        TView().SetupLoadingMessage(Framework::Of(GetEngine()).localize(hint->key));
        co_await GetEngine().Seconds(Read);
        preferences.SetInt(Key, read | 1 << index);
        preferences.Save();
        co_await GetEngine().Seconds(Shown - Read);
    }
}

void UILoadingViewController::WriteToSupport() const {
    const Framework& framework = Framework::Of(GetEngine());
    const auto& application = GetEngine().application;
    framework.OpenAddress(Utils::MailUtil::SupportMailLink(
        application, Marrowvale::DeviceProfile::Load(application), framework.localize("settings_cs_label"),
        framework.localize("settings_cs_fill_in_label"), TView().publicId->GetText()));
}
