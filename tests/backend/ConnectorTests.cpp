#include <zlib.h>

#include <boost/asio/ssl.hpp>
#include <cstdlib>

#include "tests/backend/BackendFixture.h"
#include "tests/core/PassUntil.h"
#include "tests/core/logging/LogListener.h"

namespace Backend {
namespace {

using Pitaya::PacketKind;
using Pitaya::WritePacket;
namespace ssl = boost::asio::ssl;

TEST_F(BackendTest, WorksWithAThirdPartyClient) {
    ReportRoom();
    const std::string command =
        "timeout 20 node tests/backend/PomeloClient.js " + std::to_string(backend->ConnectorPort());
    EXPECT_EQ(std::system(command.c_str()), 0);
}

TEST_F(BackendTest, AcceptsSplitAndCombinedPackets) {
    Client ann(backend->ConnectorPort());
    const auto check = [](uint64_t id) {
        return Pitaya::WriteMessage({.id = id, .route = "connector.healthCheckHandler.healthCheck", .body = "{}"});
    };
    for (const char byte : check(1)) ann.Send({byte});
    EXPECT_EQ(ann.Receive().id, 1u);
    std::string many;
    for (uint64_t id = 2; id < 12; ++id) many += check(id);
    ann.Send(many);
    for (uint64_t id = 2; id < 12; ++id) EXPECT_EQ(ann.Receive().id, id);
}

// By default, TCP delays a second small response until the client has acknowledged the first one (Nagle's algorithm),
// which can take 40 ms. The back-end must switch that off.
TEST_F(BackendTest, AnswersConsecutiveRequestsWithoutDelay) {
    using Clock = std::chrono::steady_clock;
    Client ann(backend->ConnectorPort());
    const Pitaya::Message check{.route = "connector.healthCheckHandler.healthCheck", .body = "{}"};
    auto shortest = Clock::duration::max();
    for (int i = 0; i < 50; ++i) {
        const auto begin = Clock::now();
        ann.Send(Pitaya::WriteMessage(check) + Pitaya::WriteMessage(check));
        for (int answer = 0; answer < 2; ++answer) ann.Receive();
        // Ignore the first responses. The operating system never delays those, so they would be fast even if the
        // back-end hadn't switched the delay off.
        if (i >= 30) shortest = std::min(shortest, Clock::now() - begin);
    }
    EXPECT_LT(shortest, std::chrono::milliseconds(30));
}

TEST_F(BackendTest, UnknownRoutesAndInvalidBodiesGetAnError) {
    Client ann(backend->ConnectorPort());
    const std::pair<Pitaya::Message, const char*> cases[] = {
        {{.id = 1, .route = "metagame.nowhere", .body = "{}"},
         R"({"code":"PIT-404","msg":"route not found","metadata":{"route":"metagame.nowhere"}})"},
        {{.id = 2, .route = "metagame.metagameHandler.get", .body = "[]"},
         R"({"code":"PIT-400","msg":"the body is not a JSON object","metadata":{"route":"metagame.metagameHandler.get"}})"},
    };
    for (const auto& [request, reason] : cases) {
        ann.Tell(request);
        const Pitaya::Message answer = ann.Receive();
        EXPECT_TRUE(answer.isError);
        EXPECT_EQ(answer.body, reason);
    }
}

TEST_F(BackendTest, InvalidPacketsCloseOnlyTheSendersConnection) {
    Client other(backend->ConnectorPort());
    other.Create();
    std::string bomb(1000000, '\0');
    uLongf size = bomb.size();
    const std::string zeros = bomb;
    compress(reinterpret_cast<Bytef*>(bomb.data()), &size, reinterpret_cast<const Bytef*>(zeros.data()), zeros.size());
    bomb.resize(size);
    using namespace std::string_literals;
    const auto data = [](const std::string& body) { return WritePacket(PacketKind::Data, body); };
    const std::pair<const char*, std::string> cases[] = {
        {"text", "{\"id\": 1}\n"},
        {"a packet that is too long", "\4\2\0\0"s},
        {"an empty message", data("")},
        {"a route that is cut short", data("\0\1\xFF{}"s)},
        {"an unknown route number", data("\1\1\xFF\xFF{}"s)},
        {"an endless id", data("\0"s + std::string(20, '\xFF'))},
        {"a response", data("\4\1{}")},
        {"a decompression bomb", data("\x10\1\1x" + bomb)},
        {"a second handshake", WritePacket(PacketKind::Handshake, "{}")},
        {"a kick", WritePacket(PacketKind::Kick)},
    };
    for (const auto& [name, bytes] : cases) {
        Client stranger(backend->ConnectorPort());
        stranger.Send(bytes);
        EXPECT_THAT(stranger.Ending(), testing::AnyOf(testing::HasSubstr("End of file"), testing::HasSubstr("reset")))
            << name;
    }
    other.Ask("metagame.playerHandler.getPlayer");
}

TEST_F(BackendTest, PlayerCanUseOnlyOneDeviceAtATime) {
    Client phone(backend->ConnectorPort()), tablet(backend->ConnectorPort());
    phone.Create();
    tablet.LogIn(phone.accessToken);
    EXPECT_EQ(phone.Ending(), "kicked");
    tablet.LogIn(phone.accessToken);  // the same connection is allowed to log in again
    tablet.Ask("metagame.playerHandler.getPlayer");
}

TEST_F(BackendTest, BannedPlayersAreDisconnected) {
    Client ann(backend->ConnectorPort()), bob(backend->ConnectorPort());
    const object banned = {{ann.Create(), "2026-12-24T00:00:00Z"}, {bob.Create(), "2026-12-20T00:00:00Z"}};
    Platform::WriteFile(folder / "operation.json", Platform::Json::Write(object{{"banned", banned}}));
    EXPECT_THAT(ann.Ending(), testing::HasSubstr("End of file"))
        << "a kick would mean that another device has logged in";
    bob.Ask("metagame.playerHandler.getPlayer");
}

TEST_F(BackendTest, DisconnectsSilentClients) {
    BackendSettings settings = Settings();
    settings.heartbeat = std::chrono::milliseconds(500);
    backend.reset();
    backend = std::make_unique<BackendServer>(settings, join);
    std::optional<Client> ann;
    const auto staysConnected = [&] {
        ann.emplace(backend->ConnectorPort());
        try {
            for (int i = 0; i < 7; ++i) {
                std::this_thread::sleep_for(std::chrono::milliseconds(200));
                ann->Send(WritePacket(PacketKind::Heartbeat));
            }
            ann->Create();
            return true;
        } catch (const boost::system::system_error&) {
            return false;
        }
    };
    // On a busy machine, a heartbeat may be too late, so Ann may try again.
    EXPECT_TRUE(PassFramesUntil([] {}, staysConnected));
    EXPECT_THAT(ann->Ending(), testing::HasSubstr("End of file"));
}

// A TLS connection to the back-end that accepts any certificate.
class SecureLine {
public:
    explicit SecureLine(uint16_t port) {
        stream.next_layer().connect({boost::asio::ip::address_v4::loopback(), port});
        stream.handshake(ssl::stream_base::client);
    }
    std::string NameOfServer() {
        const std::unique_ptr<X509, decltype(&X509_free)> shown(SSL_get1_peer_certificate(stream.native_handle()),
                                                                X509_free);
        char name[64] = "";
        X509_NAME_get_text_by_NID(X509_get_subject_name(shown.get()), NID_commonName, name, sizeof name);
        return name;
    }
    bool IsAnswered() {
        boost::asio::write(stream, boost::asio::buffer(WritePacket(PacketKind::Handshake, "{}")));
        char first = 0;
        return boost::asio::read(stream, boost::asio::buffer(&first, 1)) == 1;
    }

private:
    boost::asio::io_context io;
    ssl::context context{ssl::context::tls_client};
    ssl::stream<tcp::socket> stream{io, context};
};

// Certificates expire after some months, so the operator replaces their files while the back-end is running.
TEST_F(BackendTest, ReloadsItsCertificateWhenTheFilesChange) {
    const auto make = [&](const std::string& name, const std::string& kind) {
        const std::string command = "openssl req -x509 -nodes -subj /CN=" + name + " -newkey " + kind + " -keyout " +
                                    (folder / (name + ".key")).string() + " -out " +
                                    (folder / (name + ".pem")).string() + " 2>/dev/null";
        ASSERT_EQ(std::system(command.c_str()), 0);
    };
    make("spring", "rsa:2048");
    make("summer", "ec -pkeyopt ec_paramgen_curve:P-256");
    const auto install = [&](const std::string& name, const char* part) {
        Platform::WriteFile(folder / (std::string("server") + part), Platform::ReadFile(folder / (name + part)));
    };
    install("spring", ".pem");
    install("spring", ".key");
    BackendSettings settings = Settings();
    settings.certificate = folder / "server.pem";
    settings.privateKey = folder / "server.key";
    backend.reset();
    backend = std::make_unique<BackendServer>(settings, join);
    std::atomic<int> faults = 0;
    const LogListener listener(LogLevel::Warning,
                               [&](const LogEvent& event) { faults += event.level == LogLevel::Warning; });
    const auto expect = [&](const char* name, int toldFaults) {
        for (int i = 0; i < 2; ++i) EXPECT_EQ(SecureLine(backend->ConnectorPort()).NameOfServer(), name);
        EXPECT_EQ(faults, toldFaults);
    };
    SecureLine player(backend->ConnectorPort());
    expect("spring", 0);
    install("summer", ".pem");
    expect("spring", 1);  // still the old certificate, because the new key isn't there yet
    install("summer", ".key");
    expect("summer", 1);
    EXPECT_TRUE(player.IsAnswered()) << "existing connections stay open";
    Platform::WriteFile(settings.certificate, "");
    expect("summer", 2);
    std::filesystem::remove(settings.privateKey);
    expect("summer", 3);

    backend.reset();
    try {
        const BackendServer next(settings, join);
        ADD_FAILURE() << "the back-end started without a certificate";
    } catch (const Platform::DataError& error) {
        EXPECT_THAT(error.what(), testing::HasSubstr("server.key"));
    }
}

}  // namespace
}  // namespace Backend
