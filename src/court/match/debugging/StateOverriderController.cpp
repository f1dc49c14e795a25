/*
 * Restarts a sandbox match from a scripted situation as often as a developer asks. Setup() has to
 * come first, because it provides the match and its replay system, and copies the match's state
 * into separate contexts. A restart then destroys the current state, rebuilds it from that copy,
 * applies the scripted differences and replaces the scheduled inputs. Finally, spectators are sent
 * the result through request entities.
 */
#include "court/match/debugging/StateOverriderController.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/sync/InputKinds.h"
#include "gameplay/sync/server/ECSServerReplayInputSystem.h"
#include "stage/Stage.h"

namespace Gameplay {

namespace {

// Calls visit for everything that makes up the state of a match: first the game state, then the balls, then the
// players.
template <class Visit>
void VisitState(Contexts& contexts, Visit visit) {
    visit(contexts.gameState(), GameStateMatcher::ECSGameState);
    visit(contexts.game(), GameMatcher::ECSBall);
    visit(contexts.game(), GameMatcher::ECSPlayer);
}

void CopyState(Contexts& from, Contexts& to) {
    VisitState(from, [&to](auto& context, const auto& matcher) {
        for (const auto* entity : context.GetGroup(matcher)) {
            // Balls and players both belong to the game context, so only the game state needs its
            // own branch. The choice is made at compile time because the entity types differ.
            if constexpr (std::is_same_v<std::decay_t<decltype(context)>, GameStateContext>) {
                entity->CopyTo(*to.gameState().CreateEntity(), true);
            } else {
                entity->CopyTo(*to.game().CreateEntity(), true);
            }
        }
    });
}

}  // namespace

void StateOverriderController::Setup(const MatchManager::SandboxMatch& match) {
    sandbox = match.match;
    replaySystem = &match.inputs;
    // Save before Play() changes anything, so that the copy holds the match without the scripted
    // differences.
    SaveClearState();
    Play();
}

void StateOverriderController::SaveClearState() { CopyState(sandbox.Contexts(), saveContexts); }

void StateOverriderController::DeleteState() {
    Contexts& contexts = sandbox.Contexts();
    for (const GameEntity* clock :
         contexts.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSGlobalClock, GameMatcher::ECSClock))) {
        // The clock isn't part of the saved state, so it is reset in place. Scripted inputs name
        // the tick in which they happen, and become due again once the count restarts at 0.
        clock->eCSClock().Tick = 0;
    }
    VisitState(contexts, [](auto& context, const auto& matcher) {
        for (auto* entity : context.GetGroup(matcher)) entity->Destroy();
    });
    // Timers aren't saved either. After a reset, the match has only those that Play() creates from
    // the script.
    for (TimeoutEntity* timer : contexts.timeout().GetEntities()) timer->Destroy();
    replaySystem->SetInputs({});
}

void StateOverriderController::ClearState() {
    // Copying creates new entities, so without this step the match would have each ball and player
    // twice.
    DeleteState();
    CopyState(saveContexts, sandbox.Contexts());
}

void StateOverriderController::Play() {
    Contexts& contexts = sandbox.Contexts();
    for (auto* state : contexts.gameState().GetGroup(GameStateMatcher::ECSGameState))
        PlaybackState.initialState.ApplyTo(*state);
    for (auto* ball : contexts.game().GetGroup(GameMatcher::ECSBall)) {
        PlaybackState.initialBallState.ApplyTo(*ball);
        // The blueprint may have changed the flight state, so the trajectory has to be generated
        // again.
        if (ball->hasECSFlightState()) ball->eCSFlightState().GenerateTrajectory();
    }
    for (const auto& timer : PlaybackState.initialTimeoutStates) timer.ApplyTo(*contexts.timeout().CreateEntity());
    // The position in the list determines the player: the first entry applies to id 1, the second
    // to id 2. An entry without a matching entity has no effect.
    int32_t id = 0;
    for (const ScriptedStateAsset::Player& player : PlaybackState.players) {
        for (auto* entity : contexts.game().GetEntitiesWithECSPlayer(++id)) player.initialState.ApplyTo(*entity);
    }

    std::vector<ReplayInput> inputs;
    for (const ScriptedStateAsset::Player& player : PlaybackState.players) {
        for (ReplayInput& input : AddInputToReplayInputs(player.inputs)) inputs.push_back(std::move(input));
    }
    replaySystem->SetInputs(std::move(inputs));
}

void StateOverriderController::ForceBroadcast() {
    Contexts& contexts = sandbox.Contexts();
    for (const GameEntity* spectator : contexts.game().GetGroup(GameMatcher::ECSSpectator)) {
        // Each call creates a separate request for one part of the state. With two players and one
        // ball, a spectator gets 1 + 2 + 1 = 4 requests.
        const auto request = [&]() -> RemoteStateEntity& {
            RemoteStateEntity& entity = *contexts.remoteState().CreateEntity();
            entity.AddECSResyncRecipient(spectator->eCSSpectator().Id);
            return entity;
        };
        request().setECSResyncGameState(true);
        for (const GameEntity* player : contexts.game().GetGroup(GameMatcher::ECSPlayer)) {
            request().AddECSResyncPlayer(player->eCSPlayer().Id);
        }
        for (const GameEntity* ball : contexts.game().GetGroup(GameMatcher::ECSBall)) {
            request().AddECSResyncBall(ball->eCSBall().Id);
        }
    }
}

std::vector<ReplayInput> StateOverriderController::AddInputToReplayInputs(
    std::span<const InputEntityBlueprintAsset> blueprints) {
    std::vector<ReplayInput> inputs;
    for (const InputEntityBlueprintAsset& blueprint : blueprints) {
        // Tries every kind of input, so a blueprint with components of two kinds yields two
        // inputs, and one with none yields nothing.
        AllInputKinds::ForEach([&]<class Kind>() {
            const auto* input = blueprint.Component<typename Kind::Input>();
            if (input) inputs.push_back(ReplayInput::Create(input->SimulationTick, Kind::message, *input));
        });
    }
    return inputs;
}

void StateOverriderController::OnFrame() {
    const bool isAsked = Platform::Stage::Of(GetEngine())->input.GetKey(Platform::Key::C);
    if (!isAsked || !sandbox.GameLoop()) return;
    ClearState();
    Play();
    // Spectators apply only one state per step, but this function runs in every frame. To avoid a backlog, send the
    // next state only after all previous ones have been sent.
    if (sandbox.Contexts().remoteState().GetGroup(RemoteStateMatcher::ECSResyncRecipient).Empty()) ForceBroadcast();
}

}  // namespace Gameplay
