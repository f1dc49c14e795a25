#pragma once

#include <functional>
#include <string>
#include <vector>

#include "net/server/IMatchRouter.h"

namespace Gameplay {
class InputMessage;
}

namespace Server {

// The session of one match, of whatever kind, as the router sees it: it is told who comes and goes, and gets the
// messages of those who are in the match.
class IBaseMatchServer {
public:
    virtual ~IBaseMatchServer() = default;

    virtual int32_t RoomIndex() const = 0;
    virtual bool Ended() const = 0;
    // Ends the timers and the match world.
    virtual void Cleanup() = 0;

    // Whether the match may go as soon as it has ended, since no player is there.
    virtual bool CanBeDestroyed() const = 0;
    // Whether somebody does not know the result yet, and may come back for it.
    virtual bool OwesResult() const = 0;
    // Begins to wait for the players before it gives the match up, unless it waits already.
    virtual void StartDestroyTimer(float seconds, std::function<void()> giveUp) = 0;
    // Tells everybody in the match.
    virtual void CancelMatch() = 0;
    // The public ids of those for whom the match waits in vain.
    virtual std::vector<std::string> Absent() const { return {}; }

    virtual bool CanConnect(const std::string& accessToken) const = 0;
    // A player joins, perhaps again. Whether he is offered strings before the match decides how long that waits.
    virtual void AddConnection(const std::string& accessToken, ConnectionId connection, bool willSeeOffer) = 0;
    // Who has not heard all that was sent to him may have missed the result.
    virtual void RemoveConnection(ConnectionId connection, bool heardAll) = 0;
    // Not so for who only watches, and for a connection in whose place the player has taken another.
    virtual bool IsPlayers(ConnectionId connection) const = 0;

    virtual void PreparingMatch(ConnectionId sender) = 0;
    virtual void ReceivedReadyForMatch(ConnectionId sender) = 0;
    virtual void ReceivedInputs(const Gameplay::InputMessage& inputs, ConnectionId sender) = 0;
};

}  // namespace Server
