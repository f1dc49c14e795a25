#include "metagame/connection/PitayaClient.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <openssl/pem.h>
#include <openssl/x509.h>
#include <zlib.h>

#include <boost/asio/ssl.hpp>

#include "core/config/BuildSettings.h"
#include "core/config/Defines.h"
#include "core/net/pitaya/PacketConnection.h"
#include "platform/data/Files.h"
#include "platform/data/JsonText.h"
#include "platform/loop/Engine.h"
#include "tests/core/PassUntil.h"
#include "tests/core/TemporaryFolder.h"

namespace Metagame {
namespace {

using boost::asio::ip::tcp;
using boost::json::object;
using Pitaya::MessageKind;
using Pitaya::PacketKind;
using testing::ElementsAre;
using testing::HasSubstr;
namespace ssl = boost::asio::ssl;

std::string Compress(const std::string& text) {
    uLongf size = compressBound(text.size());
    std::string compressed(size, '\0');
    compress(reinterpret_cast<Bytef*>(compressed.data()), &size, reinterpret_cast<const Bytef*>(text.data()),
             text.size());
    return compressed.substr(0, size);
}

std::string Greeting(const std::string& more) {
    return R"({"code":200,"sys":{"heartbeat":30,"serializer":"json")" + more + "}}";
}

// The server's end of a connection, controlled by the test. Responds to handshakes automatically.
class Peer final : public Pitaya::PacketConnection {
public:
    Peer(tcp::socket socket, ssl::context* tls, std::string greeting)
        : PacketConnection(std::move(socket), tls, {}), greeting(std::move(greeting)) {}

    void Begin() {
        if (!Tls()) return Read();
        const auto read = [self = std::static_pointer_cast<Peer>(shared_from_this())](const Error& error) {
            if (!error) self->Read();
        };
        Tls()->async_handshake(ssl::stream_base::server, read);
    }
    void OnPacket(const Pitaya::Packet& packet) override {
        if (packet.kind == PacketKind::Handshake) Send(Pitaya::WritePacket(PacketKind::Handshake, greeting));
        if (isLeaving) Finish();
        received[packet.kind].emplace_back(packet.body);
    }
    void OnEnded(const std::string&) override {}

    std::map<PacketKind, std::vector<std::string>> received;
    bool isLeaving = false;  // whether to disconnect right after the handshake

private:
    const std::string greeting;
};

class PitayaClientTest : public testing::Test {
protected:
    PitayaClientTest() {
        engine.application.version = "1.2.3";
        engine.application.dataPath = folder / "data";
        Accept();
    }

    void Open(PitayaClient::Settings settings = {}) {
        client.emplace(engine, settings);
        news = client->NetWorkStateChangedEvent.Add([this](PitayaNetWorkState state, const auto& error) {
            log.push_back(std::to_string(static_cast<int>(state)) + error.Error);
            reason = error.Description;
            if (state == PitayaNetWorkState::Connected && isServerEnding) Request("a.b.c");
        });
        client->Connect("localhost", acceptor.local_endpoint().port());
    }
    void Request(const std::string& route) {
        client->Request(
            route, {{"a", 1}}, {}, [this](const object& body) { log.push_back(Platform::Json::Write(body)); },
            [this](const PitayaError& error) {
                log.push_back(error.Code + " " + error.Msg);
                for (const auto& [key, value] : error.Metadata) log.back() += " " + key + "=" + value;
            });
    }
    bool PassUntil(const std::function<bool()>& condition,
                   std::chrono::milliseconds patience = std::chrono::seconds(10)) {
        const auto frame = [this] {
            engine.RunFrame();
            io.restart();
            io.run_for(std::chrono::milliseconds(1));
        };
        return PassFramesUntil(frame, condition, patience);
    }
    // Runs frames until the log has at least this many entries.
    bool PassUntilTold(size_t count) {
        return PassUntil([&] { return log.size() >= count; });
    }

    TemporaryFolder folder;
    boost::asio::io_context io;
    std::string greeting = Greeting("");
    std::optional<ssl::context> tls;
    std::shared_ptr<Peer> peer;
    bool isServerEnding = false;
    std::vector<std::string> log;
    std::string reason;

private:
    void Accept() {
        acceptor.async_accept([this](const boost::system::error_code& error, tcp::socket socket) {
            if (error) return;
            socket.set_option(tcp::no_delay(true));
            peer = std::make_shared<Peer>(std::move(socket), tls ? &*tls : nullptr, greeting);
            peer->isLeaving = isServerEnding;
            peer->Begin();
            Accept();
        });
    }

