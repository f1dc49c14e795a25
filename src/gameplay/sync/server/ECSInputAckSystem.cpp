#include "gameplay/sync/server/ECSInputAckSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/hud.h"
#include "gameplay/sync/server/PushRequests.h"

namespace Gameplay {

ECSInputAckSystem::ECSInputAckSystem(GameContext& game, InputContext& input, RemoteStateContext& remoteState)
    : game(game),
      remoteState(remoteState),
      players(game.GetGroup(GameMatcher::ECSPlayer)),
      spectators(game.GetGroup(GameMatcher::ECSSpectator)),
      balls(game.GetGroup(GameMatcher::ECSBall)),
      globalClock(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSGlobalClock))),
      approved(input, []<class Kind>() { return InputMatcher::AllOf(Kind::preInput, InputMatcher::ECSApproved); }),
      identities(input.GetGroup(InputMatcher::AllOf(InputMatcher::ECSPreIdentityInput, InputMatcher::ECSApproved))),
      resyncs(input.GetGroup(InputMatcher::AllOf(InputMatcher::ECSPreResyncInput, InputMatcher::ECSApproved))) {
    Needs(input.GetGroup(InputMatcher::ECSApproved));
}

template <class Kind, class AlsoSend>
void ECSInputAckSystem::Acknowledge(const AlsoSend& alsoSend) {
    for (InputEntity* input : approved.Of<Kind>()) {
        const int32_t ownerId = ComponentOf<typename Kind::PreInput>(*input, Kind::preInput).OwnerId;
        BroadcastPlayerStateChange(ownerId, input->isECSWipeout());
        GameEntity* owner = game.GetEntitiesWithECSPlayer(ownerId).SingleEntity();
        alsoSend(*owner);
        Stamp(*owner);
    }
}

void ECSInputAckSystem::Execute() {
    const auto nothing = [](GameEntity&) {};
    ShowEmojis();
    Acknowledge<EmojiKind>(nothing);
    Acknowledge<ForfeitKind>(nothing);
    Acknowledge<StrokeKind>(nothing);
    Acknowledge<NoStrokeKind>(nothing);
    Acknowledge<ThrowKind>([this](GameEntity&) { BroadcastBallStateChange(); });
    Acknowledge<MoveKind>(nothing);
    Acknowledge<ReceiveBallKind>([this](GameEntity& owner) {
        SendBallStateChangeToOwner();
        owner.ReplaceECSLastBallSynchronization(owner.eCSClock().Tick);
    });
    Acknowledge<TimeToOpponentStrikeKind>(nothing);
    AcknowledgeIdentities();
    AcknowledgeResyncs();
}

// Shows all emoji, even late ones that were never simulated. Emoji can be late because the end of a swing advances the
// player's clock, possibly past the emoji's tick.
void ECSInputAckSystem::ShowEmojis() {
    for (const InputEntity* input : approved.Of<EmojiKind>()) {
        const ECSPreEmojiInputComponent& emoji = input->eCSPreEmojiInput();
        game.GetEntitiesWithECSPlayer(emoji.OwnerId)
            .SingleEntity()
            ->ReplaceECSEmoji({.ShowEmoji = true, .EmojiId = emoji.EmojiId});
    }
}

// Identity inputs replace rejected inputs, and only simulate the player up to the tick of the input. Sends the
// resulting state only to that player, because it affects nobody else.
void ECSInputAckSystem::AcknowledgeIdentities() {
    for (InputEntity* identity : identities) {
        const int32_t ownerId = identity->eCSPreIdentityInput().OwnerId;
        SchedulePlayerStateChange(remoteState, ownerId, ownerId, false);
        Stamp(*game.GetEntitiesWithECSPlayer(ownerId).SingleEntity());
    }
}

void ECSInputAckSystem::AcknowledgeResyncs() {
    for (InputEntity* request : resyncs) {
        for (GameEntity* player : game.GetEntitiesWithECSPlayer(request->eCSPreResyncInput().OwnerId)) Stamp(*player);
    }
}

void ECSInputAckSystem::BroadcastPlayerStateChange(int32_t playerId, bool wipeout) {
    for (GameEntity* player : players) {
        SchedulePlayerStateChange(remoteState, playerId, player->eCSPlayer().Id, wipeout);
    }
    for (GameEntity* spectator : spectators) {
        SchedulePlayerStateChange(remoteState, playerId, spectator->eCSSpectator().Id, false);
    }
}

void ECSInputAckSystem::BroadcastBallStateChange() {
    for (GameEntity* ball : balls) {
        for (GameEntity* player : players) ScheduleBallStateChange(remoteState, *ball, player->eCSPlayer().Id);
        for (GameEntity* spectator : spectators) {
            ScheduleBallStateChange(remoteState, *ball, spectator->eCSSpectator().Id);
        }
    }
}

void ECSInputAckSystem::SendBallStateChangeToOwner() {
    for (GameEntity* ball : balls) ScheduleBallStateChange(remoteState, *ball, ball->eCSOwner().Id);
}

void ECSInputAckSystem::Stamp(GameEntity& player) {
    player.ReplaceECSReceivedInputServerTimestamp(globalClock.SingleEntity()->eCSClock().Tick);
}

}  // namespace Gameplay
