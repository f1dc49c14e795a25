#pragma once

#include <atomic>
#include <boost/asio/thread_pool.hpp>

#include "core/tasks/MainThreadDispatcher.h"
#include "match/data/MatchmakingData.h"
#include "server/bullseye/BullseyeMatchServer.h"
#include "server/cluster/IClusterServerInterface.h"
#include "server/router/IMatchRemote.h"

namespace protos {
class CreateMatchArg;
class CreateMatchResponse;
}  // namespace protos

namespace Server {

// Receives the back-end's requests for matches, and reports the results of the matches to the back-end.
class MatchRemote final : public IMatchRemote {
public:
    // Converts the back-end's request. Throws a DataError if it's invalid.
    using ReadMatchmaking = std::function<Metagame::ServerMatchmakingData(const protos::CreateMatchArg&)>;

    // The cluster must outlive this object. `version` is the program's version, which is sent with each report. A
    // match's result is resent until the back-end answers, or until the time `patience` has passed.
    MatchRemote(IClusterServerInterface& cluster, Marrowvale::MainThreadDispatcher dispatcher,
                ReadMatchmaking readMatchmaking, std::string version,
                std::chrono::milliseconds patience = std::chrono::minutes(3))
        : cluster(cluster),
          dispatcher(std::move(dispatcher)),
          readMatchmaking(std::move(readMatchmaking)),
          version(std::move(version)),
          patience(patience) {}
    // Waits for running calls, and drops those that haven't started.
    ~MatchRemote() override;

    // The next two functions create the requested matches, on the main thread. Set them before calling StartListening.
    std::function<protos::CreateMatchResponse(MatchKind, const Metagame::ServerMatchmakingData&)> CreateMatchAction;
    std::function<protos::CreateMatchResponse(const BullseyeCreateMatchArg&)> CreateBullseyeMatchAction;

    // Runs before a match is created, on the main thread. Must call `ready` once everything that the match needs is
    // available.
    std::function<void(const protos::CreateMatchArg&, std::function<void()> ready)> Prepare =
        [](const protos::CreateMatchArg&, const std::function<void()>& ready) { ready(); };

    // Returns true while the back-end is being called, but not while a failed report waits for its next attempt.
    bool IsCalling() const { return calls > 0; }

    // Registers the remote methods for the back-end. Logs an error and returns false if they are already registered.
    bool StartListening();

    // The next three functions return at once. Their callbacks run later on the main thread.
    void MatchEnded(MatchKind kind, const MatchEndReport& report, MatchResultCallback success,
                    OnFailure failure) override;
    void BullseyeMatchEnded(const std::string& playerId, const std::string& matchId, int32_t score,
                            BullseyeResultCallback success, OnFailure failure) override;
    void MatchCancelled(const std::string& matchId, const std::vector<std::string>& absent, OnFailure failure) override;

private:
    using Create = std::function<protos::CreateMatchResponse(const protos::CreateMatchArg&)>;
    void Listen(const char* method, Create create);

    // A report to the back-end, which may take several attempts.
    template <class Reply>
    struct Report;
    template <class Reply>
    void Send(const char* route, std::string argument, std::chrono::milliseconds patience,
              std::function<void(const Reply&)> success, OnFailure failure);
    template <class Reply>
    void Attempt(std::shared_ptr<Report<Reply>> report);

    IClusterServerInterface& cluster;
    const Marrowvale::MainThreadDispatcher dispatcher;
    const ReadMatchmaking readMatchmaking;
    const std::string version;
    const std::chrono::milliseconds patience;
    std::atomic<int> calls = 0;
    boost::asio::thread_pool callers{8};  // threads that wait for replies
    // Callbacks on the main thread use this to check whether the MatchRemote still exists.
    const std::shared_ptr<char> life = std::make_shared<char>();
};

}  // namespace Server
