#pragma once

#include <memory>
#include <span>

#include "court/match/debugging/ScriptedStateAsset.h"
#include "ecs/blueprints/EntityBlueprintAsset.h"
#include "ecs/contexts/Contexts.h"
#include "match/building/MatchManager.h"
#include "net/replay/ReplayInput.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

// Puts a sandbox match back to how it began, as long as the C key is held, and from there into the playback state,
// whose players do what it says.
class StateOverriderController final : public Platform::Behaviour {
public:
    // From the moment on at which the sandbox is built. It may end before this does.
    void Setup(const MatchManager::SandboxMatch& match);

    Contexts& RuntimeContexts() const { return sandbox.Contexts(); }
    ScriptedStateAsset PlaybackState;

    // Remembers game state, ball and players, beside what was remembered before.
    void SaveClearState();
    void DeleteState();
    void ClearState();
    void Play();
    // Sends every spectator all that there is.
    void ForceBroadcast();
    // What the blueprints hold, as the replay input system takes it.
    static std::vector<ReplayInput> AddInputToReplayInputs(std::span<const InputEntityBlueprintAsset> blueprints);

    void OnFrame() override;

private:
    Server::GameMatch sandbox;
    ECSServerReplayInputSystem* replaySystem = nullptr;  // as long as the sandbox is there
    Contexts saveContexts;
};

}  // namespace Gameplay
