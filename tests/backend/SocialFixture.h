#pragma once

#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/websocket.hpp>

#include "model/account/SocialAuthId.h"
#include "tests/backend/BackendFixture.h"

namespace Backend {

namespace beast = boost::beast;
namespace http = boost::beast::http;

// A connection to the chat and club service. Read() waits for the next message.
class ChatLine {
public:
    ChatLine(uint16_t port, const std::string& token) {
        socket.next_layer().connect({boost::asio::ip::address_v4::loopback(), port});
        socket.handshake("127.0.0.1", "/ws?lang=en&status=false&token=" + token);
    }
    void Say(const std::string& text) { socket.write(boost::asio::buffer(text)); }
    void Say(const object& message) { Say(Platform::Json::Write(message)); }
    object Read() {
        beast::flat_buffer buffer;
        std::optional<boost::system::error_code> end;
        socket.async_read(buffer, [&](const boost::system::error_code& error, size_t) { end = error; });
        io.restart();
        io.run_for(std::chrono::seconds(10));
        if (!end) throw std::runtime_error("no data within 10 seconds");
        if (*end) throw boost::system::system_error(*end);
        const boost::json::value message = Platform::Json::Parse(beast::buffers_to_string(buffer.data()));
        return message.as_object();
    }
    // Waits for the next event of this kind and returns it. Skips all other messages.
    object Hear(const char* kind) {
        for (object message = Read();; message = Read()) {
            if (const object* event = Utils::FindObject(message, kind)) return *event;
        }
    }
    object Ask(const char* kind, const object& request) {
        Say({{"cid", "7"}, {kind, request}});
        for (object message = Read();; message = Read()) {
            if (Utils::GetWithDefault(message, "cid", "") == "7") return message;
        }
    }
    std::string Join(const std::string& guildId) {
        const object reply = Ask("channel_join", {{"target", guildId}, {"type", 3}});
        return Get<std::string>(Get<object>(reply, "channel"), "id");
    }
    bool HasEnded() {
        try {
            while (true) Read();
        } catch (const boost::system::system_error&) {
            return true;
        }
    }

    boost::asio::io_context io;
    beast::websocket::stream<tcp::socket> socket{io};
};

class SocialTest : public BackendTest {
protected:
    struct Member : Client {
        using Client::Client;
        std::string token;  // access token for the chat and club service
    };
    struct Answer {
        unsigned status;
        object body;
    };

    Answer Ask(const std::string& method, const std::string& target, const std::string& authorization,
               const std::string& body = "") {
        boost::asio::io_context io;
        tcp::socket socket(io);
        socket.connect({boost::asio::ip::address_v4::loopback(), backend->SocialPort()});
        http::request<http::string_body> request(http::string_to_verb(method), target, 11, body);
        request.set(http::field::authorization, authorization);
        request.prepare_payload();
        http::write(socket, request);
        beast::flat_buffer buffer;
        http::response<http::string_body> response;
        http::read(socket, buffer, response);
        const boost::json::value json = Platform::Json::Parse(response.body());
        return {response.result_int(), json.as_object()};
    }
    Answer LogIn(const std::string& customId) {
        return Ask("POST", "/v2/account/authenticate/custom?create=true",
                   "Basic " + Marrowvale::EncodeBase64("social key:"), Platform::Json::Write(object{{"id", customId}}));
    }
    std::unique_ptr<Member> Enter() {
        auto member = std::make_unique<Member>(backend->ConnectorPort());
        member->Create();
        member->token = Get<std::string>(LogIn(CustomIdOf(*member)).body, "token");
        return member;
    }
    static std::string CustomIdOf(const Client& client) {
        return Metagame::SocialAuthId(client.accessToken, client.publicId);
    }
    static object Call(Client& client, const char* method, const object& body) {
        return client.Ask(std::string("metagame.guildHandler.") + method, body);
    }
    std::string Found(Client& leader, bool isOpen) {
        leader.Buy("tennis.gems.1");
        const object founded = Call(leader, "createGuild", {{"name", "Aces"}, {"open", isOpen}});
        return Get<std::string>(Get<object>(founded, "data"), "guild_id");
    }
};

}  // namespace Backend
