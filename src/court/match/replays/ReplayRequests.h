#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "platform/scene/Ref.h"

namespace Utils {

// Downloads a replay and shows it from its owner's side of the court.
class IReplayPlayer : public Platform::Tracked {
public:
    virtual ~IReplayPlayer() = default;
    // Starts the download and returns at once. If the replay can't be shown, calls the callback `fail`, which may be
    // empty.
    virtual void PlayReplay(const std::string& replayId, const std::string& ownerId, std::function<void()> fail) = 0;
};

// Handles requests to show a replay. Such a request arrives when the player opens a link.
class IRequestReplayHandler {
public:
    // The right to show a replay. Hold it from when the replay starts to load until it is no longer shown. New requests
    // wait until the latest Turn has been released.
    using Turn = std::shared_ptr<const void>;

    virtual ~IRequestReplayHandler() = default;
    virtual void ReceiveRequest(const std::string& replayId, const std::string& ownerId,
                                std::function<void()> fail) = 0;
    virtual void SetReplayHandler(IReplayPlayer& player) = 0;
    virtual void HoldRequests() = 0;  // keeps requests until SetReplayHandler is called
    [[nodiscard]] virtual Turn TakeTurn(const std::string& replayId, const std::string& ownerId) = 0;
    virtual bool HasTurn(const Turn& taken) const = 0;  // false if another replay has started since
    virtual bool HasPendingReplay() const = 0;
    virtual void PlayPendingReplay(std::function<void()> fail) = 0;
};

// Shows a requested replay at once if possible, and otherwise keeps the latest request. A link can arrive while the
// game is starting, or during a match or another replay, which must not be interrupted. A request for the replay that
// is already being shown is ignored.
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
    // Shows all replays with `newPlayer` from now on. Doesn't wait until the replay of the previous IReplayPlayer ends,
    // because that replay is no longer visible.
    void SetReplayHandler(IReplayPlayer& newPlayer) override {
        player = &newPlayer;
        turn.reset();
        linkTurn.reset();
    }
    // Keeps new requests until SetReplayHandler() is called.
    //
    // The latest replay from a link might never have appeared, because another replay started while it was loading. In
    // this case, keeps its request, too.
    void HoldRequests() override {
        player = nullptr;
        if (const auto overtaken = linkTurn.lock(); overtaken && !HasTurn(overtaken)) pending = *overtaken;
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
        linkTurn = turn;
    }

    Platform::Ref<IReplayPlayer> player;
    std::optional<Request> pending;
    std::weak_ptr<const Request> turn, linkTurn;  // the latest turn, and the turn of the latest replay from a link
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

// Receives requests for replays from outside of the game, for example from a link, and passes them to the current
// handler.
class ExternalRequestHandler {
public:
    std::shared_ptr<IRequestReplayHandler> ReplayRequestHandler = std::make_shared<RequestReplayHandler>();

    void ReceiveReplayRequest(const std::string& replayId, const std::string& ownerId, std::function<void()> fail) {
        ReplayRequestHandler->ReceiveRequest(replayId, ownerId, std::move(fail));
    }
};

}  // namespace Utils
