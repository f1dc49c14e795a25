#pragma once

#include <functional>
#include <string>
#include <vector>

#include "net/server/IMatchRouter.h"

namespace Gameplay {
class InputMessage;
}

namespace Server {

// The interface for the sessions of all kinds of matches. The router notifies a session when somebody joins or leaves,
// and forwards the messages of everybody in the match.
class IBaseMatchServer {
public:
    virtual ~IBaseMatchServer() = default;

    virtual int32_t RoomIndex() const = 0;
    virtual bool Ended() const = 0;
    // Stops the timers and destroys the match world.
    virtual void Cleanup() = 0;

    // Returns true if no player is connected, so that the match can be destroyed once it has ended.
    virtual bool CanBeDestroyed() const = 0;
    // Returns true if a player doesn't know the result yet and might come back for it.
    virtual bool OwesResult() const = 0;
    // Calls `giveUp` after the given time unless a player joins before. Does nothing if the timer is already running.
    virtual void StartDestroyTimer(float seconds, std::function<void()> giveUp) = 0;
    // Notifies everybody in the match that it's cancelled.
    virtual void CancelMatch() = 0;
    // Returns the public ids of the players for whom the match is still waiting.
    virtual std::vector<std::string> Absent() const { return {}; }

    virtual bool CanConnect(const std::string& accessToken) const = 0;
    // Adds a player who joins or comes back. If `willSeeOffer` is true, the player can choose a racket string before
    // the match, so the match starts later.
    virtual void AddConnection(const std::string& accessToken, ConnectionId connection, bool willSeeOffer) = 0;
    // Removes a player or spectator. `receivedAll` says whether the client has received all messages. If not, it might
    // have missed the result.
    virtual void RemoveConnection(ConnectionId connection, bool receivedAll) = 0;
    // Returns true if this is the current connection of a player. Returns false for spectators, and for the old
    // connection of a player who has reconnected.
    virtual bool IsPlayers(ConnectionId connection) const = 0;

    virtual void PreparingMatch(ConnectionId sender) = 0;
    virtual void ReceivedReadyForMatch(ConnectionId sender) = 0;
    virtual void ReceivedInputs(const Gameplay::InputMessage& inputs, ConnectionId sender) = 0;
};

}  // namespace Server