    tcp::acceptor acceptor{io, {boost::asio::ip::address_v4::loopback(), 0}};
    Platform::Subscription news;

protected:
    Platform::ManualClock* clock = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clock)};
    std::optional<PitayaClient> client;
};

TEST_F(PitayaClientTest, SpeaksTheServersProtocol) {
    greeting = Compress(Greeting(R"(,"dict":{"a.b.c":5,"x.y.z":258})"));
    Open();
    ASSERT_TRUE(PassUntilTold(1));
    EXPECT_EQ(client->State(), PitayaClientState::Connected);
    EXPECT_THAT(peer->received[PacketKind::Handshake].at(0), HasSubstr(R"("clientVersion":"1.2.3"})"));

    client->OnRoute("x.y.z", [this](const object& body) { log.push_back("push " + Platform::Json::Write(body)); });
    const std::vector<std::string>& requests = peer->received[PacketKind::Data];
    for (const char* route : {"a.b.c", "d.e.f", "a.b.c", "a.b.c"}) Request(route);
    ASSERT_TRUE(PassUntil([&] { return requests.size() == 4; }));
    using namespace std::string_literals;
    EXPECT_THAT(requests, ElementsAre("\1\1\0\5{\"a\":1}"s, "\0\2\5d.e.f{\"a\":1}"s, testing::_, testing::_));
    const auto send = [&](const std::string& body) { peer->Send(Pitaya::WritePacket(PacketKind::Data, body)); };
    send("\x14\2" + Compress(R"({"second":2})"));
    send("\7\1\2{}");
    send("\x24\1" + R"({"code":"PIT-404","msg":"route not found","metadata":{"route":"a.b.c"}})"s);
    send("\4\3[]");
    send("\4\3{}");  // a second response to the same request is ignored
    send("\4\4{}");
    ASSERT_TRUE(PassUntilTold(6));
    EXPECT_THAT(log, ElementsAre("3", R"({"second":2})", "push {}", "PIT-404 route not found route=a.b.c",
                                 "PC_RC_INVALID_JSON the reply isn't a JSON object", "{}"));
}

TEST_F(PitayaClientTest, ReportsWhyTheConnectionEnded) {
    const std::string request = "PC_RC_RESET the connection was lost";
    const std::vector<std::string> lost{"3", request, "4Disconnected"};
    const struct {
        std::string packet;
        std::vector<std::string> news;
        const char* reason;
    } cases[] = {
        {Pitaya::WritePacket(PacketKind::Kick), {"3", "7Kicked", request}, "kicked"},
        {"nonsense", lost, "unknown kind of packet"},
        {Pitaya::WriteMessage({.kind = MessageKind::Response, .id = 99, .body = "{}"}), lost, "unknown request"},
        {Pitaya::WriteMessage({.kind = MessageKind::Request, .id = 1, .body = "{}"}), lost, "unknown request"},
        {Pitaya::WritePacket(PacketKind::Handshake, greeting), lost, "unexpected type of packet"},
    };
    for (const auto& c : cases) {
        log.clear();
        Open();
        ASSERT_TRUE(PassUntilTold(1));
        Request("a.b.c");
        peer->Send(c.packet);
        ASSERT_TRUE(PassUntilTold(3));
        EXPECT_EQ(log, c.news);
        EXPECT_THAT(reason, HasSubstr(c.reason));
        EXPECT_EQ(client->State(), PitayaClientState::Inited);
    }
}

TEST_F(PitayaClientTest, RejectsUnsupportedHandshakes) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({"code":400})", "400"},
        {R"({"code":200,"sys":{"heartbeat":30,"serializer":"protobuf"}})", "protobuf"},
        {R"({"code":200,"sys":{"heartbeat":30,"serializer":"json","dict":{"a":1,"b":1}}})", "number 1"},
        {"hello", ""},
    };
    for (const auto& [answer, why] : cases) {
        greeting = answer;
        log.clear();
        Open();
        ASSERT_TRUE(PassUntilTold(1));
        EXPECT_THAT(log, ElementsAre("2FailToConnect")) << answer;
        EXPECT_THAT(reason, HasSubstr(why));
    }
}

