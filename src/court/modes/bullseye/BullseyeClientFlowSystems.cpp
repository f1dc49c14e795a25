#include "court/modes/bullseye/BullseyeClientFlowSystems.h"

#include "court/hud/bullseye/BullseyePanels.h"
#include "court/hud/bullseye/UIBullseyeHUDView.h"
#include "court/presentation/cameras/BullseyeCamera.h"
#include "court/presentation/targets/bullseye/BullseyeTargetController.h"
#include "ecs/components/SoundRequests.h"
#include "ecs/generated/components/bullseye.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/input.h"
#include "flight/FixedStep.h"
#include "gameplay/simulation/bullseye/BullseyeMatchSetupController.h"
#include "net/client/IGameplayClient.h"
#include "net/messages/InputMessage.h"
#include "platform/scene/WhileAlive.h"

namespace Gameplay {

namespace {

int32_t Steps(float seconds) { return Platform::Mathf::CeilToInt(seconds / FixedStep::Seconds()); }

const Ecs::Group<GameStateEntity>& In(Contexts& contexts, Ecs::ComponentMatcher<GameStateEntity> state) {
    return contexts.gameState().GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSBullseyeMatchSetup,
                                                                 GameStateMatcher::ECSBullseyeStateCounter,
                                                                 GameStateMatcher::ECSClock, state));
}
const Ecs::Group<GameEntity>& Connections(Contexts& contexts) {
    return contexts.game().GetGroup(GameMatcher::ECSBullseyeClient);
}
const Ecs::Group<GameEntity>& Huds(Contexts& contexts) {
    return contexts.game().GetGroup(GameMatcher::ECSBullseyeHUDView);
}

}  // namespace

ECSBullseyeClientGameIntroSystem::ECSBullseyeClientGameIntroSystem(Contexts& contexts)
    : targets(contexts.game()),
      matches(Needs(In(contexts, GameStateMatcher::ECSBullseyeStateGameIntro))),
      cameras(contexts.game().GetGroup(GameMatcher::ECSBullseyeCamera)),
      setupViews(contexts.game().GetGroup(GameMatcher::ECSBullseyeSetupView)) {}

void ECSBullseyeClientGameIntroSystem::Execute() {
    constexpr float TargetSeconds = 2.0f;
    GameStateEntity* match = matches.GetSingleEntity();
    const GameEntity* entity = cameras.GetSingleEntity();
    if (!match || !entity) return;
    BullseyeCamera& camera = *entity->eCSBullseyeCamera().Camera;
    int32_t& state = match->eCSBullseyeStateCounter().Counter;
    switch (state) {
        case CameraIntroStart:
            camera.Object().SetActive(true);
            camera.PlayIntro();
            break;
        case TargetOpen: {
            size_t index = 0;
            for (GameEntity* target : targets) {
                TargetSetup(match->eCSBullseyeMatchSetup().Setup->Turn().front(), index++, *target);
                target->setECSInGame(true);
            }
            targets.Open();
            match->eCSClock().Tick = 0;
            break;
        }
        case TargetMoveWait:
            if (match->eCSClock().Tick < Steps(TargetSeconds)) return;
            break;
        case CameraContinueStart: camera.PlayStarting(); break;
        default:
            if (camera.IsAnimating()) return;
            targets.Close();
            camera.SetMainCamera();
            match->setECSBullseyeStateGameIntro(false);
            match->setECSBullseyeStateGameWaiting(true);
            if (const GameEntity* setup = setupViews.GetSingleEntity()) setup->eCSBullseyeSetupView().View->ShowView();
            return;
    }
    ++state;
}

ECSBullseyeClientGameStartingSystem::ECSBullseyeClientGameStartingSystem(Contexts& contexts)
    : matches(Needs(In(contexts, GameStateMatcher::ECSBullseyeStateGameStarting))),
      connections(Connections(contexts)),
      huds(Huds(contexts)) {}

void ECSBullseyeClientGameStartingSystem::Execute() {
    constexpr float GameStartSeconds = 4.0f, GameReadySeconds = 6.0f;
    const GameStateEntity* match = matches.GetSingleEntity();
    const GameEntity* hud = huds.GetSingleEntity();
    if (!match || !hud || connections.Empty()) return;
    UIBullseyeHUDView& view = *hud->eCSBullseyeHUDView().View;
    const int32_t step = match->eCSBullseyeStateCounter().Counter++;
    if (step == 0) {
        view.startImmediately = Platform::WhileAlive(this, [this] { StartImmediately(); });
        view.IntroStarted();
    } else if (step == Steps(GameStartSeconds)) {
        view.GameplayStarted();
    } else if (step >= Steps(GameReadySeconds)) {
        StartImmediately();
    }
}

void ECSBullseyeClientGameStartingSystem::StartImmediately() {
    GameStateEntity* match = matches.GetSingleEntity();
    const GameEntity* connection = connections.GetSingleEntity();
    const GameEntity* hud = huds.GetSingleEntity();
    if (!match || !connection || !hud) return;
    hud->eCSBullseyeHUDView().View->GameplayStarted();
    match->setECSBullseyeStateGameStarting(false);
    match->setECSBullseyeStateRoundPrepare(true);
    connection->eCSBullseyeClient().Value->SendReadyForMatch();
}

ECSBullseyeClientRoundStartingSystem::ECSBullseyeClientRoundStartingSystem(Contexts& contexts)
    : round(contexts),
      targets(contexts.game()),
      matches(Needs(In(contexts, GameStateMatcher::ECSBullseyeStateRoundStarting))),
      huds(Huds(contexts)),
      disconnections(contexts.game().GetGroup(GameMatcher::ECSBullseyeClientDisconnected)),
      setups(contexts.game().GetGroup(GameMatcher::ECSBullseyeStateSetupMessage)) {}

