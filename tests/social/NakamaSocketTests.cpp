#include <boost/asio/ssl.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/ssl.hpp>
#include <boost/beast/websocket.hpp>
#include <thread>

#include "core/util/SimpleJson.h"
#include "platform/data/JsonText.h"
#include "platform/loop/Engine.h"
#include "social/nakama/NakamaClient.h"
#include "tests/core/PassUntil.h"
#include "tests/core/TestCertificate.h"
#include "tests/core/TestSettings.h"

namespace Marrowvale::Nakama {
namespace {

namespace ssl = boost::asio::ssl;
using boost::asio::ip::tcp;
using boost::json::object;

// A fake server for a single client. For each message from the client, the script returns the responses.
class ScriptedServer {
public:
    using Script = std::function<std::vector<std::string>(const object& request)>;

    // Uses TLS if a certificate is given.
    explicit ScriptedServer(Script script, const TestCertificate* certificate = nullptr)
        : script(std::move(script)), certificate(certificate) {}
    ~ScriptedServer() { thread.join(); }

    int Port() const { return acceptor.local_endpoint().port(); }

private:
    void Serve() {
        if (!certificate) return Serve(boost::beast::websocket::stream<tcp::socket>(acceptor.accept()));
        ssl::context context(ssl::context::tls_server);
        context.use_certificate_chain_file(certificate->file);
        context.use_private_key_file(certificate->key, ssl::context::pem);
        boost::beast::websocket::stream<ssl::stream<tcp::socket>> line(acceptor.accept(), context);
        boost::system::error_code refused;
        line.next_layer().handshake(ssl::stream_base::server, refused);
        if (!refused) Serve(std::move(line));
    }
    template <class Line>
    void Serve(Line line) {
        boost::system::error_code end;
        line.accept(end);
        while (!end) {
            boost::beast::flat_buffer buffer;
            line.read(buffer, end);
            if (end) break;
            const boost::json::value request = Platform::Json::Parse(boost::beast::buffers_to_string(buffer.data()));
            for (const std::string& text : script(request.as_object())) line.write(boost::asio::buffer(text), end);
        }
    }

    const Script script;
    const TestCertificate* const certificate;
    boost::asio::io_context io;
    tcp::acceptor acceptor{io, {boost::asio::ip::address_v4::loopback(), 0}};
    std::thread thread{[this] { Serve(); }};
};

class NakamaSocketTest : public testing::Test {
protected:
    void Connect(const ScriptedServer& server) {
        socket = Client(engine, ServerAddress{false, "127.0.0.1", server.Port(), ""}).NewSocket();
        subscriptions.push_back(socket->Closed.Add([this] { events.push_back("closed"); }));
        subscriptions.push_back(socket->ReceivedChannelMessage.Add([this](const ChannelMessage& message) {
            events.push_back(std::to_string(message.code) + " " + message.sender_id + " " + message.content);
        }));
        subscriptions.push_back(socket->ReceivedNotification.Add(
            [this](const Notification& notice) { events.push_back(std::to_string(notice.code)); }));
        EXPECT_EQ(Wait(socket->Connect({}, false, 30, "en")), "done");
        EXPECT_TRUE(socket->IsConnected());
    }
    std::string Wait(Platform::Task<> task) {
        const auto run = [](Platform::Task<> work) -> Platform::Task<std::string> {
            co_await work;
            co_return "done";
        };
        return Wait(run(std::move(task)));
    }
    std::string Wait(Platform::Task<std::string> task) {
        std::string result;
        const auto run = [](Platform::Task<std::string> work, std::string& target) -> Platform::Task<> {
            try {
                target = co_await work;
            } catch (const ApiError& error) {
                target = "error " + std::to_string(error.code);
            }
        };
        Platform::Routine routine(run(std::move(task), result));
        routine.Start();
        EXPECT_TRUE(PassUntil(engine, [&] { return !result.empty(); }));
        return result;
    }

