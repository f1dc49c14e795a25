#include "server/session/MatchServer.h"

#include <algorithm>

#include "core/logging/Enrichers.h"
#include "match/data/Consumable.h"
#include "model/cards/ItemConfigCollection.h"
#include "net/messages/InputMessage.h"
#include "server/session/EquipPlayers.h"
#include "server/session/ForfeitInput.h"

namespace Server {

namespace {

constexpr float LongestPreparation = 60.0f;  // in seconds, until the first player is ready

LoggerInstance LoggerOf(const Metagame::ServerMatchData& match) {
    return Logger::ForContext(std::make_shared<Marrowvale::MatchServerEnricher>(
        match.MatchId, std::vector<std::string>{match.P1->PlayerId, match.P2->PlayerId}));
}

}  // namespace

MatchServer::MatchServer(const SessionServices& services, Metagame::ServerMatchData match, int32_t roomIndex,
                         const Gameplay::GameRemoteConfig& remoteConfig)
    : services(services),
      match(std::move(match)),
      roomIndex(roomIndex),
      remoteConfig(remoteConfig),
      configHash(services.match.configHash),
      log(LoggerOf(this->match)),
      playersLog(services.match.engine.time, log),
      participants(this->match, services.router) {
    for (MatchPlayer& player : participants.players) {
        player.itemId = Metagame::EquippedString(**this->match.FindProfile(player.id), services.match.items);
    }
}

MatchPlayer* MatchServer::PlayerOf(ConnectionId connection) {
    MatchPlayer* player = participants.FindByConnection(connection);
    if (!player) playersLog.LogError("Player Connection ID not found!");
    return player;
}

Platform::Tween MatchServer::After(float seconds, std::function<void()> action) {
    return services.match.engine.tweens.Wait(seconds, std::move(action)).SetObject(*this);
}

void MatchServer::Cleanup() {
    services.match.engine.tweens.Kill(*this);
    World.Destroy();
}

void MatchServer::TriggerMatchTimeout(std::function<void()> newGiveUp) {
    giveUp = std::move(newGiveUp);
    abortTimer = After(services.settings.matchAbortTimeout, giveUp);
}

void MatchServer::StartDestroyTimer(float seconds, std::function<void()> giveUp) {
    if (!destroyTimer.IsActive()) destroyTimer = After(seconds, std::move(giveUp));
}

bool MatchServer::CanBeDestroyed() const {
    return std::ranges::none_of(participants.players,
                                [](const MatchPlayer& player) { return player.connection.has_value(); });
}

bool MatchServer::OwesResult() const {
    return std::ranges::any_of(participants.players,
                               [](const MatchPlayer& player) { return !player.isBot && !player.knowsResult; });
}

void MatchServer::CancelMatch() { participants.SendToAll(CancelMatchMessage()); }

std::vector<std::string> MatchServer::Absent() const {
    std::vector<std::string> absent;
    for (const MatchPlayer& player : participants.players) {
        const bool isThere = isPrepared ? player.isReady : player.connection.has_value();
        if (!started && !isThere && !player.isBot) absent.push_back(player.publicId);
    }
    return absent;
}

// Returns true if the token belongs to a human player of this match. Rejects all public ids. They are the tokens of
// bots, but every client knows them and could otherwise join as a bot.
bool MatchServer::CanConnect(const std::string& accessToken) const {
    return !accessToken.empty() && std::ranges::any_of(participants.players, [&](const MatchPlayer& player) {
        return player.HasToken(accessToken) && !player.isBot;
    }) && std::ranges::none_of(participants.players, [&](const MatchPlayer& player) {
        return player.publicId == accessToken;
    });
}

void MatchServer::AddConnection(const std::string& accessToken, ConnectionId connection, bool willSeeOffer) {
    if (MatchPlayer* player = participants.FindByToken(accessToken)) Join(*player, connection, willSeeOffer);
}

void MatchServer::AddBot(const std::string& publicId, ConnectionId connection) {
    if (MatchPlayer* player = participants.FindByPublicId(publicId)) Join(*player, connection, false);
}

void MatchServer::Join(MatchPlayer& player, ConnectionId connection, bool willSeeOffer) {
    if (player.connection == connection) {
        playersLog.LogWarning("Player {playerId} joins a second time on the same connection", player.publicId);
    } else {
        RemoveConnection(connection, true);  // a connection can't be both players of a match
        if (started) participants.SendToAll(JoinMatchMessage());
    }
    player.connection = connection;
    player.isReady = false;
    player.knowsResult = false;
    player.forfeitTimer.Kill();
    destroyTimer.Kill();
    offerIsShown = offerIsShown || willSeeOffer;
    BreakOffChoice(player);  // in case the server hasn't noticed that the old connection was lost
    Prepare(player);
    if (started) OnResyncHandler(player.id);
}

// Tells clients to prepare for the match. Both clients are told together, as soon as both are connected. A player who
// comes back later is told separately.
void MatchServer::Prepare(MatchPlayer& joined) {
    auto& players = participants.players;
    if (isPrepared) {
        joined.awaitsStrings = IsChoiceOpen();
        if (!joined.awaitsStrings) services.router.SendMessage(MakePrepareMessage(), *joined.connection);
    } else if (players[0].connection && players[1].connection) {
        isPrepared = true;
        abortTimer.Kill();
        // Cancel the match if neither player gets ready. Otherwise, it would occupy its slot on the server forever.
        if (giveUp) abortTimer = After(LongestPreparation, giveUp);
        for (MatchPlayer& player : players) player.isChoosing = offerIsShown && !player.isBot;
        participants.SendToPlayers(MakePrepareMessage());
    }
}

PrepareMatchMessage MatchServer::MakePrepareMessage() const {
    PrepareMatchMessage message;
    message.Seed = match.Seed;
    message.StartDelay = offerIsShown ? services.settings.consumableOfferDelay : 0;
    for (const MatchPlayer& player : participants.players) {
        message.GameIds[player.publicId] = player.id;
        message.ConsumableIds[player.id] = player.itemId;
        message.PackIds[player.id] = player.packId;
    }
    return message;
}

void MatchServer::AddSpectatorConnection(ConnectionId connection) {
    if (participants.IsSpectator(connection) || participants.FindByConnection(connection)) return;
    PrepareMatchMessage message;
    message.Seed = match.Seed;
    for (const MatchPlayer& player : participants.players) message.GameIds[player.publicId] = player.id;
    services.router.SendMessage(message, connection);
    const int16_t id = participants.AddSpectator(connection);
    OnSpectatorJoinHandler(id);
    if (started) OnResyncHandler(id);
}

void MatchServer::RemoveConnection(ConnectionId connection, bool receivedAll) {
    if (MatchPlayer* player = participants.FindByConnection(connection)) {
        player->connection.reset();
        BreakOffChoice(*player);
        player->knowsResult = player->knowsResult && receivedAll;
        participants.SendToAll(LeftMatchMessage{player->publicId});
        if (!match.ForfeitAllowed || ended) return;
        player->forfeitTimer = After(services.settings.matchAutoForfeitTimeout,
                                     [this, id = player->id] { CreateForfeitInput(World.Contexts(), id); });
    } else if (const auto spectator = participants.RemoveSpectator(connection)) {
        OnSpectatorLeftHandler(*spectator);
    }
}

bool MatchServer::IsPlayers(ConnectionId connection) const {
    return std::ranges::any_of(participants.players,
                               [&](const MatchPlayer& player) { return player.connection == connection; });
}

void MatchServer::ReceivedReadyForMatch(ConnectionId sender) {
    MatchPlayer* player = PlayerOf(sender);
    if (!player) return;
    const bool isFirst = std::ranges::none_of(participants.players, &MatchPlayer::isReady);
    const bool isNew = !std::exchange(player->isReady, true);
    player->wasReady = true;
    playersLog.LogWarning("ReceivedReadyForMatch for player {playerId}", player->publicId);
    if (isFirst && !started) {
        if (startTimer.IsActive()) return;  // a player who was ready before has reconnected
        abortTimer.Kill();
        const Marrowvale::ServerDefines& settings = services.settings;
        const int32_t offer = offerIsShown ? settings.consumableOfferDelay + settings.consumableOfferTolerance : 0;
        startTimer = After(settings.matchStartTimeout + static_cast<float>(offer), [this] { ForceStart(); });
        log.LogWarning("Add StartTimer");
    } else {
        playersLog.LogWarning("ReceivedReadyForMatch for player {playerId}, _started = {started}", player->publicId,
                              started);
        if (!started) return ForceStart();
        services.router.SendMessage(StartMatchMessage(), sender);
        if (!isNew) return;
        // The client ignored all messages while it was building its match world. So send it the match's state again,
        // and the result if there is one.
        OnResyncHandler(player->id);
        PreparingMatch(sender);
    }
}

void MatchServer::ForceStart() {
    if (started) return;
    startTimer.Kill();
    abortTimer.Kill();
    if (IsChoiceOpen()) ForceEquipConsumable();  // the players' racket strings must be known before play
    log.LogWarning("GameplayMatchServer: Start Gameplay Loop!");
    started = true;
    World.Start();
}

void MatchServer::ReceivedInputs(const Gameplay::InputMessage& inputs, ConnectionId sender) {
    if (const MatchPlayer* player = participants.FindByConnection(sender)) OnInputsHandler(inputs, player->id);
}

void MatchServer::ReceivedEquipped(ConnectionId sender, const EquippingMessage& message) {
    MatchPlayer* player = PlayerOf(sender);
    if (!player || message.PlayerId != player->id) return;
    // It's too late to change the racket string. Answer anyway, because the client enters the court only after it has
    // received an answer.
    if (equipped || started) return services.router.SendMessage(DescribeStrings(participants), sender);
    const Metagame::ItemConfigCollection& items = services.match.items;
    if (items.HasItem(message.ItemId) && items.GetItemConfig(message.ItemId).IsString()) {
        player->itemId = message.ItemId;
        player->packId = message.PackId;
    }
    player->isChoosing = false;
    // One player has answered, even if without a racket string. The clients wait until the choice is over, so end it
    // soon, whether or not the other player answers.
    if (!equipTimer.IsActive()) {
        log.LogWarning("Create forceEquipTimer(s)");
        equipTimer =
            After(static_cast<float>(services.settings.consumableOfferTolerance), [this] { ForceEquipConsumable(); });
    }
    CloseChoiceIfAwaited();
}

bool MatchServer::IsChoiceOpen() const {
    return !started && !equipped &&
           (equipTimer.IsActive() || std::ranges::any_of(participants.players, &MatchPlayer::isChoosing));
}

void MatchServer::BreakOffChoice(MatchPlayer& player) {
    player.isChoosing = player.awaitsStrings = false;
    CloseChoiceIfAwaited();
}

// Ends the choice of racket strings if nobody is choosing any more, but somebody is waiting for the end. That is a
// player who came back during the choice: they can't choose, but need to know the strings.
void MatchServer::CloseChoiceIfAwaited() {
    const auto& players = participants.players;
    if (!equipped && std::ranges::any_of(players, &MatchPlayer::awaitsStrings) &&
        std::ranges::none_of(players, &MatchPlayer::isChoosing)) {
        ForceEquipConsumable();
    }
}

void MatchServer::ForceEquipConsumable() {
    equipTimer.Kill();
    equipped = true;
    EquipPlayers(participants, match, World);
    participants.SendToPlayers(DescribeStrings(participants));
    for (MatchPlayer& player : participants.players) {
        if (std::exchange(player.awaitsStrings, false)) {
            services.router.SendMessage(MakePrepareMessage(), *player.connection);
        }
    }
}

}  // namespace Server
