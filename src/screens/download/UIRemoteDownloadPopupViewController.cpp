#include "screens/download/UIRemoteDownloadPopupViewController.h"

#include <algorithm>

#include "core/util/NumberText.h"
#include "model/text/MetagameUtil.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

DownloadSize::DownloadSize(int64_t total) : total(total) {
    for (const char* larger : {" KB", " MB", " GB"}) {
        if (static_cast<double>(total) < unit * 1024.0) break;
        unit *= 1024.0;
        unitName = larger;
    }
}

std::string DownloadSize::InUnit(int64_t bytes) const {
    return Utils::FormatNumber(static_cast<double>(bytes) / unit, {.isGrouped = true});
}

std::string DownloadSize::ProgressText(int64_t downloaded) const {
    return InUnit(downloaded) + "/" + InUnit(total) + unitName;
}

float DownloadSize::ShareOf(int64_t downloaded) const {
    if (total <= 0) return 0.0f;
    return static_cast<float>(std::min(static_cast<double>(downloaded) / static_cast<double>(total), 1.0));
}

UIRemoteDownloadPopupViewController::UIRemoteDownloadPopupViewController(UIRemoteDownloadPopupView& view,
                                                                         UIViewControllerFactory& screens,
                                                                         const RemoteDownloadRequest& request)
    : ViewControllerImplementation(view), screens(screens), size(request.totalSize) {
    view.title->SetText(request.title);
    view.headline->SetText(request.headline);
    view.headline->Object().SetActive(!request.headline.empty());
    view.description->SetText(request.description);
    Subscribe(view.Updated, [this] { Update(); });
    Subscribe(view.close->onClick, [this] { Back(); });
    Subscribe(view.retry->onClick, [this] { Retry(); });
    Retry();
}

void UIRemoteDownloadPopupViewController::Update() {
    if (!ProgressCallback) return;
    const Progress progress = ProgressCallback();
    if (!progress.isRunning) return;
    SetupProgress(progress.downloadedBytes);
    TView().remaining->Object().SetActive(progress.remainingSeconds > 0);
    if (progress.remainingSeconds <= 0) return;
    const std::chrono::seconds seconds(progress.remainingSeconds);
    TView().remaining->SetText(screens.Say("download_remaining_timer", {Metagame::MetagameUtil::PrettyStringFromSeconds(
                                                                           seconds, screens.services.texts)}));
}

void UIRemoteDownloadPopupViewController::SetupProgress(int64_t downloadedBytes) {
    TView().progressText->SetText(size.ProgressText(downloadedBytes));
    TView().progressBar->SetValue(size.ShareOf(downloadedBytes));
}

void UIRemoteDownloadPopupViewController::SetupError(const std::string& message) {
    TView().remaining->Object().SetActive(false);
    TView().progressText->SetText(message.empty() ? screens.Say("download_failed_message") : message);
    TView().progressBar->SetValue(0.0f);
    TView().error->SetActive(true);
    TView().retry->Object().SetActive(true);
}

void UIRemoteDownloadPopupViewController::Retry() {
    SetupProgress(0);
    for (const auto& part : {&TView().remaining->Object(), TView().error.Get(), &TView().retry->Object()})
        part->SetActive(false);
    if (RetryCallback) RetryCallback();
}

void UIRemoteDownloadPopupViewController::Back() {
    const auto cancelled = CancelCallback;
    Close();
    if (cancelled) cancelled();
}

}  // namespace Marrowvale
