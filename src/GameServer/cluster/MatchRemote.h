#pragma once

#include "GameServer/bullseye/BullseyeMatchServer.h"
#include "GameServer/cluster/IClusterServerInterface.h"
#include "GameServer/router/IMatchRemote.h"
#include "core/tasks/MainThreadDispatcher.h"
#include "match/data/MatchmakingData.h"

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

    // The cluster must outlive it. Reports carry the version of the program.
    MatchRemote(IClusterServerInterface& cluster, Marrowvale::MainThreadDispatcher dispatcher, ReadMatchmaking readMatchmaking,
                std::string version)
        : cluster(cluster),
          dispatcher(std::move(dispatcher)),
          readMatchmaking(std::move(readMatchmaking)),
          version(std::move(version)) {}

    // Who makes the matches, on the main thread. To be set before anybody asks.
    std::function<protos::CreateMatchResponse(MatchKind, const Metagame::ServerMatchmakingData&)> CreateMatchAction;
    std::function<protos::CreateMatchResponse(const BullseyeCreateMatchArg&)> CreateBullseyeMatchAction;

    // False, with a log line, when somebody else listens already.
    bool StartListening();

    // All of them wait for the answer.
    void MatchEnded(MatchKind kind, const MatchEndReport& report, MatchResultCallback success, OnFailure failure) override;
    void BullseyeMatchEnded(const std::string& playerId, const std::string& matchId, int32_t score,
                            BullseyeResultCallback success, OnFailure failure) override;
    void MatchCancelled(const std::string& matchId, OnFailure failure) override;

private:
    using Create = std::function<protos::CreateMatchResponse(const protos::CreateMatchArg&)>;
    void Listen(const char* method, Create create);

    IClusterServerInterface& cluster;
    const Marrowvale::MainThreadDispatcher dispatcher;
    const ReadMatchmaking readMatchmaking;
    const std::string version;
    const std::shared_ptr<char> life = std::make_shared<char>();  // calls that come from other threads look for it
};

}  // namespace Server
