/*
 * Switches between root screens and keeps one shared loading screen above them. Each piece of work
 * registers a requester name in a task barrier. DismissLoading() ticks the names off, and when
 * none is left, it closes the screen and runs the collected completions. The back key goes to the
 * root screen or its popup, and focus and pause events go to the root screen.
 */
#include "ui/wireframe/SceneWireframe.h"

#include "platform/loop/Engine.h"
#include "platform/scene/WhileAlive.h"
#include "stage/Stage.h"
#include "ui/blur/UILastPicture.h"
#include "ui/widgets/UIBackdropInputBlock.h"
#include "ui/wireframe/UILoadingFade.h"

namespace Marrowvale::UI {

SceneWireframe::SceneWireframe(UIBasicViewControllerFactory& factory, ITaskBarrierFactory& barriers)
    : factory(factory), barriers(barriers), window(&factory.CreateWindow()) {}

// The handler's callback captures this object, so it must be unsubscribed before the object is
// gone.
SceneWireframe::~SceneWireframe() { SetAndroidInputHandler(nullptr); }

ViewController* SceneWireframe::CurrentViewController() const {
    return loadingScreen ? loadingScreen.Get() : rootScreen.Get();
}

void SceneWireframe::PresentViewController(ViewController& controller, const std::function<void()>& completion) {
    if (rootScreen) {
        if (!loadingScreen) UILastPicture::Keep(factory.GetEngine());
        rootScreen->DismissImplementation();
    }
    controller.PresentImplementation();
    // The old screen is destroyed only after the new one has been presented. `controller` must
    // therefore not be the current root screen, or it would be destroyed here as well.
    if (rootScreen) rootScreen->Destroy();
    rootScreen = &controller;
    // Free unused assets a little later, because the old screen uses its assets until it's destroyed at the end of this
    // frame.
    auto& engine = factory.GetEngine();
    // Captures the engine instead of `this`, because this object might be gone when the wait ends.
    engine.tweens.Wait(0.1f, [&engine] {
        if (auto* stage = Platform::Stage::Of(engine)) stage->assets.DropUnused();
    });
    if (completion) completion();
}

void SceneWireframe::SetActiveScene(const std::string& name) {
    auto& scenes = factory.GetEngine().scenes;
    if (Platform::Scene* scene = scenes.Find(name)) scenes.SetActive(*scene);
}

void SceneWireframe::ShowMessage(const std::string& message, std::function<void()> callback) {
    UIShortLivedMessageView& notice = factory.CreateShortLivedMessage().TView();
    notice.Setup(message, std::move(callback));
    notice.Canvas().Update();  // calculates the toast's height, which FindPlaceAmong() needs
    // Drop the entries that have become null, so that FindPlaceAmong() gets only existing toasts.
    // The new toast is added after that call, so it isn't compared with itself.
    std::erase(notices, nullptr);
    notice.FindPlaceAmong(notices, messageHeight);
    notices.push_back(&notice);
}

void SceneWireframe::Start(std::shared_ptr<LoadProgressMap> progress, UILoadingViewController* shown) {
    loadProgress = std::move(progress);
    loadingScreen = shown;
    // Registers two requesters, so the loading screen stays until both "starting" and "metagame"
    // have been dismissed.
    PresentLoadingView("starting");
    PresentLoadingView("metagame");
}

Loading SceneWireframe::ShowLoading() {
    // The counter makes each name unique ("loading 1", "loading 2"), so overlapping calls don't
    // end each other's loading.
    const std::string requester = "loading " + std::to_string(++shownLoadings);
    PresentLoadingView(requester);
    return Loading(Platform::WhileAlive(this, [this, requester] { DismissLoading(requester); }));
}

void SceneWireframe::PresentLoadingView(const std::string& requester, bool showSupportButton) {
    if (!loadingScreen) {
        if (rootScreen) UILastPicture::KeepBeforeLoading(factory.GetEngine());
        loadingScreen = &factory.CreateLoadingViewController();
        loadingScreen->PresentImplementation();
        presentedLoading();
    }
    loadingScreen->TView().ShowSupportButton(showSupportButton);
    if (!requesters) {
        requesters = barriers.CreateTaskBarrier();
        requesters->DestroyCompletionAfterExecution();
        // The completions must wait until DismissLoading() has taken the barrier out of
        // `requesters`, so they are run by hand there.
        requesters->ExecuteCompletionManually();
    }
    requesters->AddTask(requester);
}

void SceneWireframe::DismissLoading(const std::string& requester, std::function<void()> completion) {
    if (!requesters || !requesters->HasTask(requester)) {
        if (!loadingScreen && completion) completion();
        return;
    }
    requesters->TaskDone(requester);
    // The completion is stored even if others are still loading. After Start(), dismissing
    // "starting" only stores its completion. Dismissing "metagame" then closes the screen and runs
    // the completions of both.
    if (completion) requesters->AddCompletion(std::move(completion));
    if (!requesters->CompletedTasks()) return;
    // Reset `requesters` before the callbacks run, because one of them might show the loading screen again.
    const std::shared_ptr<ITaskBarrier> finished = std::move(requesters);
    loadProgress.reset();
    // The lambda shares ownership of the barrier, which keeps it alive while its completions run.
    // A unique_ptr wouldn't do, because std::function needs a copyable callable.
    DismissLoadingInternal([finished] { finished->ExecuteCompletion(); });
}

void SceneWireframe::DismissLoadingInternal(const std::function<void()>& completion) {
    if (!loadingScreen) return completion();
    // Clear `loadingScreen` before anything else runs. A completion that asks for loading again
    // then gets a new screen instead of the one that is leaving.
    UILoadingViewController& leaving = *std::exchange(loadingScreen, nullptr);
    leaving.Dismiss();
    Platform::SceneObject& view = leaving.GetView().Object();
    if (UILastPicture::HidesLoading(factory.GetEngine())) {
        view.Destroy();
    } else {
        view.Add<UILoadingFade>();
    }
    completion();
    // Fires after the completions, so a new loading screen might already be open by then.
    dismissedLoading();
}

void SceneWireframe::AddLoadProgress(LoadProgressPointer progress) {
    if (!loadingScreen) return;
    if (!loadProgress) loadProgress = std::make_shared<LoadProgressMap>();
    loadProgress->AddLoadProgress(std::move(progress));
    loadingScreen->TView().SetupLoadProgress(loadProgress);
}

void SceneWireframe::ShowProgressMessage(const std::string& message) {
    if (loadingScreen) loadingScreen->TView().SetupProgressMessage(message);
}

void SceneWireframe::ShowId(const std::string& publicId) {
    if (loadingScreen) loadingScreen->TView().SetupPublicId(publicId);
}

void SceneWireframe::SetAndroidInputHandler(IAndroidKeyInput* handler) {
    // The previous handler is still used here, so it must exist until it has been replaced.
    if (inputHandler) inputHandler->Unsubscribe();
    inputHandler = handler;
    if (!handler) return;
    // Ignore the back key if a tap would have no effect either: while a loading screen or an invisible touch block
    // covers everything.
    const auto onBackKey = [this] {
        if (!rootScreen || loadingScreen || UIBackdropInputBlock::IsUp(factory.GetEngine())) return;
        // An attached popup gets the key instead of the root screen.
        ViewController* popup = rootScreen->AttachedPopup();
        (popup ? *popup : *rootScreen).OnApplicationBackKeyPressed();
    };
    handler->Subscribe(onBackKey, [] {});
}

void SceneWireframe::OnApplicationFocus(bool focused) {
    if (rootScreen) rootScreen->OnApplicationFocusInternal(focused);
}

void SceneWireframe::OnApplicationPause(bool paused) {
    if (rootScreen) rootScreen->OnApplicationPauseInternal(paused);
}

void SceneWireframe::Destroy() {
    if (rootScreen) {
        rootScreen->Dismiss();
        rootScreen->Destroy();
    }
    // Drop the barrier first, so that its completions aren't run. A Loading that ends later finds
    // no requesters and does nothing.
    requesters.reset();
    if (loadingScreen) DismissLoadingInternal([] {});
    if (window) window->Destroy();
    SetAndroidInputHandler(nullptr);
}

}  // namespace Marrowvale::UI
