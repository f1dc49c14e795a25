#pragma once

#include "court/hud/basic/UIGameplayBasicView.h"
#include "gameplay/rules/loop/IGameLoopController.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "ui/views/ViewController.h"
#include "ui/wireframe/SceneWireframe.h"

// The screen of target practice and of time trials, which bring what is seen on it. With it their world starts and
// ends.
class UIGameplayBasicViewController final : public Marrowvale::UI::ViewControllerImplementation<UIGameplayBasicView> {
public:
    // All but the loop outlives it.
    UIGameplayBasicViewController(UIGameplayBasicView& view, Gameplay::IGameLoopController& gameLoop,
                                  Marrowvale::UI::SceneWireframe& sceneWireframe, Analytics::IAppAnalytics& analytics)
        : ViewControllerImplementation(view),
          gameLoop(&gameLoop),
          sceneWireframe(sceneWireframe),
          analytics(analytics) {}

    // What else ends with the world.
    void SetDestroyObjectsCallback(std::function<void()> callback) { destroyObjects = std::move(callback); }
    Platform::Camera& UICamera() const { return TView().UICamera(); }

    void Present() override {
        gameLoop->Start();
        sceneWireframe.DismissLoading("loading");
    }
    void Dismiss() override {
        if (gameLoop) gameLoop->Object().Destroy();
        if (destroyObjects) destroyObjects();
    }
    void OnApplicationBackKeyPressed() override {}
    void OnApplicationPause(bool paused) override {
        if (paused) analytics.TrainingCampInterruptedOnApplicationPause();
    }

private:
    const Platform::Ref<Gameplay::IGameLoopController> gameLoop;
    Marrowvale::UI::SceneWireframe& sceneWireframe;
    Analytics::IAppAnalytics& analytics;
    std::function<void()> destroyObjects;
};
