/*
 * Starts a scene in two steps: OnStart begins to load the assets, and the callback runs the Begin
 * of the derived scene when they are there. Derived scenes pass their presentation parts through
 * WithOptions or WithView, which append what the options ask for.
 */
#include "app/scenes/DevelopmentScene.h"

#include "app/scenes/CloseView.h"
#include "core/logging/Logger.h"
#include "court/match/scripted/WindowFinger.h"
#include "net/transport/KcpTransport.h"
#include "platform/data/DataError.h"

namespace App {

void DevelopmentScene::OnStart() {
    Net::KcpTransport::Instance(GetEngine())->settings.conditions = options.network;
    device.emplace(GetEngine(), [this] {
        // The callback uses `device`, so it must not run before `emplace` has returned. The
        // drawings are switched on before Begin creates a match.
        if (options.showsDrawings) device->ShowDebugDrawings();
        try {
            Begin();
        } catch (const Platform::DataError& error) {
            Logger::LogError(error, "Cannot show the scene");
            GetEngine().Quit();
        }
    });
}

Gameplay::PresentationParts DevelopmentScene::WithOptions(Gameplay::PresentationParts parts) const {
    if (options.isScripted) {
        parts.push_back([seed = options.seed.value_or(1)](Gameplay::MatchPresentation& match) {
            Gameplay::AddScriptedFinger(match, seed);
        });
    }
    return WithView(std::move(parts));
}

Gameplay::PresentationParts DevelopmentScene::WithView(Gameplay::PresentationParts parts) const {
    // Tests whether the option is set, not its value: false also adds a camera, beside the local
    // player.
    if (options.closeToOpponent) {
        parts.push_back([ofOpponent = *options.closeToOpponent](Gameplay::MatchPresentation& match) {
            AddCloseView(match, ofOpponent);
        });
    }
    return parts;
}

}  // namespace App
