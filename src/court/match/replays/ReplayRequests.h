#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "platform/scene/Ref.h"

namespace Utils {

// Downloads a replay and shows it from its owner's side.
class IReplayPlayer : public Platform::Tracked {
public:
    virtual ~IReplayPlayer() = default;
    // Returns before the replay has been downloaded. Calls fail, which may be empty, if the replay can't be shown.
    virtual void PlayReplay(const std::string& replayId, const std::string& ownerId, std::function<void()> fail) = 0;
};

// Handles links that ask for a replay.
class IRequestReplayHandler {
public:
    // Held by the code that shows a replay or is loading one. New requests wait until the latest turn has been
    // released.
    using Turn = std::shared_ptr<const void>;

    virtual ~IRequestReplayHandler() = default;
    virtual void ReceiveRequest(const std::string& replayId, const std::string& ownerId,
                                std::function<void()> fail) = 0;
    virtual void SetReplayHandler(IReplayPlayer& player) = 0;
    virtual void HoldRequests() = 0;  // keeps requests until SetReplayHandler is called
    [[nodiscard]] virtual Turn TakeTurn(const std::string& replayId, const std::string& ownerId) = 0;
    virtual bool HasTurn(const Turn& taken) const = 0;  // false if someone else has taken a turn since
    virtual bool HasPendingReplay() const = 0;
    virtual void PlayPendingReplay(std::function<void()> fail) = 0;
};

// Shows requested replays, or keeps the latest request until that is possible. A link may arrive while the game is
// starting, or during a match or another replay, which must not be interrupted. A request for the replay that is
// already being shown is ignored.
class RequestReplayHandler final : public IRequestReplayHandler {
public:
    void ReceiveRequest(const std::string& replayId, const std::string& ownerId, std::function<void()> fail) override {
        const auto shown = turn.lock();
        if (player && !shown) {
            Follow({replayId, ownerId}, std::move(fail));
        } else if (const Request request{replayId, ownerId}; !shown || *shown != request) {
            pending = request;
        }
    }
    // Releases all turns, because the previous replay player no longer shows its replays.
    void SetReplayHandler(IReplayPlayer& newPlayer) override {
        player = &newPlayer;
        turn.reset();
        followed.reset();
    }
    // If another replay has replaced the one from the latest link while that was loading, the link's replay is shown
    // later.
    void HoldRequests() override {
        player = nullptr;
        if (const auto overtaken = followed.lock(); overtaken && !HasTurn(overtaken)) pending = *overtaken;
    }
    Turn TakeTurn(const std::string& replayId, const std::string& ownerId) override {
        const auto taken = std::make_shared<const Request>(Request{replayId, ownerId});
        turn = taken;
        return taken;
    }
    bool HasTurn(const Turn& taken) const override { return turn.lock() == taken; }
    bool HasPendingReplay() const override { return pending.has_value(); }
    void PlayPendingReplay(std::function<void()> fail) override {
        if (!player || !pending || !turn.expired()) return;
        Follow(*std::exchange(pending, {}), std::move(fail));
    }

private:
    struct Request {
        std::string replayId, ownerId;
        friend bool operator==(const Request&, const Request&) = default;
    };
    void Follow(const Request& request, std::function<void()> fail) {
        player->PlayReplay(request.replayId, request.ownerId, std::move(fail));
        followed = turn;
    }

    Platform::Ref<IReplayPlayer> player;
    std::optional<Request> pending;
    std::weak_ptr<const Request> turn, followed;  // the latest turn, and the latest link's turn
};

// Ignores all requests, for programs that show no replays.
class NullReplayRequestHandler final : public IRequestReplayHandler {
public:
    void ReceiveRequest(const std::string&, const std::string&, std::function<void()>) override {}
    void SetReplayHandler(IReplayPlayer&) override {}
    void HoldRequests() override {}
    Turn TakeTurn(const std::string&, const std::string&) override { return nullptr; }
    bool HasTurn(const Turn&) const override { return true; }
    bool HasPendingReplay() const override { return false; }
    void PlayPendingReplay(std::function<void()>) override {}
};

// Passes requests from outside of the game to their current handler.
class ExternalRequestHandler {
public:
    std::shared_ptr<IRequestReplayHandler> ReplayRequestHandler = std::make_shared<RequestReplayHandler>();

    void ReceiveReplayRequest(const std::string& replayId, const std::string& ownerId, std::function<void()> fail) {
        ReplayRequestHandler->ReceiveRequest(replayId, ownerId, std::move(fail));
    }
};

}  // namespace Utils
