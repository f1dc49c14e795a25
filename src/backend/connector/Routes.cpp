#include "backend/connector/Routes.h"

#include <stdexcept>

#include "core/logging/Logger.h"
#include "platform/data/JsonText.h"

namespace Backend {

namespace {

std::string PayloadOf(const Reply& reply) {
    return reply.text.empty() ? Platform::Json::Write(reply.payload) : reply.text;
}

}  // namespace

void Routes::Add(const char* name, Handler handler) {
    if (!handlers.emplace(name, std::move(handler)).second) throw std::logic_error(std::string("two routes ") + name);
}

void Routes::AddForPlayers(const char* name, bool changes, std::function<Reply(Player&, const Body&)> handler) {
    Add(name, [this, changes, handler = std::move(handler)](const SessionPointer& session, const Body& body) -> Reply {
        if (session->publicId.empty()) return Codes::Unauthorized;
        auto player = players.FindByPublicId(session->publicId);
        if (!player) return Codes::NotFound;
        if (!changes) return handler(*player, body);
        const std::string requestId = Utils::GetWithDefault(body, "requestId", "");
        Reply reply;
        if (auto payload = answers.Find(player->publicId, requestId)) {
            reply.text = std::move(*payload);
            return reply;
        }
        const Player before = *player;
        reply = handler(*player, body);
        if (reply.IsSuccess() && *player != before) {
            players.Save(*player);
            answers.Keep(player->publicId, requestId, PayloadOf(reply));
        }
        return reply;
    });
}

std::vector<std::string> Routes::Names() const {
    std::vector<std::string> names;
    for (const auto& [name, handler] : handlers) names.push_back(name);
    return names;
}

std::string Routes::Answer(const SessionPointer& session, const std::string& name, const Body& body) {
    Reply reply;
    try {
        Transaction transaction(database);
        reply = handlers.at(name)(session, body);
        if (reply.IsSuccess()) transaction.Commit();
    } catch (const DatabaseError& error) {
        Logger::LogError(error, "The request {Route} has failed", name);
        reply = Codes::Internal;
    } catch (const Platform::DataError& error) {
        reply = {Codes::BadRequest, error.what()};
    } catch (const std::exception& error) {
        Logger::LogError(error, "The request {Route} has failed", name);
        reply = Codes::Internal;
    }
    std::string text = Platform::Json::Write(Body{{"code", reply.code}, {"msg", reply.message}});
    text.pop_back();
    return text + ",\"payload\":" + PayloadOf(reply) + "}";
}

}  // namespace Backend
