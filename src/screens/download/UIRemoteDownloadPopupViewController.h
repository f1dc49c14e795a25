#pragma once

#include "platform/data/Fields.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/download/DownloadScreens.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/Slider.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

// Formats the progress of a download for players, such as "2/5 MB". Uses the largest unit in which the total size is at
// least 1.
class DownloadSize {
public:
    explicit DownloadSize(int64_t total);
    std::string ProgressText(int64_t downloaded) const;
    float ShareOf(int64_t downloaded) const;

private:
    std::string InUnit(int64_t bytes) const;

    int64_t total;
    double unit = 1.0;
    const char* unitName = " B";
};

class UIRemoteDownloadPopupView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::Text> title, headline, description, progressText, remaining;
    Platform::Ref<Platform::SceneObject> error;
    Platform::Ref<Platform::Button> retry, close;
    Platform::Ref<Platform::Slider> progressBar;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    Platform::Event<> Updated;  // raised every frame
    void OnFrame() override { Updated(); }

    FIELDS_AFTER(CanvasView, title, headline, description, progressText, remaining, error, retry, close, progressBar,
                 transitionEnter)
};

// The popup that covers a screen during a download. It shows the progress, and lets the player cancel the download, or
// retry it after an error.
class UIRemoteDownloadPopupViewController final : public UI::ViewControllerImplementation<UIRemoteDownloadPopupView> {
public:
    UIRemoteDownloadPopupViewController(UIRemoteDownloadPopupView& view, UIViewControllerFactory& screens,
                                        const RemoteDownloadRequest& request);

    struct Progress {
        bool isRunning;
        int64_t downloadedBytes;
        int64_t remainingSeconds;  // 0 if unknown
    };
    std::function<Progress()> ProgressCallback;  // called every frame
    std::function<void()> RetryCallback, CancelCallback;

    void SetupComplete() { Close(); }
    // Shows an error, and a button to retry the download. If `message` is empty, shows a generic error message.
    void SetupError(const std::string& message = {});

    void Present() override { TView().transitionEnter->Play(); }
    void Back() override;

private:
    void Update();
    void SetupProgress(int64_t downloadedBytes);
    void Retry();

    UIViewControllerFactory& screens;
    const DownloadSize size;
};

}  // namespace Marrowvale
