#pragma once

#include "backend/connector/Connector.h"
#include "backend/matches/Matchmaker.h"

namespace Backend {

// What clients may ask for. Each reply has a code, a message and a payload.
//
//     connector.healthCheckHandler.healthCheck      always answered
//     metagame.metagameHandler.get                  the configuration files that have changed
//     metagame.playerHandler.create                 a new account, for whose player the client counts from now on
//     metagame.playerHandler.authenticate           the same with the access token of an account
//     metagame.matchmakingHandler.findMatch         the match comes as "metagame.matchmakingHandler.matchFound"
//     metagame.matchmakingHandler.cancelMatchmaking
class PlayerRoutes {
public:
    // What it is given must outlive it.
    PlayerRoutes(const ConfigFiles& configs, Players& players, Matchmaker& matchmaker)
        : configs(configs), players(players), matchmaker(matchmaker) {}

    boost::json::object Answer(const std::shared_ptr<Session>& session, const std::string& route,
                               const boost::json::object& body);
    void OnDisconnected(const Session& session) { matchmaker.Cancel(session.publicId); }

private:
    // What a route answers: the code and the payload.
    struct Reply {
        const char* code;
        boost::json::object payload = {};
    };
    using SessionPointer = std::shared_ptr<Session>;

    Reply CheckHealth(const SessionPointer& session, const boost::json::object& body);
    Reply GetConfigs(const SessionPointer& session, const boost::json::object& body);
    Reply CreatePlayer(const SessionPointer& session, const boost::json::object& body);
    Reply Authenticate(const SessionPointer& session, const boost::json::object& body);
    Reply FindMatch(const SessionPointer& session, const boost::json::object& body);
    Reply CancelMatchmaking(const SessionPointer& session, const boost::json::object& body);

    const ConfigFiles& configs;
    Players& players;
    Matchmaker& matchmaker;
};

}  // namespace Backend
