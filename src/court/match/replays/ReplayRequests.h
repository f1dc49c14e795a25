#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "platform/scene/Ref.h"

namespace Utils {

// Fetches a replay and shows it from the side of its owner.
class IReplayPlayer : public Platform::Tracked {
public:
    virtual ~IReplayPlayer() = default;
    // Whether there is something to see is known later; the failure may be left out.
    virtual void PlayReplay(const std::string& replayId, const std::string& ownerId, std::function<void()> fail) = 0;
};

// Where a link leads that asks for a replay.
class IRequestReplayHandler {
public:
    // As long as somebody keeps one, he shows a replay or is on his way to it: others wait until it has ended.
    using Turn = std::shared_ptr<const void>;

    virtual ~IRequestReplayHandler() = default;
    virtual void ReceiveRequest(const std::string& replayId, const std::string& ownerId,
                                std::function<void()> fail) = 0;
    virtual void SetReplayHandler(IReplayPlayer& player) = 0;
    virtual void HoldRequests() = 0;  // until somebody shows replays again
    [[nodiscard]] virtual Turn TakeTurn(const std::string& replayId, const std::string& ownerId) = 0;
    virtual bool HasTurn(const Turn& taken) const = 0;  // nobody has taken another one since
    virtual bool HasPendingReplay() const = 0;
    virtual void PlayPendingReplay(std::function<void()> fail) = 0;
};

// Keeps the latest request until there is somebody who can show replays: a link may have started the program, or come
// during a match, which no replay may interrupt, or another replay. What is shown already is not asked for again.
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
    // Whoever had a turn before is on his way no more.
    void SetReplayHandler(IReplayPlayer& newPlayer) override {
        player = &newPlayer;
        turn.reset();
        followed.reset();
    }
    // A link that somebody has overtaken, as its match was slow to come, is followed then, too.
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
    std::weak_ptr<const Request> turn, followed;  // the latest, and that of the latest link
};

// For a program that shows none.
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

// Takes what is asked for from outside of the game to whoever handles it at that moment.
class ExternalRequestHandler {
public:
    std::shared_ptr<IRequestReplayHandler> ReplayRequestHandler = std::make_shared<RequestReplayHandler>();

    void ReceiveReplayRequest(const std::string& replayId, const std::string& ownerId, std::function<void()> fail) {
        ReplayRequestHandler->ReceiveRequest(replayId, ownerId, std::move(fail));
    }
};

}  // namespace Utils
