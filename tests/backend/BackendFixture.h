#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <poll.h>

#include <atomic>
#include <boost/asio/buffer.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/read.hpp>
#include <boost/asio/read_until.hpp>
#include <boost/asio/write.hpp>
#include <deque>

#include "backend/BackendServer.h"
#include "backend/storage/Script.h"
#include "cluster/InProcessCluster.h"
#include "core/net/PitayaCodes.h"
#include "core/net/pitaya/Message.h"
#include "core/security/Base64.h"
#include "core/util/SimpleJson.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/Files.h"
#include "platform/data/JsonText.h"
#include "server/tennis-protos/create_match.pb.h"
#include "server/tennis-protos/create_match_response.pb.h"
#include "server/tennis-protos/match_cancelled.pb.h"
#include "server/tennis-protos/match_ended.pb.h"
#include "server/tennis-protos/simple_response.pb.h"
#include "tests/core/OwnPort.h"
#include "tests/core/TemporaryFolder.h"

namespace Backend {

using boost::asio::ip::tcp;
using boost::json::object;
using Utils::Get;

// Connects to a server on this machine from one of the machine's own IP addresses. Any address except 127.0.0.1, for
// example 127.0.0.2, makes the client look like a remote one.
inline tcp::socket ConnectFrom(const std::string& address, uint16_t port, boost::asio::io_context& io) {
    tcp::socket socket(io, tcp::v4());
    socket.bind({boost::asio::ip::make_address(address), 0});
    socket.connect({boost::asio::ip::address_v4::loopback(), port});
    return socket;
}

// A simple client of the back-end. Its functions block until the back-end has answered.
class Client {
public:
    explicit Client(uint16_t port, std::string address = "127.0.0.1", std::string proxyLine = "")
        : port(port), address(std::move(address)), proxyLine(std::move(proxyLine)) {
        Connect();
    }

    object Request(const std::string& route, const object& body = {}) {
        Tell({.id = ++lastId, .route = route, .body = Platform::Json::Write(body)});
        Pitaya::Message message = Receive();
        for (; message.kind == Pitaya::MessageKind::Push; message = Receive()) pushes.push_back(std::move(message));
        return Platform::Json::Parse(message.body).as_object();
    }
    // Sends a request without waiting for the response.
    void Tell(const Pitaya::Message& request) { Send(Pitaya::WriteMessage(request)); }
    void Send(const std::string& bytes) { boost::asio::write(socket, boost::asio::buffer(bytes)); }
    // Waits for the next push message, and returns its route and body.
    object Read() {
        Pitaya::Message push = pushes.empty() ? Receive() : std::move(pushes.front());
        if (!pushes.empty()) pushes.pop_front();
        return {{"route", push.route}, {"body", Platform::Json::Parse(push.body)}};
    }
    // Waits for the next push message with this route and returns its body. Skips all other messages.
    object ReadUntil(const std::string& route) {
        while (true) {
            const object push = Read();
            if (Get<std::string>(push, "route") == route) return Get<object>(push, "body");
        }
    }
    // Waits for the next message, which is a response or a push. Throws if the server kicks the client.
    Pitaya::Message Receive() {
        while (true) {
            const auto [kind, body] = ReceivePacket();
            if (kind == Pitaya::PacketKind::Kick) throw std::runtime_error("kicked");
            if (kind == Pitaya::PacketKind::Data) return Pitaya::ReadMessage(body);
        }
    }
    // Waits until the server closes the connection, and returns the reason: "kicked", or the text of another error.
    std::string Ending() {
        try {
            while (true) Receive();
        } catch (const std::exception& error) {
            return error.what();
        }
    }
    std::string CodeOf(const std::string& route, const object& body = {}) {
        return Get<std::string>(Request(route, body), "code");
    }
    // Sends a request that must succeed, and returns the payload of its response.
    object Ask(const std::string& route, const object& body = {}) {
        const object reply = Request(route, body);
        EXPECT_EQ(Get<std::string>(reply, "code"), "TEN-200") << route << ": " << Get<std::string>(reply, "msg");
        return Payload(reply);
    }
    // Pays for a product in the store. Returns the body for the request that exchanges the receipt for the product.
    object Pay(const std::string& sku, const std::string& purchaseId = "1") {
        const object sold = Ask("metagame.storeHandler.pay", {{"productSku", sku}, {"purchaseId", purchaseId}});
        return {{"productSku", sku}, {"receipt", sold.at("receipt")}};
    }
    void Buy(const std::string& sku) { Ask("metagame.gemStoreHandler.redeemReceipt", Pay(sku)); }
    // Creates an account and logs in. Returns the player's public id.
    std::string Create() {
        const object account = Ask("metagame.playerHandler.create");
        accessToken = Get<std::string>(account, "playerAccessToken");
        return publicId = Get<std::string>(account, "playerPublicID");
    }
    void LogIn(const std::string& token) { Ask("metagame.playerHandler.authenticate", {{"accessToken", token}}); }
    // Finishes the first part of the tutorial. Until then, other players see this player as busy.
    void FinishFirstLessons() {
        Ask("metagame.playerHandler.finishTutorialStep", {{"id", "gameplay_startup_tutorial"}, {"step", 3}});
    }
    // Returns the player's coins. Doesn't use getPlayer, because the number in its response includes the stake of a
    // running match.
    int64_t Coins() {
        return Get<int64_t>(Ask("metagame.playerHandler.getPublicProfile", {{"playerPublicId", publicId}}),
                            "softCurrency");
    }
    // Connects again and logs in with the same account, for example after a login on another connection has ended this
    // one.
    void ComeBack() {
        Connect();
        LogIn(accessToken);
    }

