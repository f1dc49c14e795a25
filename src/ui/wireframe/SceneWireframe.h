#pragma once

#include "core/bundles/LoadProgress.h"
#include "core/tasks/TaskBarrier.h"
#include "ui/wireframe/KeyInput.h"
#include "ui/wireframe/Loading.h"
#include "ui/wireframe/UIBasicViewControllerFactory.h"

namespace Marrowvale::UI {

// Manages the top level of all views: the root screen, the loading screen, and a permanent window for views that belong
// to no screen. There is only one loading screen at a time. It disappears when everything that has requested it is
// done.
class SceneWireframe : public Platform::Tracked {
public:
    // The factories must outlive this object.
    SceneWireframe(UIBasicViewControllerFactory& factory, ITaskBarrierFactory& barriers);
    virtual ~SceneWireframe();
    SceneWireframe(const SceneWireframe&) = delete;

    Platform::Event<> presentedLoading, dismissedLoading;

    // Returns the loading screen if there is one, otherwise the root screen.
    ViewController* CurrentViewController() const;
    View& Window() const { return *window; }
    // Returns true until the first root screen has been presented.
    bool IsStarting() const { return !rootScreen; }

    // Replaces the root screen and destroys the old one.
    void PresentViewController(ViewController& controller, const std::function<void()>& completion = {});
    void SetActiveScene(const std::string& name);
    // Shows a toast above everything else. If earlier toasts are still visible, the new one appears above them.
    void ShowMessage(const std::string& message, std::function<void()> callback = {});
    // Makes new toasts appear higher than usual by this distance, so that they don't cover the lower part of the
    // screen.
    void RaiseMessages(float height) { messageHeight = height; }

    // Shows the loading screen while the program starts. `progress` reports the progress of each part of the program.
    // If a loading screen is already open, pass it as `shown` to continue using it.
    void Start(std::shared_ptr<LoadProgressMap> progress, UILoadingViewController* shown = nullptr);
    Loading ShowLoading();
    // Like ShowLoading(), but for work that starts and ends in different places. Call DismissLoading() with the same
    // requester when the work is done. Each requester's name must be unique.
    void PresentLoadingView(const std::string& requester, bool showSupportButton = false);
    // Call this when the requester's work is done. Once all requesters are done, closes the loading screen and calls
    // the completions that they have passed. If no loading screen is open, calls `completion` immediately. If a loading
    // screen is open but this requester never asked for it, ignores `completion`.
    virtual void DismissLoading(const std::string& requester, std::function<void()> completion = {});
    // The next three functions do nothing if no loading screen is open.
    void AddLoadProgress(LoadProgressPointer progress);
    void ShowProgressMessage(const std::string& message);
    void ShowId(const std::string& publicId);

    // Sets the handler that reports the back key. The handler must outlive this object, unless another handler replaces
    // it.
    void SetAndroidInputHandler(IAndroidKeyInput* handler);
    void OnApplicationFocus(bool focused);
    void OnApplicationPause(bool paused);

    // Destroys all views without calling any pending completion callbacks.
    virtual void Destroy();

protected:
    UIBasicViewControllerFactory& factory;

private:
    void DismissLoadingInternal(const std::function<void()>& completion);

    ITaskBarrierFactory& barriers;
    Platform::Ref<View> window;
    Platform::Ref<ViewController> rootScreen;
    Platform::Ref<UILoadingViewController> loadingScreen;
    std::vector<Platform::Ref<UIShortLivedMessageView>> notices;
    float messageHeight = 0.0f;
    std::unique_ptr<ITaskBarrier> requesters;
    int shownLoadings = 0;
    std::shared_ptr<LoadProgressMap> loadProgress;
    IAndroidKeyInput* inputHandler = nullptr;
};

}  // namespace Marrowvale::UI
