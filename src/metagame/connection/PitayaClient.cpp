#include "metagame/connection/PitayaClient.h"

#include <netinet/tcp.h>

#include <boost/asio.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/json.hpp>

#include "core/config/BuildInfo.h"
#include "core/config/Defines.h"
#include "core/logging/Logger.h"
#include "core/net/HostConnector.h"
#include "core/net/ServerCertificate.h"
#include "core/net/pitaya/PacketConnection.h"
#include "core/util/SimpleJson.h"
#include "core/util/ZipUtil.h"
#include "platform/data/JsonText.h"
#include "platform/loop/Engine.h"

namespace Metagame {

using boost::asio::ip::tcp;
using boost::json::object;
using Pitaya::MessageKind;
using Pitaya::PacketKind;
using Platform::DataError;
namespace ssl = boost::asio::ssl;

namespace {

constexpr const char* ProtocolVersion = "3";
// After its deadline, a request times out only if no data has arrived for this many seconds.
constexpr double MaxReceivePause = 3.0;
// The heartbeat interval that the back-end sends is clamped to these limits, in seconds.
constexpr double ShortestHeartbeat = 0.01, LongestHeartbeat = 3600.0;

// Reads the back-end's reply to the handshake. Throws a DataError if it is invalid, or if the back-end refuses this
// client.
object ReadGreeting(std::string_view body) {
    constexpr char ZlibBeginning = 0x78;
    const bool isCompressed = body.starts_with(ZlibBeginning);
    object greeting =
        Pitaya::ReadObject(isCompressed ? Utils::ZipUtil::UncompressZlib(body, Pitaya::LongestBody) : body);
    if (const int code = Utils::Get<int>(greeting, "code"); code != 200) {
        throw DataError("the server refuses this client with the code " + std::to_string(code));
    }
    return greeting;
}

PitayaError ReadError(const object& body) {
    return {Utils::Get<std::string>(body, "code"), Utils::GetWithDefault(body, "msg", ""),
            Utils::GetWithDefault(body, "metadata", std::map<std::string, std::string>())};
}

ssl::context TlsContext(const std::filesystem::path& certificate) {
    ssl::context context(ssl::context::tls_client);
    boost::system::error_code error;
    std::filesystem::exists(certificate) ? context.load_verify_file(certificate.string(), error)
                                         : context.set_default_verify_paths(error);
    if (error) {
        Logger::LogError("The certificates in {Path} cannot be used: {Reason}", certificate.string(), error.message());
    }
    Marrowvale::TrustServerCertificate(context.native_handle());
    return context;
}

}  // namespace

// A single connection, from the attempt to connect until its end. After Close, it never calls its owner again.
class PitayaClient::Line final : public Pitaya::PacketConnection {
public:
    Line(PitayaClient& owner, std::string host, ssl::context* tls)
        : PacketConnection(tcp::socket(owner.io), tls, {}),
          owner(owner),
          host(std::move(host)),
          connector(owner.io.get_executor()) {}

    void Open(uint16_t port) {
        connector.Connect(host, port, [this](const Error& error, tcp::socket socket) {
            const auto self = shared_from_this();  // keeps this object alive, because End can make the owner release it
            if (error) return End(error.message());
            Socket() = std::move(socket);
            Tls() ? AgreeOnTls() : Greet();
        });
    }

    // Asks the operating system when the latest data arrived from the back-end. The client might read this data later.
    std::chrono::steady_clock::time_point LastArrival() {
        tcp_info info{};
        socklen_t size = sizeof(info);
        getsockopt(Socket().native_handle(), IPPROTO_TCP, TCP_INFO, &info, &size);
        return std::chrono::steady_clock::now() - std::chrono::milliseconds(info.tcpi_last_data_recv);
    }

    void Acknowledge(double heartbeat) {
        Send(Pitaya::WritePacket(PacketKind::HandshakeAcknowledged));
        SendHeartbeats();
        CloseWhenSilent(std::chrono::duration<double>(std::clamp(heartbeat, ShortestHeartbeat, LongestHeartbeat)));
    }

private:
    void AgreeOnTls() {
        Tls()->set_verify_mode(ssl::verify_peer);
        Tls()->set_verify_callback(ssl::host_name_verification(host));
        SSL_set_tlsext_host_name(Tls()->native_handle(), host.c_str());
        Tls()->async_handshake(ssl::stream_base::client, [self = shared_from_this(), this](const Error& error) {
            if (!IsOpen()) return;
            error ? End(error.message()) : Greet();
        });
    }