// The server disconnects right after the handshake. If the client notices the handshake and the disconnection in the
// same frame, it must report that connecting has failed.
TEST_F(PitayaClientTest, FailsToConnectIfTheServerLeavesAfterTheHandshake) {
    isServerEnding = true;
    Open();
    ASSERT_TRUE(PassUntil([&] { return peer && !peer->received.empty(); }));
    io.poll();  // lets the server disconnect before the client's next frame
    ASSERT_TRUE(PassUntilTold(1));
    EXPECT_THAT(log, ElementsAre("2FailToConnect"));
    EXPECT_EQ(client->State(), PitayaClientState::Inited);
}

TEST_F(PitayaClientTest, DisconnectsFromASilentServer) {
    greeting = R"({"code":200,"sys":{"heartbeat":0.5,"serializer":"json"}})";
    Open();
    ASSERT_TRUE(PassUntilTold(1));
    for (int i = 0; i < 8; ++i) {
        peer->Send(Pitaya::WritePacket(PacketKind::Heartbeat));
        PassUntil([] { return false; }, std::chrono::milliseconds(200));
    }
    EXPECT_THAT(log, ElementsAre("3"));
    EXPECT_GE(peer->received[PacketKind::Heartbeat].size(), 2u);
    ASSERT_TRUE(PassUntilTold(2));
    EXPECT_THAT(reason, HasSubstr("silent"));
}

// Over a slow connection, a long response can take longer than the timeout. The request must not time out while its
// response is still arriving.
TEST_F(PitayaClientTest, DoesNotTimeOutWhileAResponseIsArriving) {
    Open();
    ASSERT_TRUE(PassUntilTold(1));
    Request("a.b.c");
    for (const char part : Pitaya::WritePacket(PacketKind::Data, "\4\1{\"answer\": 42}")) {
        peer->Send({part});
        int frames = 0;
        PassUntil([&] { return ++frames > 3; });
        clock->Advance(2.0);
    }
    EXPECT_THAT(log, ElementsAre("3", R"({"answer":42})"));

    Request("a.b.c");
    clock->Advance(Marrowvale::Defines::NET_TIMEOUT + 0.1);
    ASSERT_TRUE(PassUntilTold(3));
    EXPECT_EQ(log.back(), "PC_RC_TIMEOUT timeout");
}

// Writes a self-signed certificate for "localhost" and its key into one file.
void WriteCertificate(const std::filesystem::path& path) {
    const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(EVP_EC_gen("P-256"), EVP_PKEY_free);
    const std::unique_ptr<X509, decltype(&X509_free)> certificate(X509_new(), X509_free);
    X509_gmtime_adj(X509_getm_notBefore(certificate.get()), -60);
    X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 3600);
    X509_set_pubkey(certificate.get(), key.get());
    X509_NAME* name = X509_get_subject_name(certificate.get());
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("localhost"), -1, -1,
                               0);
    X509_set_issuer_name(certificate.get(), name);
    X509_sign(certificate.get(), key.get(), EVP_sha256());
    const std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(std::fopen(path.c_str(), "w"), std::fclose);
    PEM_write_X509(file.get(), certificate.get());
    PEM_write_PrivateKey(file.get(), key.get(), nullptr, nullptr, 0, nullptr, nullptr);
}

TEST_F(PitayaClientTest, ConnectsOnlyToServersWithATrustedCertificate) {
    for (const char* name : {"ours", "others"}) WriteCertificate(folder / name);
    tls.emplace(ssl::context::tls_server);
    tls->use_certificate_file(folder / "ours", ssl::context::pem);
    tls->use_private_key_file(folder / "ours", ssl::context::pem);
    const auto connect = [&](const char* certificate) {
        log.clear();
        Open({.useSsl = true, .certificate = folder / certificate});
        EXPECT_TRUE(PassUntilTold(1));
        return log;
    };
    EXPECT_THAT(connect("ours"), ElementsAre("3")) << reason;
    EXPECT_THAT(connect("others"), ElementsAre("2FailToConnect")) << reason;
    EXPECT_THAT(connect("none"), ElementsAre("2FailToConnect")) << reason;
    auto settings = Marrowvale::BuildSettings::Current();
    settings.serverCertificate = Platform::ReadFile(folder / "ours");
    Marrowvale::BuildSettings::SetCurrent(settings);
    EXPECT_THAT(connect("none"), ElementsAre("3")) << reason;
}

}  // namespace
}  // namespace Metagame
