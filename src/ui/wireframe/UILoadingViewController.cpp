#include "ui/wireframe/UILoadingViewController.h"

#include <algorithm>
#include <cmath>

#include "core/config/BuildInfo.h"
#include "core/device/MailUtil.h"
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

// Shows all hints in turn, beginning with a random one.
Platform::Task<> UILoadingViewController::ShowHints() {
    // There are no texts for the numbers 1 and 12.
    constexpr int Numbers[] = {2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 13, 14, 15, 16, 17, 18, 19};
    size_t index = std::uniform_int_distribution<size_t>(0, std::size(Numbers) - 1)(GetEngine().random);
    while (true) {
        hint->key = "loading_message_" + std::to_string(Numbers[index]);
        TView().SetupLoadingMessage(Framework::Of(GetEngine()).localize(hint->key));
        index = (index + 1) % std::size(Numbers);
        co_await GetEngine().Seconds(5.0);
    }
}

void UILoadingViewController::WriteToSupport() const {
    const Framework& framework = Framework::Of(GetEngine());
    const auto& application = GetEngine().application;
    framework.OpenAddress(Utils::MailUtil::SupportMailLink(
        application, Marrowvale::DeviceProfile::Load(application), framework.localize("settings_cs_label"),
        framework.localize("settings_cs_fill_in_label"), TView().publicId->GetText()));
}