void ECSBullseyeClientRoundStartingSystem::Execute() {
    GameStateEntity* match = matches.GetSingleEntity();
    const GameEntity* hud = huds.GetSingleEntity();
    if (!match || !hud || !round.IsPlayable()) return;
    // The ball machine doesn't shoot while the connection is lost, so the round would never end. Go back to preparing
    // the round, because the server announces it again after the reconnect.
    if (!disconnections.Empty()) {
        match->setECSBullseyeStateRoundStarting(false);
        match->setECSBullseyeStateRoundPrepare(true);
        return;
    }
    int32_t& state = match->eCSBullseyeStateCounter().Counter;
    if (state == WaitMessage) {
        if (!match->eCSBullseyeMessage().Message.empty() || hud->eCSBullseyeHUDView().View->IsDisplayingMessage())
            return;
        targets.Open();
        state = WaitTarget;
    } else {
        round.Start(*match);
        // If the connection was lost at the end of the previous round, the server announces this round twice. Delete
        // the second message, otherwise the client would mistake it for the next round.
        for (GameEntity* setup : setups) setup->Destroy();
    }
}

ECSBullseyeClientRoundRunningSystem::ECSBullseyeClientRoundRunningSystem(Contexts& contexts)
    : game(contexts.game()),
      round(contexts),
      targets(game),
      matches(Needs(In(contexts, GameStateMatcher::ECSBullseyeStateRoundRunning))),
      results(Needs(game.GetGroup(GameMatcher::ECSBullseyeHitResult))),
      balls(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSInGame, GameMatcher::ECSFlightState))),
      slowMotions(game.GetGroup(GameMatcher::ECSBullseyeSlowdownActive)),
      disconnections(game.GetGroup(GameMatcher::ECSBullseyeClientDisconnected)) {}

void ECSBullseyeClientRoundRunningSystem::Execute() {
    GameStateEntity* match = matches.GetSingleEntity();
    GameEntity* result = results.GetSingleEntity();
    if (!match || !result || balls.Empty() || targets.Empty() || !IsDue(*match, *result)) return;
    const ECSBullseyeHitResultComponent hit = result->eCSBullseyeHitResult();
    --match->eCSBullseyeBallsLeftHud().BallsLeft;
    round.Apply(*result, *match);
    if (!disconnections.Empty() || round.IsMachineEmpty()) {
        round.End(*match);
        targets.Close();
    }
    if (hit.ResType == HitResulType::Hit) RequestScoreSound(hit);
}

bool ECSBullseyeClientRoundRunningSystem::IsDue(const GameStateEntity& match, const GameEntity& result) const {
    if (match.eCSClock().Tick >= result.eCSBullseyeHitResult().Tick) return true;
    const GameEntity& ball = **balls.begin();
    return !slowMotions.Empty() &&
           ball.eCSBall().ParametricTime >= ball.eCSFlightState().Trajectory().TimeTillNthBounce(1);
}

void ECSBullseyeClientRoundRunningSystem::RequestScoreSound(const ECSBullseyeHitResultComponent& hit) const {
    GameEntity* request = game.CreateEntity();
    request->AddECSSoundRequest(Audio::AudioEventType::BullsEyeScore,
                                &targets.Nearest(hit.Pos).eCSBullseyeTargetView().View->Object());
    request->AddECSSingleIntParameter(static_cast<int32_t>(hit.TargetType));
    request->setECSLateDestroy(true);
}

ECSBullseyeClientDisconnectedSystem::ECSBullseyeClientDisconnectedSystem(Contexts& contexts)
    : matches(contexts.gameState().GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSBullseyeMatchSetup)
                                                .AnyOf(GameStateMatcher::ECSBullseyeStateRoundPrepare,
                                                       GameStateMatcher::ECSBullseyeStateRoundEnding,
                                                       GameStateMatcher::ECSBullseyeStateGameEnding))),
      reconnections(Needs(contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBullseyeClientDisconnected, GameMatcher::ECSBullseyeClientReconnected)))),
      connections(Connections(contexts)) {}

void ECSBullseyeClientDisconnectedSystem::Execute() {
    GameStateEntity* match = matches.GetSingleEntity();
    GameEntity* reconnection = reconnections.GetSingleEntity();
    const GameEntity* connection = connections.GetSingleEntity();
    if (!match || !reconnection || !connection) return;
    reconnection->Destroy();
    match->setECSBullseyeStateRoundPrepare(true);
    match->setECSBullseyeStateRoundEnding(false);
    match->setECSBullseyeStateGameEnding(false);
    connection->eCSBullseyeClient().Value->SendReadyForMatch();
}

ECSBullseyeClientInputSystem::ECSBullseyeClientInputSystem(Contexts& contexts)
    : connections(Connections(contexts)),
      inputs(Needs(contexts.input().GetGroup(
          InputMatcher::AnyOf(InputMatcher::ECSStrokeInput, InputMatcher::ECSNoStrokeInput)))) {}

void ECSBullseyeClientInputSystem::Execute() {
    constexpr int32_t RallyId = 0;
    InputMessage message;
    for (const InputEntity* input : inputs) {
        if (input->hasECSNoStrokeInput()) {
            message.Inputs.push_back(
                InputMessage::Serialize(InputMessageType::NoStrokeInput, RallyId, input->eCSNoStrokeInput()));
        }
        if (input->hasECSStrokeInput()) {
            message.Inputs.push_back(
                InputMessage::Serialize(InputMessageType::StrokeInput, RallyId, input->eCSStrokeInput()));
        }
    }
    for (const GameEntity* connection : connections) connection->eCSBullseyeClient().Value->SendInputs(message);
}

}  // namespace Gameplay
