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

// While the C key is held, resets a sandbox match to PlaybackState in every frame, and schedules the inputs that
// PlaybackState contains.
class StateOverriderController final : public Platform::Behaviour {
public:
    // Call this when the sandbox match has been built. The match may be destroyed before this object.
    void Setup(const MatchManager::SandboxMatch& match);

    Contexts& RuntimeContexts() const { return sandbox.Contexts(); }
    ScriptedStateAsset PlaybackState;

    // Adds copies of the game state, the balls and the players to the saved state. ClearState() replaces the match's
    // state with everything that has been saved.
    void SaveClearState();
    void DeleteState();
    void ClearState();
    void Play();
    // Sends the complete state to all spectators.
    void ForceBroadcast();
    // Converts inputs from blueprints into the format that ECSServerReplayInputSystem replays.
    static std::vector<ReplayInput> AddInputToReplayInputs(std::span<const InputEntityBlueprintAsset> blueprints);

    void OnFrame() override;

private:
    Server::GameMatch sandbox;
    ECSServerReplayInputSystem* replaySystem = nullptr;  // valid while the sandbox exists
    Contexts saveContexts;
};

}  // namespace Gameplay