    static const object& Payload(const object& reply) { return reply.at("payload").as_object(); }

    std::string publicId, accessToken;

private:
    void Connect() {
        received.clear();
        socket = ConnectFrom(address, port, io);
        Send(proxyLine);
        Send(Pitaya::WritePacket(Pitaya::PacketKind::Handshake, R"({"sys": {}, "user": {}})"));
        ReceivePacket();
        Send(Pitaya::WritePacket(Pitaya::PacketKind::HandshakeAcknowledged));
    }
    std::pair<Pitaya::PacketKind, std::string> ReceivePacket() {
        while (true) {
            std::string_view rest = received;
            if (const auto packet = Pitaya::TakePacket(rest)) {
                std::pair result(packet->kind, std::string(packet->body));
                received.erase(0, received.size() - rest.size());
                return result;
            }
            pollfd answer{socket.native_handle(), POLLIN, 0};
            if (poll(&answer, 1, 10000) == 0) throw std::runtime_error("no data within 10 seconds");
            boost::asio::read(socket, boost::asio::dynamic_buffer(received), boost::asio::transfer_at_least(1));
        }
    }

    const uint16_t port;
    const std::string address, proxyLine;
    boost::asio::io_context io;
    tcp::socket socket{io};
    std::string received;
    std::deque<Pitaya::Message> pushes;
    uint64_t lastId = 0;
};

class BackendTest : public testing::Test {
protected:
    BackendTest() {
        for (const char* method : {"createMatch", "createBotMatch", "createFriendMatch", "createTournamentMatch",
                                   "createTournamentBotMatch", "createBullseyeMatch"}) {
            gameRemotes->Add<protos::CreateMatchArg>(std::string("game.gameRemote.") + method,
                                                     [this, method](const auto& match, const auto& answer) {
                                                         askedMethod = method;
                                                         Take(match, answer);
                                                     });
        }
    }

    BackendSettings Settings() const {
        return {.httpPort = 0,
                .connectorPort = connectorPort.number,
                .socialPort = socialPort.number,
                .matchServerPassword = "secret",
                .linkedAccountsKey = "links",
                .translatorUrl = translatorUrl,
                .socialServerKey = "social key",
                .assetsFolder = assetsFolder,
                .dataFolder = folder.path,
                .bundleFolder = folder / "published",
                .matchmakingPatience = patience,
                .isForDevelopment = isForDevelopment,
                .clock = [this] { return Now(); },
                // Match servers report only when a test tells them to. If this clock ran, they would count as lost
                // after ten seconds, and a slow test would get no more matches.
                .clockOfMatchServers = [] { return Rooms::Time(); }};
    }

    // Returns the back-end's time, which stands still until a test calls Pass().
    Marrowvale::DateTime Now() const { return Marrowvale::FromMillis(milliseconds); }
    void Pass(std::chrono::milliseconds time) { milliseconds += time.count(); }
    void Restart() {
        backend.reset();
        backend = std::make_unique<BackendServer>(Settings(), join);
    }

