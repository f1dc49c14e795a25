#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>

#include "match/building/MatchManager.h"
#include "net/server/IGameServer.h"
#include "platform/scene/Scene.h"
#include "server/bullseye/BullseyeMatchServer.h"
#include "server/matchend/IServerMatchEndHandlerManager.h"
#include "server/router/IMatchRemote.h"
#include "server/session/MatchServer.h"
#include "server/tennis-protos/create_match_response.pb.h"

namespace Server {

// What a router and its matches live on; it outlives them.
struct MatchRouterServices {
    const Gameplay::MatchServices& match;
    const Marrowvale::ServerDefines& settings;
    IGameServer& server;
    IMatchRemote& remote;
    Gameplay::IServerMatchEndHandlerManager& endHandlers;
    Platform::Scene& serverScene;  // where the match worlds go
    IMetricsReporter* metrics = nullptr;

    // The systems with which bots play.
    Gameplay::MatchManager::AddSystems addSystems = {};
    // Without it there is no target practice.
    std::function<GameMatch(const Gameplay::GameRemoteConfig&, BullseyeMatchServer&,
                            const std::vector<std::string>& deck)>
        createBullseyeWorld = {};
};

// All matches of a server. Makes them when the back-end asks for them, leads every client to his match and tells the
// back-end how they end. A match goes when it has ended and everybody has left with the result, when nobody comes back
// in time, and when something fails.
class MatchRouter : public Platform::Tracked {
public:
    explicit MatchRouter(const MatchRouterServices& services);
    MatchRouter(const MatchRouter&) = delete;
    ~MatchRouter() override;

    // With the place that the match takes on this server, and its id. The place is free from the second one on, though
    // players may still be there, or come back for the result.
    Platform::Event<int32_t, const std::string&> OnMatchCreated;
    Platform::Event<int32_t, const std::string&> OnMatchDestroyed;

    protos::CreateMatchResponse ReceivedCreateMatch(MatchKind kind, const Metagame::ServerMatchmakingData& matchmaking);
    protos::CreateMatchResponse ReceivedCreateBullseyeMatch(const BullseyeCreateMatchArg& match);

    // Those that take a place, and all.
    size_t GetRunningCount() const { return places.size(); }
    size_t GetMatchesCount() const { return matches.size(); }
    // Nothing when there is none.
    IBaseMatchServer* FindMatch(const std::string& matchId) const;
    // All that run, as the server ends: players and back-end are told, and nobody is blamed.
    void CallOff();
    // There will be no more matches: those that have ended go soon, though somebody still looks at his result.
    void Finish();

private:
    void CreateMatch(MatchKind kind, const Metagame::ServerMatchmakingData& matchmaking);
    void CreateBullseyeMatch(const BullseyeCreateMatchArg& match);
    template <class Create>
    protos::CreateMatchResponse Answer(const std::string& matchId, const char* duplicate, Create create);
    void Host(const std::shared_ptr<IBaseMatchServer>& session, const GameMatch& world,
              std::unique_ptr<Gameplay::IMatchExceptionHandler> exceptionHandler) const;

    // Tells players and back-end. False when there is no such match any more.
    bool CancelMatch(const std::string& matchId);
    // Passes on what the back-end answers to the report of an end.
    template <class Reply>
    std::function<void(const Reply&)> WhenReported(const std::string& matchId,
                                                   std::function<void(const Reply&)> result);
    void OnReported(const std::string& matchId);
    void EndStay(const std::string& matchId, float waited = 0);
    // The reason is for the log, with a hole for the match id.
    IMatchRemote::OnFailure WhenReportFails(const std::string& matchId, const char* reason);
    void ReportCancelled(const std::string& matchId, const std::vector<std::string>& absent = {});
    void TakePlace(int32_t roomIndex, const std::string& matchId);
    void FreePlace(int32_t roomIndex, const std::string& matchId);
    void DestroyMatch(const std::string& matchId);
    std::shared_ptr<IBaseMatchServer> RemoveMatch(const std::string& matchId);

    struct ClientMessages;
    void ListenToClients();
    MatchServer* FindTwoPlayerMatch(const std::string& matchId) const;
    std::string FindMatchForConnection(ConnectionId connection) const;
    void BindConnection(ConnectionId connection, const std::string& matchId);
    void LeaveMatch(ConnectionId connection, bool heardAll);
    void DestroyWhenLeft(const std::string& matchId);
    void UpdateStandings(const std::string& matchId, const IBaseMatchServer& session);

    const MatchRouterServices services;
    const Gameplay::MatchManager matchFactory;
    std::map<std::string, std::shared_ptr<IBaseMatchServer>> matches;
    std::set<std::string> places;                     // the matches that take one
    std::map<ConnectionId, std::string> connections;  // in which match each is
    bool isFinishing = false;
    Marrowvale::LimitedLog refusals;
    Platform::Subscription disconnections;
    std::vector<Platform::Subscription> messages;  // from clients
};

}  // namespace Server
