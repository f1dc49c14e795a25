#pragma once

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

// The back-end asks here for matches, and hears from here how they end.
class MatchRemote final : public IMatchRemote {
public:
    // Throws a DataError for an argument from which no match can be made.
    using ReadMatchmaking = std::function<Metagame::ServerMatchmakingData(const protos::CreateMatchArg&)>;

    // The cluster must outlive it. Reports carry the version of the program. How a match has ended is reported for so
    // long until the back-end answers.
    MatchRemote(IClusterServerInterface& cluster, Marrowvale::MainThreadDispatcher dispatcher,
                ReadMatchmaking readMatchmaking, std::string version,
                std::chrono::milliseconds patience = std::chrono::minutes(3))
        : cluster(cluster),
          dispatcher(std::move(dispatcher)),
          readMatchmaking(std::move(readMatchmaking)),
          version(std::move(version)),
          patience(patience) {}
    // Waits for calls that are under way, and gives up the others.
    ~MatchRemote() override;

    // Who makes the matches, on the main thread. To be set before anybody asks.
    std::function<protos::CreateMatchResponse(MatchKind, const Metagame::ServerMatchmakingData&)> CreateMatchAction;
    std::function<protos::CreateMatchResponse(const BullseyeCreateMatchArg&)> CreateBullseyeMatchAction;

    // Calls back, on the main thread, when whatever the match needs is there.
    std::function<void(const protos::CreateMatchArg&, std::function<void()> ready)> Prepare =
        [](const protos::CreateMatchArg&, const std::function<void()>& ready) { ready(); };

    // False, with a log line, when somebody else listens already.
    bool StartListening();

    // None of them waits: the answer comes later on the main thread.
    void MatchEnded(MatchKind kind, const MatchEndReport& report, MatchResultCallback success,
                    OnFailure failure) override;
    void BullseyeMatchEnded(const std::string& playerId, const std::string& matchId, int32_t score,
                            BullseyeResultCallback success, OnFailure failure) override;
    void MatchCancelled(const std::string& matchId, const std::vector<std::string>& absent, OnFailure failure) override;

private:
    using Create = std::function<protos::CreateMatchResponse(const protos::CreateMatchArg&)>;
    void Listen(const char* method, Create create);

    // One report with all its attempts.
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
    boost::asio::thread_pool callers{8};                          // a call waits for its reply
    const std::shared_ptr<char> life = std::make_shared<char>();  // calls that come from other threads look for it
};

}  // namespace Server
