#include "ui/wireframe/UILoadingViewController.h"

#include <algorithm>
#include <cmath>

#include "core/config/BuildInfo.h"
#include "core/device/MailUtil.h"
#include "core/device/Preferences.h"
#include "core/util/RandomChoice.h"
#include "ui/views/Framework.h"

using Marrowvale::UI::Framework;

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

// Shows all hints in turn, beginning with a random one that the player hasn't read yet. Otherwise, players would often
// get the same hints again, because few loading screens last long enough for a second one.
Platform::Task<> UILoadingViewController::ShowHints() {
    // The first five help most to win, so new players get them before all others. Hints 1 and 12 are left out, because
    // there are no texts for them.
    constexpr int Numbers[] = {2, 3, 4, 5, 15, 6, 7, 8, 9, 10, 11, 13, 14, 16, 17, 18, 19};
    constexpr int Count = std::size(Numbers), All = (1 << Count) - 1;
    constexpr int First = 5, AllFirst = (1 << First) - 1;
    constexpr double Shown = 5.0, Read = 1.0;  // in seconds
    const char* const Key = "ReadHints";       // the preference with a bit for each hint
    auto& preferences = Marrowvale::Preferences::Of(GetEngine());
    const int choices = (preferences.GetInt(Key) & AllFirst) == AllFirst ? Count : First;
    std::vector<int> read;
    for (int i = 0; i < choices; ++i) {
        if (preferences.GetInt(Key) >> i & 1) read.push_back(i);
    }
    int index = Utils::GetNewIndex(GetEngine().random, choices, read);
    while (true) {
        hint->key = "loading_message_" + std::to_string(Numbers[index]);
        TView().SetupLoadingMessage(Framework::Of(GetEngine()).localize(hint->key));
        co_await GetEngine().Seconds(Read);
        const int32_t known = preferences.GetInt(Key) | 1 << index;
        preferences.SetInt(Key, known == All ? 0 : known);
        co_await GetEngine().Seconds(Shown - Read);
        index = (index + 1) % Count;
    }
}

void UILoadingViewController::WriteToSupport() const {
    const Framework& framework = Framework::Of(GetEngine());
    const auto& application = GetEngine().application;
    framework.OpenAddress(Utils::MailUtil::SupportMailLink(
        application, Marrowvale::DeviceProfile::Load(application), framework.localize("settings_cs_label"),
        framework.localize("settings_cs_fill_in_label"), TView().publicId->GetText()));
}
