#include "backend/connector/Routes.h"

#include <chrono>
#include <stdexcept>

#include "core/logging/ExceptionReports.h"
#include "core/logging/Logger.h"
#include "platform/data/JsonText.h"

namespace Backend {

namespace {

constexpr std::chrono::milliseconds LongRequest{20};

std::string PayloadOf(const Reply& reply) {
    return reply.text.empty() ? Platform::Json::Write(reply.payload) : reply.text;
}

}  // namespace

void Routes::Add(const char* name, Handler handler) {
    if (!handlers.emplace(name, std::move(handler)).second)
        throw std::logic_error(std::string("duplicate route ") + name);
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
        if (const Body* seenPrice = Utils::FindObject(body, "price"))
            player->seenPrice = Utils::Convert<Metagame::BuyInfo>(*seenPrice);
        const Player before = *player;
        const int64_t changesBefore = database.CountChanges();
        reply = handler(*player, body);
        if (player->isPriceHigherThanShown) return {Codes::PriceChanged, "The price has risen since the player saw it"};
        if (!reply.IsSuccess()) return reply;
        if (*player != before) {
            player->KeepAvatarInSync(before);
            players.Save(*player);
            PlayerChanged(before, *player);
        }
        if (database.CountChanges() != changesBefore) answers.Keep(player->publicId, requestId, PayloadOf(reply));
        return reply;
    });
}

std::vector<std::string> Routes::Names() const {
    std::vector<std::string> names;
    for (const auto& [name, handler] : handlers) names.push_back(name);
    return names;
}

void Routes::Answer(const SessionPointer& session, const std::string& name, const Body& body,
                    std::function<void(std::string)> give) {
    const auto start = std::chrono::steady_clock::now();
    const Reply reply = Handle(session, name, body);
    if (reply.later) {
        reply.later([give = std::move(give)](const Reply& late) { give(Write(late)); });
    } else {
        give(Write(reply));
    }
    const std::chrono::duration<double, std::milli> duration = std::chrono::steady_clock::now() - start;
    // Log slow requests, because all other clients have to wait for them.
    if (duration > LongRequest)
        Logger::LogWarning("The request {Route} took {Milliseconds:0} ms", name, duration.count());
}

Reply Routes::Handle(const SessionPointer& session, const std::string& name, const Body& body) {
    Reply reply;
    try {
        Transaction transaction(database);
        reply = handlers.at(name)(session, body);
        if (reply.IsSuccess()) transaction.Commit();
    } catch (const DatabaseError& error) {
        Marrowvale::LogException(error, "The request " + name + " has failed");
        reply = Codes::Internal;
    } catch (const Platform::DataError& error) {
        reply = {Codes::BadRequest, error.what()};
    } catch (const std::exception& error) {
        Marrowvale::LogException(error, "The request " + name + " has failed");
        reply = Codes::Internal;
    }
    return reply;
}

std::string Routes::Write(const Reply& reply) {
    // Send a text in "msg" only if the back-end has failed, because clients treat any error with such a text as a
    // server error.
    const bool hasFailed = reply.code == std::string_view(Codes::Internal);
    std::string text = Platform::Json::Write(
        Body{{"code", reply.code}, {"msg", hasFailed ? "The request has failed" : ""}, {"reason", reply.message}});
    text.pop_back();
    return text + ",\"payload\":" + PayloadOf(reply) + "}";
}

}  // namespace Backend
