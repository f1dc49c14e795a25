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

// The services that a MatchRouter and its matches use. They must outlive the router.
struct MatchRouterServices {
    const Gameplay::MatchServices& match;
    const Marrowvale::ServerDefines& settings;
    IGameServer& server;
    IMatchRemote& remote;
    Gameplay::IServerMatchEndHandlerManager& endHandlers;
    Platform::Scene& serverScene;  // contains the match worlds
    IMetricsReporter* metrics = nullptr;

    // Adds the systems that control bots to a match world.
    Gameplay::MatchManager::AddSystems addSystems = {};
    // Creates the match world for a Bullseye match. If empty, the server offers no Bullseye matches.
    std::function<GameMatch(const Gameplay::GameRemoteConfig&, BullseyeMatchServer&,
                            const std::vector<std::string>& deck)>
        createBullseyeWorld = {};
};

// Manages all matches of a match server. Creates them when the back-end asks for them, forwards clients' messages to
// their matches, and reports the results to the back-end. Destroys a match if everybody has left after getting the
// result, if no player comes back in time, or if an error occurs.
class MatchRouter : public Platform::Tracked {
public:
    explicit MatchRouter(const MatchRouterServices& services);
    MatchRouter(const MatchRouter&) = delete;
    ~MatchRouter() override;

    // Both events pass the match's room index and id. OnMatchDestroyed fires as soon as the match's slot is free. The
    // match might still exist then, for players who look at the result or come back for it.
    Platform::Event<int32_t, const std::string&> OnMatchCreated;
    Platform::Event<int32_t, const std::string&> OnMatchDestroyed;

    protos::CreateMatchResponse ReceivedCreateMatch(MatchKind kind, const Metagame::ServerMatchmakingData& matchmaking);
    protos::CreateMatchResponse ReceivedCreateBullseyeMatch(const BullseyeCreateMatchArg& match);

    // GetRunningCount counts the matches that occupy a slot. GetMatchesCount also counts ended matches that still
    // exist.
    size_t GetRunningCount() const { return places.size(); }
    size_t GetMatchesCount() const { return matches.size(); }
    // Returns null if there is no such match.
    IBaseMatchServer* FindMatch(const std::string& matchId) const;
    // Cancels all running matches because the server is shutting down. Notifies the players and the back-end, but
    // reports no player as absent.
    void CancelAllMatches();
    // Prepares for the server's shutdown. From now on, ended matches are destroyed soon, even if players still look at
    // the result.
    void Finish();

private:
    void CreateMatch(MatchKind kind, const Metagame::ServerMatchmakingData& matchmaking);
    void CreateBullseyeMatch(const BullseyeCreateMatchArg& match);
    template <class Create>
    protos::CreateMatchResponse Answer(const std::string& matchId, const char* duplicate, Create create);
    void Host(const std::shared_ptr<IBaseMatchServer>& session, const GameMatch& world,
              std::unique_ptr<Gameplay::IMatchExceptionHandler> exceptionHandler) const;

    // Cancels a match, and notifies its players and the back-end. Returns false if the match no longer exists.
    bool CancelMatch(const std::string& matchId);
    // Wraps the callback that receives the back-end's answer to a match report. The wrapper also frees the match's slot
    // after the callback has run.
    template <class Reply>
    std::function<void(const Reply&)> WhenReported(const std::string& matchId,
                                                   std::function<void(const Reply&)> result);
    void OnReported(const std::string& matchId);
    void DestroyEndedMatchSoon(const std::string& matchId, float waited = 0);
    // Returns a callback that cancels the match if the report fails. `reason` is the text for the log, with a
    // placeholder for the match id.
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
    void LeaveMatch(ConnectionId connection, bool receivedAll);
    void DestroyWhenLeft(const std::string& matchId);
    void UpdateStandings(const std::string& matchId, const IBaseMatchServer& session);

    const MatchRouterServices services;
    const Gameplay::MatchManager matchFactory;
    std::map<std::string, std::shared_ptr<IBaseMatchServer>> matches;
    std::set<std::string> places;                     // matches that occupy a slot
    std::map<ConnectionId, std::string> connections;  // the match id for each connection
    bool isFinishing = false;
    Marrowvale::LimitedLog refusals;
    Platform::Subscription disconnections;
    std::vector<Platform::Subscription> messages;  // handlers for clients' messages
};

}  // namespace Server
