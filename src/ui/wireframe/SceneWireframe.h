#pragma once

#include "core/bundles/LoadProgress.h"
#include "core/tasks/TaskBarrier.h"
#include "ui/wireframe/KeyInput.h"
#include "ui/wireframe/Loading.h"
#include "ui/wireframe/UIBasicViewControllerFactory.h"

namespace Marrowvale::UI {

// The root of all that the player sees: a window that is always there, for what belongs to no screen; the root screen;
// and one loading screen, shared by all who are busy, which goes when the last one has done.
class SceneWireframe : public Platform::Tracked {
public:
    // The factories must outlive it.
    SceneWireframe(UIBasicViewControllerFactory& factory, ITaskBarrierFactory& barriers);
    virtual ~SceneWireframe();
    SceneWireframe(const SceneWireframe&) = delete;

    Platform::Event<> presentedLoading, dismissedLoading;

    // The loading screen while there is one, else the root screen.
    ViewController* CurrentViewController() const;
    View& Window() const { return *window; }
    // Until the first root screen is there.
    bool IsStarting() const { return !rootScreen; }

    // In place of the present root screen, which is destroyed.
    void PresentViewController(ViewController& controller, const std::function<void()>& completion = {});
    void SetActiveScene(const std::string& name);
    // A toast above everything. It rises above earlier ones that are still there.
    void ShowMessage(const std::string& message, std::function<void()> callback = {});
    // Later ones stand so much higher than usual, for a screen with something to read at its foot.
    void RaiseMessages(float height) { messageHeight = height; }

    // Shows the loading screen for the start-up, which gives its progress part by part. One that is up already goes on.
    void Start(std::shared_ptr<LoadProgressMap> progress, UILoadingViewController* shown = nullptr);
    Loading ShowLoading();
    // For who begins in one place and ends in another: under an id that nobody else has.
    void PresentLoadingView(const std::string& requester, bool showSupportButton = false);
    // The completion runs once the loading screen has gone. Of a requester that never showed it, it is dropped.
    virtual void DismissLoading(const std::string& requester, std::function<void()> completion = {});
    // These do nothing while there is no loading screen.
    void AddLoadProgress(LoadProgressPointer progress);
    void ShowProgressMessage(const std::string& message);
    void ShowId(const std::string& publicId);

    // Where the back key comes from. It must outlive the wireframe, or be replaced before.
    void SetAndroidInputHandler(IAndroidKeyInput* handler);
    void OnApplicationFocus(bool focused);
    void OnApplicationPause(bool paused);

    // Takes everything away without calling anybody back.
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
