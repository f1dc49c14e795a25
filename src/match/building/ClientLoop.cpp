#include "match/building/ClientLoop.h"

#include "gameplay/simulation/gestures/GestureRecognizerController.h"
#include "gameplay/simulation/inputs/ECSPlayerInputSystems.h"
#include "gameplay/simulation/inputs/Hosting.h"
#include "gameplay/worlds/ClientRoots.h"

namespace Gameplay {

const PlayerControls* AddControls(MatchBelongings& belongings, Contexts& contexts, RowSystems& rows) {
    const MatchServices& services = belongings.services;
    if (!services.touchScreen) return nullptr;
    GameConfig& config = belongings.assets->Config;
    auto& gestures = belongings.CreateObject("GestureRecognizer")
                         .Add<GestureRecognizerController>(*services.touchScreen, services.engine.time);
    const auto& controls = belongings.Create<PlayerControls>(gestures, *services.view, belongings.Create<Hosting>());
    rows.Add<ECSPlayerInputSystems>(controls, config, contexts);
    return &controls;
}

GameLoopController& CreateClientLoop(const std::shared_ptr<MatchBelongings>& belongings,
                                     std::unique_ptr<Contexts> contexts, std::unique_ptr<Feature> fixed,
                                     std::unique_ptr<Feature> frame, RowSystems& handedIn) {
    auto late = std::make_unique<ECSClientLateUpdateSystems>(handedIn);
    auto postCamera = std::make_unique<ECSClientLateUpdatePostCameraSystems>(handedIn);
    handedIn.ExpectAllTaken();

    Platform::Scenes& scenes = belongings->services.engine.scenes;
    auto& loop = scenes.Create("GameLoop").Add<GameLoopController>();
    auto& postCameraLoop = scenes.Create("GameLoopPostCamera").Add<GameLoopPostCameraController>();
    loop.belongings = belongings;
    loop.ConstructLoop(std::move(contexts), std::move(fixed), std::move(frame), std::move(late));
    postCameraLoop.ConstructLoop(std::move(postCamera));
    loop.GameLoopPostCamera = &postCameraLoop;
    return loop;
}

}  // namespace Gameplay
