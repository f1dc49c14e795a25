#pragma once

#include "court/hud/basic/UIGameplayBasicView.h"
#include "gameplay/rules/loop/IGameLoopController.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "ui/views/ViewController.h"
#include "ui/wireframe/SceneWireframe.h"

// A practice screen that starts the match world when it is presented, and destroys the world when it is dismissed.
// Currently, no match uses this class: practice sessions have a UIGameplayEmptyViewController instead.
class UIGameplayBasicViewController final : public Marrowvale::UI::ViewControllerImplementation<UIGameplayBasicView> {
public:
    // All arguments except gameLoop must outlive this controller. Dismiss() destroys the game loop if it still exists.
    UIGameplayBasicViewController(UIGameplayBasicView& view, Gameplay::IGameLoopController& gameLoop,
                                  Marrowvale::UI::SceneWireframe& sceneWireframe, Analytics::IAppAnalytics& analytics)
        : ViewControllerImplementation(view),
          gameLoop(&gameLoop),
          sceneWireframe(sceneWireframe),
          analytics(analytics) {}

    // Sets a callback that runs when the screen is dismissed. The callback must destroy everything in the match world
    // except the game loop.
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
