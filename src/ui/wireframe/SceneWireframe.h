#pragma once

#include "core/bundles/LoadProgress.h"
#include "core/tasks/TaskBarrier.h"
#include "ui/wireframe/KeyInput.h"
#include "ui/wireframe/Loading.h"
#include "ui/wireframe/UIBasicViewControllerFactory.h"

namespace Marrowvale::UI {

// Manages everything at the top level: a permanent window for views that belong to no screen, the root screen, and the
// loading screen. There is only one loading screen. It disappears when everyone who requested it has finished.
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
    // True until the first root screen is presented.
    bool IsStarting() const { return !rootScreen; }

    // Replaces the root screen and destroys the old one.
    void PresentViewController(ViewController& controller, const std::function<void()>& completion = {});
    void SetActiveScene(const std::string& name);
    // Shows a toast above everything else. It's placed above earlier toasts that are still visible.
    void ShowMessage(const std::string& message, std::function<void()> callback = {});
    // Makes new toasts appear higher than usual by this distance, so that they don't cover the lower part of a screen.
    void RaiseMessages(float height) { messageHeight = height; }

    // Shows the loading screen for the start of the program, which reports the progress of each part. If a loading
    // screen is already visible, pass it as `shown` to continue with it.
    void Start(std::shared_ptr<LoadProgressMap> progress, UILoadingViewController* shown = nullptr);
    Loading ShowLoading();
    // Like ShowLoading, but for work that starts and ends in different places. DismissLoading ends it. The requester's
    // id must be unique.
    void PresentLoadingView(const std::string& requester, bool showSupportButton = false);
    // Calls completion once the loading screen has disappeared. If this requester isn't loading, completion is called
    // at once, or never if the loading screen is still visible for others.
    virtual void DismissLoading(const std::string& requester, std::function<void()> completion = {});
    // The next three functions do nothing while there is no loading screen.
    void AddLoadProgress(LoadProgressPointer progress);
    void ShowProgressMessage(const std::string& message);
    void ShowId(const std::string& publicId);

    // Sets the handler that reports the back key. It must outlive this object, unless you replace it before.
    void SetAndroidInputHandler(IAndroidKeyInput* handler);
    void OnApplicationFocus(bool focused);
    void OnApplicationPause(bool paused);

    // Removes all views without calling any pending completions.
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
