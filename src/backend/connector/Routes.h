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

// What a request is answered: a payload, or the code of a refusal.
struct Reply {
    Reply() = default;
    Reply(boost::json::object payload) : payload(std::move(payload)) {}
    Reply(const char* code, std::string message = {}, boost::json::object payload = {})
        : code(code), message(std::move(message)), payload(std::move(payload)) {}

    bool IsSuccess() const { return code == std::string_view(Codes::OK); }

    const char* code = Codes::OK;
    std::string message;
    boost::json::object payload;
    std::string text;  // JSON that is the payload, where that was written before
    // For what takes longer than others can wait: gives the reply in place of this one, on the back-end's thread.
    std::function<void(std::function<void(const Reply&)> give)> later;
};

// What clients may ask for. Each topic adds its routes:
//
//     routes.Serve("metagame.promotionsHandler.getPromotions", this, &Promotions::Get);
//     routes.Change("metagame.itemHandler.equipDeck", this, &Items::EquipDeck);
//
// The caller is whoever has logged in on the connection, whatever the request says. A request changes all
// that it should, or, when it is refused or fails, nothing. One that has changed anything and comes again, as
// its "requestId" tells, is answered as the first time and changes nothing more. One that tells the "price"
// which its sender has seen is refused when it costs more by now.
class Routes {
public:
    using Body = boost::json::object;
    using SessionPointer = std::shared_ptr<Session>;

    // What it is given must outlive it.
    Routes(Database& database, Players& players, const ConfigFiles& configs)
        : database(database), players(players), answers(database, configs) {}
    Routes(const Routes&) = delete;

    // For players. What is served is done again whenever it comes again, and does not touch the caller's own record,
    // whatever else it writes. A change of that record is saved, and is done once.
    template <class Topic>
    void Serve(const char* name, Topic* topic, Reply (Topic::*method)(const Player& player, const Body& body)) {
        AddForPlayers(name, false, [=](Player& player, const Body& body) { return (topic->*method)(player, body); });
    }
    template <class Topic>
    void Change(const char* name, Topic* topic, Reply (Topic::*method)(Player& player, const Body& body)) {
        AddForPlayers(name, true, [=](Player& player, const Body& body) { return (topic->*method)(player, body); });
    }
    // For everybody.
    template <class Topic>
    void Open(const char* name, Topic* topic, Reply (Topic::*method)(const SessionPointer& session, const Body& body)) {
        Add(name, [=](const SessionPointer& session, const Body& body) { return (topic->*method)(session, body); });
    }

    // Of a player's own record by what he has asked for: as it was, and as it is saved.
    Platform::Event<const Player&, const Player&> PlayerChanged;

    std::vector<std::string> Names() const;
    // Gives the reply with its code, reason and payload, as JSON.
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
