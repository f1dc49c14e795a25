#pragma once

#include <functional>
#include <optional>
#include <string>
#include <utility>

#include "platform/scene/Ref.h"

namespace Utils {

// Fetches a replay and shows it from the side of its owner.
class IReplayPlayer : public Platform::Tracked {
public:
    virtual ~IReplayPlayer() = default;
    // Whether there is something to see is known later; the failure may be left out.
    virtual void PlayReplay(const std::string& replayId, const std::string& ownerId, std::function<void()> fail) = 0;
};

// Takes a link that asks for a replay to whoever can show it. While there is nobody, as at the start, and during a
// match, which no replay may interrupt, the latest one waits.
class ExternalRequestHandler {
public:
    void PlayReplaysWith(IReplayPlayer& newPlayer) { player = &newPlayer; }
    void HoldReplays() { player = nullptr; }

    void ReceiveReplayRequest(const std::string& replayId, const std::string& ownerId, std::function<void()> fail) {
        if (player) {
            player->PlayReplay(replayId, ownerId, std::move(fail));
        } else {
            pending = {replayId, ownerId};
        }
    }
    bool HasPendingReplay() const { return pending.has_value(); }
    void PlayPendingReplay(std::function<void()> fail) {
        if (!player || !pending) return;
        const Request request = *std::exchange(pending, {});
        player->PlayReplay(request.replayId, request.ownerId, std::move(fail));
    }

private:
    struct Request {
        std::string replayId, ownerId;
    };
    Platform::Ref<IReplayPlayer> player;
    std::optional<Request> pending;
};

}  // namespace Utils