    void Greet() {
        Send(Pitaya::WritePacket(PacketKind::Handshake, owner.Greeting()));
        Read();
    }

    void OnPacket(const Pitaya::Packet& packet) override {
        if (packet.kind == PacketKind::Kick) return owner.OnLost("kicked", PitayaNetWorkState::Kicked);
        if (packet.kind == PacketKind::Heartbeat) return;
        if (packet.kind != (hasGreeted ? PacketKind::Data : PacketKind::Handshake)) {
            throw DataError("unexpected type of packet");
        }
        if (std::exchange(hasGreeted, true)) return owner.OnMessage(Pitaya::ReadMessage(packet.body, owner.numbers));
        const object greeting = ReadGreeting(packet.body);
        owner.OnGreeting(Utils::Get<object>(greeting, "sys"));
    }
    void OnEnded(const std::string& reason) override { owner.OnLost(reason); }

    PitayaClient& owner;
    const std::string host;
    Marrowvale::HostConnector connector;
    bool hasGreeted = false;
};

PitayaClient::PitayaClient(Platform::Engine& engine, Settings settings)
    : engine(engine), settings(std::move(settings)), frames(engine.onFrame.Add([this] { Poll(); })) {}

PitayaClient::~PitayaClient() {
    if (line) line->Close();
}

std::string PitayaClient::Greeting() const {
    const auto* build = Marrowvale::BuildInfo::Instance(engine);  // null while the game is shutting down
    const object system = {{"platform", "linux"},
                           {"libVersion", ProtocolVersion},
                           {"clientBuildNumber", build ? build->BuildNumber() : ""},
                           {"clientVersion", engine.application.version}};
    return Platform::Json::Write(object{{"sys", system}, {"user", object()}});
}

void PitayaClient::Connect(const std::string& host, uint16_t port) {
    // Allow connecting again while the old connection is still closing. The end of the old connection is then never
    // reported.
    if (state != PitayaClientState::Inited && state != PitayaClientState::Disconnecting) return;
    state = PitayaClientState::Connecting;
    ++lineNumber;
    connectionDeadline = engine.time.unscaledTime + settings.connectionTimeout;
    auto tls = settings.useSsl ? std::optional(TlsContext(settings.certificate)) : std::nullopt;
    line = std::make_shared<Line>(*this, host, tls ? &*tls : nullptr);
    if (engine.application.network == Platform::NetworkKind::None) return OnLost("there is no network");
    line->Open(port);
}

void PitayaClient::OnGreeting(const object& system) {
    if (const auto serializer = Utils::Get<std::string>(system, "serializer"); serializer != "json") {
        throw DataError("unsupported serializer: " + serializer);
    }
    numbers = {};
    if (const object* routes = Utils::FindObject(system, "dict")) {
        for (const auto& [route, number] : *routes) numbers.Add(route, Utils::Convert<uint16_t>(number));
    }
    line->Acknowledge(Utils::Get<double>(system, "heartbeat"));
    Deliver([this, number = lineNumber] {
        // The connection might have been lost in the same frame. In this case, report only the loss.
        if (number != lineNumber || !line || state != PitayaClientState::Connecting) return;
        state = PitayaClientState::Connected;
        NetWorkStateChangedEvent(PitayaNetWorkState::Connected, {});
    });
}

void PitayaClient::OnLost(const std::string& reason, PitayaNetWorkState how) {
    line->Close();
    line.reset();
    if (state == PitayaClientState::Connecting) {
        how = PitayaNetWorkState::FailToConnect;
    } else {
        state = PitayaClientState::Disconnecting;
    }
    // Report a kick before the requests fail, so that their callbacks can distinguish it from a network error.
    if (how != PitayaNetWorkState::Kicked) EndRequests();
    Deliver([this, number = lineNumber, reason, how] {
        if (number != lineNumber) return;
        state = PitayaClientState::Inited;
        const char* name = how == PitayaNetWorkState::FailToConnect ? "FailToConnect"
                           : how == PitayaNetWorkState::Kicked      ? "Kicked"
                                                                    : "Disconnected";
        NetWorkStateChangedEvent(how, {name, reason});
    });
    EndRequests();
}

void PitayaClient::Disconnect() {
    if (!line) return;
    state = PitayaClientState::Disconnecting;
    OnLost("disconnected by the client");
}

void PitayaClient::Request(const std::string& route, const object& body, std::optional<int> timeoutSeconds,
                           OnReply reply, OnError error) {
    if (state != PitayaClientState::Connected) {
        return Deliver([error = std::move(error)] { error({PitayaError::NotConnected, "there is no connection"}); });
    }
    requests[++counter] = {std::move(reply), std::move(error), std::chrono::steady_clock::now(),
                           engine.time.unscaledTime + timeoutSeconds.value_or(Marrowvale::Defines::NET_TIMEOUT)};
    line->Send(Pitaya::WriteMessage({.id = counter, .route = route, .body = Platform::Json::Write(body)}, numbers));
}

void PitayaClient::OnMessage(const Pitaya::Message& message) {
    if (message.kind == MessageKind::Push) {
        Deliver([this, route = message.route, body = Pitaya::ReadObject(message.body)] {
            const auto listener = listeners.find(route);
            if (listener != listeners.end()) listener->second(body);
        });
    } else if (message.kind != MessageKind::Response || message.id == 0 || message.id > counter) {
        throw DataError("response to an unknown request");
    } else if (auto request = requests.extract(message.id)) {  // the request might have timed out
        OnResponse(std::move(request.mapped()), message);
    }
}

void PitayaClient::OnResponse(OpenRequest request, const Pitaya::Message& message) {
    using std::chrono::milliseconds;
    if (settings.onAnswered)
        settings.onAnswered(std::chrono::duration_cast<milliseconds>(line->LastArrival() - request.sent));
    std::optional<PitayaError> error;
    object body;
    try {
        body = Pitaya::ReadObject(message.body);
        if (message.isError) error = ReadError(body);
    } catch (const DataError&) {
        error = {PitayaError::Malformed, "the reply isn't a JSON object"};
    }
    if (error) {
        Deliver([tell = std::move(request.error), error = std::move(*error)] { tell(error); });
    } else {
        Deliver([tell = std::move(request.reply), body = std::move(body)] { tell(body); });
    }
}

void PitayaClient::EndRequests() {
    for (auto& [id, request] : std::exchange(requests, {})) {
        Deliver([ended = std::move(request.error)] { ended({PitayaError::Reset, "the connection was lost"}); });
    }
}

// Returns whether data has arrived recently. As long as data arrives, no request times out. Otherwise, a long reply
// over a slow connection would time out and be requested again and again.
bool PitayaClient::IsReceivingData() {
    if (line && line->ReceivedBytes() != lastReceivedBytes) {
        lastReceivedBytes = line->ReceivedBytes();
        lastReceivedAt = engine.time.unscaledTime;
    }
    return engine.time.unscaledTime < lastReceivedAt + MaxReceivePause;
}

void PitayaClient::EndLateRequests() {
    if (IsReceivingData()) return;
    for (auto request = requests.begin(); request != requests.end();) {
        if (engine.time.unscaledTime < request->second.deadline) {
            ++request;
            continue;
        }
        Deliver([late = std::move(request->second.error)] { late({PitayaError::TimeOut, "timeout"}); });
        request = requests.erase(request);
    }
}

void PitayaClient::Poll() {
    io.restart();
    io.poll();
    if (state == PitayaClientState::Connecting && line && engine.time.unscaledTime >= connectionDeadline)
        OnLost("timeout");
    EndLateRequests();
    const std::weak_ptr<bool> alive = life;
    // Run only the callbacks that are in the list now. Callbacks that they add wait for a later frame. Otherwise, fast
    // replies could keep this frame from ending.
    for (size_t count = due.size(); count > 0 && !due.empty(); --count) {
        const std::function<void()> callback = std::move(due.front());
        due.pop_front();
        callback();
        if (alive.expired()) return;
    }
}

}  // namespace Metagame
