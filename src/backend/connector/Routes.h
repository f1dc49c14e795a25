#pragma once

#include <boost/json.hpp>
#include <functional>
#include <map>

#include "backend/connector/Answers.h"
#include "backend/connector/Session.h"
#include "backend/players/Players.h"
#include "core/net/PitayaCodes.h"
#include "platform/loop/Event.h"

namespace Backend {

namespace Codes = Server::PitayaCodes;

// The reply to a request. It contains a payload if the request has succeeded, and otherwise an error code.
struct Reply {
    Reply() = default;
    Reply(boost::json::object payload) : payload(std::move(payload)) {}
    Reply(const char* code, std::string message = {}, boost::json::object payload = {})
        : code(code), message(std::move(message)), payload(std::move(payload)) {}

    bool IsSuccess() const { return code == std::string_view(Codes::OK); }

    const char* code = Codes::OK;
    std::string message;
    boost::json::object payload;
    std::string text;  // if set, sent instead of `payload`; must be JSON
    // If set, this function produces the real reply, which is sent later. Use it for requests that would block other
    // clients for too long. Call `give` only on the back-end's main thread.
    std::function<void(std::function<void(const Reply&)> give)> later;
};

// The requests that clients may send. Each class in the folder "topics" adds some of them:
//
//   routes.Serve("metagame.promotionsHandler.getPromotions", this, &Promotions::Get);
//   routes.Change("metagame.itemHandler.equipDeck", this, &Items::EquipDeck);
//
// The caller is always the player who has logged in on the connection, whatever the request says. If a request is
// refused or fails, it changes nothing. If a request that has changed something is repeated with the same "requestId",
// it gets the same reply and changes nothing more. If a request contains the "price" that the player saw, it's refused
// if the price has risen since.
class Routes {
public:
    using Body = boost::json::object;
    using SessionPointer = std::shared_ptr<Session>;

    // All objects passed here must outlive this one.
    Routes(Database& database, Players& players, const ConfigFiles& configs)
        : database(database), players(players), answers(database, configs) {}
    Routes(const Routes&) = delete;

    // The next two functions add a request for players who have logged in. Use Change if the request changes the
    // caller's own record. The record is then saved, and a repeated request isn't executed again. Use Serve for all
    // other requests.
    template <class Topic>
    void Serve(const char* name, Topic* topic, Reply (Topic::*method)(const Player& player, const Body& body)) {
        AddForPlayers(name, false, [=](Player& player, const Body& body) { return (topic->*method)(player, body); });
    }
    template <class Topic>
    void Change(const char* name, Topic* topic, Reply (Topic::*method)(Player& player, const Body& body)) {
        AddForPlayers(name, true, [=](Player& player, const Body& body) { return (topic->*method)(player, body); });
    }
    // Adds a request that clients may send even before they have logged in.
    template <class Topic>
    void Open(const char* name, Topic* topic, Reply (Topic::*method)(const SessionPointer& session, const Body& body)) {
        Add(name, [=](const SessionPointer& session, const Body& body) { return (topic->*method)(session, body); });
    }

    // Fired when a player's own request has changed their record. Passes the record before and after the change.
    Platform::Event<const Player&, const Player&> PlayerChanged;

    std::vector<std::string> Names() const;
    // Executes a request. `give` receives the reply as JSON, with its code, reason and payload.
    void Answer(const SessionPointer& session, const std::string& name, const Body& body,
                std::function<void(std::string)> give);

private:
    using Handler = std::function<Reply(const SessionPointer&, const Body&)>;
    Reply Handle(const SessionPointer& session, const std::string& name, const Body& body);
    static std::string Write(const Reply& reply);
    void Add(const char* name, Handler handler);
    void AddForPlayers(const char* name, bool changes, std::function<Reply(Player&, const Body&)> handler);

    Database& database;
    Players& players;
    Answers answers;
    std::map<std::string, Handler, std::less<>> handlers;
};

}  // namespace Backend