    std::string Http(const std::string& method, const std::string& target, const std::string& body,
                     const std::string& password = "secret", const std::string& address = "127.0.0.1",
                     const std::string& proxyHeader = "") {
        boost::asio::io_context io;
        tcp::socket socket = ConnectFrom(address, backend->HttpPort(), io);
        boost::asio::write(
            socket,
            boost::asio::buffer(method + " " + target + " HTTP/1.1\r\nHost: x\r\nConnection: close\r\n" + proxyHeader +
                                "Authorization: Basic " + Marrowvale::EncodeBase64("user:" + password) +
                                "\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body));
        std::string answer;
        boost::system::error_code end;
        boost::asio::read(socket, boost::asio::dynamic_buffer(answer), end);
        return answer;
    }
    // Restarts the back-end so that it waits for a human opponent for a minute before it picks a bot. Two players then
    // always meet, even on a slow machine.
    void PlayWithoutBots() {
        patience = std::chrono::minutes(1);
        Restart();
        ReportRoom();
    }
    // Lets two players search for an opponent, and waits until both have been told about their match.
    static void FindEachOther(Client& one, Client& other) {
        for (Client* player : {&one, &other}) player->Ask("metagame.matchmakingHandler.findMatch");
        for (Client* player : {&one, &other}) player->ReadUntil("metagame.matchmakingHandler.matchFound");
    }
    void ReportRoom(const std::string& slots = "") {
        Http("PUT", "/rooms/g", R"({"status": 0, "port": 3000, "metadata": {"max_matches": "2")" + slots + "}}");
    }
    void ReportFullRoom() { ReportRoom(R"(, "0": "occupied", "1": "occupied")"); }
    // Makes room for new matches. The back-end keeps a slot reserved for each match that it has assigned, until the
    // match server reports the slot as occupied. So report all slots as occupied first, and then as free.
    void FreeAllSlots() {
        ReportFullRoom();
        ReportRoom();
    }

    void Take(const protos::CreateMatchArg& match, const Cluster::Answer& answer) {
        asked = match;
        if (isAnswerLost) return;
        protos::CreateMatchResponse response;
        response.set_code(code);
        response.set_fixeddeltatime(0.05f);
        answer.Give(response);
    }

    // Changes database columns of all players, for example "trophies = 50".
    void UpdatePlayers(const std::string& columns) const { RunScript(folder.path, "UPDATE players SET " + columns); }
    // Gives all players 1000 coins and unlocks the second tour for them.
    void Promote() const { UpdatePlayers(R"(softCurrency = 1000, tours = '{"Tour1": {}, "Tour2": {}}')"); }

    // Reports to the back-end that the latest match was cancelled, because these players didn't join it.
    void CancelMatch(const std::vector<std::string>& absent = {}) {
        protos::MatchCancelledArg report;
        report.set_matchid(asked.matchid());
        for (const std::string& publicId : absent) report.add_absentpublicids(publicId);
        game->Call<protos::SimpleResponse>("backend", "metagame.matchmakingRemote.matchCancelled", report);
    }
    // Reports to the back-end that the latest match has ended, and that its first player has won.
    protos::MatchEndedResponse EndMatch(const std::string& route) {
        return game->Call<protos::MatchEndedResponse>("backend", route, Report(asked));
    }
    // Returns the report that a match server sends after a match. The first player has won 7:3.
    static protos::MatchEndedArg Report(const protos::CreateMatchArg& match) {
        protos::MatchEndedArg report;
        report.set_matchid(match.matchid());
        report.set_winnerpoints(7);
        report.set_loserpoints(3);
        report.set_replayurl("there");
        for (const auto& [source, target] : {std::pair(&match.teama(0), report.add_winnerteam()),
                                             std::pair(&match.teamb(0), report.add_loserteam())}) {
            target->set_publicid(source->publicid());
            target->set_name(source->name());
            target->set_tourid(source->tourid());
            target->set_trophies(source->trophies());
            for (const auto& item : source->items()) {
                auto* played = target->add_items();
                played->set_id(item.id());
                played->set_level(item.level());
            }
        }
        return report;
    }

    // The back-end's current time, which starts on a Tuesday at noon.
    std::atomic<int64_t> milliseconds = Marrowvale::ToMillis(*Marrowvale::ParseDateTime("2026-12-22T12:00:00Z"));
    std::optional<std::chrono::milliseconds> patience{50};
    bool isForDevelopment = true;
    const OwnPort connectorPort, socialPort;  // kept after a restart, so that clients can reconnect
    std::string translatorUrl;
    std::filesystem::path assetsFolder = Platform::AssetsFolder();
    TemporaryFolder folder;
    // The response code of the simulated match server. The back-end can ask for matches until it is destroyed, so this
    // member is declared before `backend` to outlive it.
    std::string code = Server::PitayaCodes::OK;
    bool isAnswerLost = false;  // whether the simulated match server's responses get lost
    protos::CreateMatchArg asked;
    std::string askedMethod;

    const std::shared_ptr<Cluster::InProcessCluster> cluster =
        Cluster::InProcessCluster::Create(std::chrono::minutes(1));
    const Cluster::JoinCluster join = [this](Cluster::Newcomer newcomer) {
        return Cluster::InProcessCluster::Join(cluster, std::move(newcomer));
    };
    std::unique_ptr<BackendServer> backend = std::make_unique<BackendServer>(Settings(), join);

    const std::shared_ptr<Cluster::Remotes> gameRemotes = Cluster::Remotes::Create();
    const std::unique_ptr<Cluster::ICluster> game = join({{.id = "g", .type = "game"}, gameRemotes, {"metagame"}});
};

}  // namespace Backend