    Platform::Engine engine;
    std::vector<std::string> events;
    std::vector<Platform::Subscription> subscriptions;
    std::unique_ptr<ISocket> socket;
};

TEST_F(NakamaSocketTest, SeparatesResponsesFromEvents) {
    const ScriptedServer server([](const object& request) -> std::vector<std::string> {
        const std::string answer = R"({"cid":")" + Utils::Get<std::string>(request, "cid") + "\",";
        if (const object* join = Utils::FindObject(request, "channel_join")) {
            if (*join != object{{"target", "76f3"}, {"type", 3}, {"persistence", true}, {"hidden", false}})
                return {answer + R"("error":{"code":3,"message":"Group not found: Invalid channel target"}})"};
            return {R"({"channel_presence_event":{"channel_id":"3.76f3..","joins":[{}],"group_id":"76f3"}})",
                    answer + R"("channel":{"id":"3.76f3..","presences":[{}],"self":{"user_id":"51c8"}}})"};
        }
        return {
            R"({"channel_message":{"message_id":"bcfd","code":0,"sender_id":"3c88","content":"{\"MessageType\": 0}"}})",
            answer + R"("channel_message_ack":{"channel_id":"3.76f3..","message_id":"bcfd","code":0}})",
            R"({"notifications":{"notifications":[{"id":"1","content":"{}","code":-5},{"id":"2","code":-2}]}})",
            R"({"cid":"999","pong":{}})", R"({"something_new":{}})"};
    });
    Connect(server);
    EXPECT_EQ(Wait(socket->JoinGroupChat("other", true, false)), "error 3");
    EXPECT_EQ(Wait(socket->JoinGroupChat("76f3", true, false)), "3.76f3..");
    EXPECT_EQ(Wait(socket->WriteChatMessage("3.76f3..", "{}")), "bcfd");
    EXPECT_TRUE(PassUntil(engine, [&] { return events.size() == 3; }));
    EXPECT_THAT(events, testing::ElementsAre(R"(0 3c88 {"MessageType": 0})", "-5", "-2"));
    EXPECT_TRUE(socket->IsConnected());
    socket->Close();
    EXPECT_EQ(events.size(), 3u) << "closing the socket must not raise the event \"closed\"";
    EXPECT_EQ(Wait(socket->WriteChatMessage("3.76f3..", "{}")), "error 14");
}

TEST_F(NakamaSocketTest, ClosesOnInvalidMessages) {
    for (const std::string& nonsense :
         {std::string("{"), std::string("[]"), std::string(R"({"channel_message":{"code":"x"}})"),
          std::string(R"({"notifications":{"notifications":[7]}})"), std::string(2'000'000, ' ')}) {
        const ScriptedServer server([&](const object&) { return std::vector{nonsense}; });
        events.clear();
        Connect(server);
        EXPECT_EQ(Wait(socket->JoinGroupChat("76f3", true, false)), "error 14") << nonsense.substr(0, 20);
        EXPECT_THAT(events, testing::ElementsAre("closed")) << nonsense.substr(0, 20);
        EXPECT_FALSE(socket->IsConnected());
    }
}

TEST_F(NakamaSocketTest, ConnectsOnlyToServersWithATrustedCertificate) {
    UseTestSettings();
    const TestCertificate certificate;
    const auto connect = [&](const char* host, const char* trusted) {
        setenv("SSL_CERT_FILE", trusted, 1);
        const ScriptedServer server([](const object&) { return std::vector<std::string>(); }, &certificate);
        socket = Client(engine, ServerAddress{true, host, server.Port(), ""}).NewSocket();
        const std::string result = Wait(socket->Connect({}, false, 30, "en"));
        socket.reset();
        unsetenv("SSL_CERT_FILE");
        return result;
    };
    EXPECT_EQ(connect("localhost", certificate.file.c_str()), "done");
    EXPECT_EQ(connect("localhost", "/dev/null"), "error 14") << "the certificate isn't trusted";
    EXPECT_EQ(connect("127.0.0.1", certificate.file.c_str()), "error 14") << "the certificate is for another host";
    certificate.PutIntoSettings();
    EXPECT_EQ(connect("localhost", "/dev/null"), "done");
}

}  // namespace
}  // namespace Marrowvale::Nakama
