#include "backend/connector/Connector.h"

#include <time.h>

#include <boost/asio/ssl.hpp>
#include <boost/json.hpp>
#include <map>
#include <optional>
#include <utility>

#include "backend/connector/Allowance.h"
#include "backend/connector/Certificate.h"
#include "backend/connector/Pace.h"
#include "backend/connector/ProxyLine.h"
#include "core/logging/Logger.h"
#include "core/net/pitaya/ErrorCodes.h"
#include "core/net/pitaya/Message.h"
#include "core/net/pitaya/PacketConnection.h"
#include "platform/data/DataError.h"
#include "platform/data/JsonText.h"

namespace Backend {

using boost::asio::ip::tcp;
using boost::json::object;
using Pitaya::MessageKind;
using Pitaya::PacketKind;
using Platform::DataError;
namespace ssl = boost::asio::ssl;

namespace {

constexpr size_t LongestRequest = 64 * 1024;
constexpr size_t PauseAboveUnsentBytes = 16 * 1024;
constexpr size_t CloseAboveUnsentBytes = 8 * 1024 * 1024;

// Returns the CPU time of this thread. On a busy machine, the elapsed time would include other processes' work.
std::chrono::nanoseconds WorkOfThread() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
}

// The data that all connections share.
struct SharedState {
    SharedState(const Connector::Settings& settings, Connector::Handlers handlers)
        : handlers(std::move(handlers)), heartbeat(settings.heartbeat) {
        if (!settings.certificate.empty()) certificate.emplace(settings.certificate, settings.privateKey);
        object dictionary;
        for (const std::string& route : settings.routes) {
            const auto number = static_cast<uint16_t>(dictionary.size() + 1);
            numbers.Add(route, number);
            dictionary[route] = number;
        }
        // Round the heartbeat up to whole seconds, because some implementations of the client disconnect if it isn't an
        // integer.
        const object system = {{"heartbeat", std::chrono::ceil<std::chrono::seconds>(heartbeat).count()},
                               {"dict", std::move(dictionary)},
                               {"serializer", "json"}};
        greeting =
            Pitaya::WritePacket(PacketKind::Handshake, Platform::Json::Write(object{{"code", 200}, {"sys", system}}));
    }

    const Connector::Handlers handlers;
    const std::chrono::milliseconds heartbeat;
    std::optional<Certificate> certificate;
    Pitaya::RouteNumbers numbers;
    std::string greeting;
    std::map<std::string, Pace> paces;  // keyed by player, so that reconnecting doesn't reset the limit
    Crowd crowd;
};

class ClientSession final : public Session, public Pitaya::PacketConnection {
public:
    ClientSession(tcp::socket socket, Door::Stranger stranger, std::shared_ptr<SharedState> shared)
        : PacketConnection(std::move(socket), shared->certificate ? &shared->certificate->Current() : nullptr,
                           {LongestRequest, PauseAboveUnsentBytes, CloseAboveUnsentBytes}),
          stranger(std::move(stranger)),
          shared(std::move(shared)) {}

    void Begin(Door& door) {
        CloseWhenSilent(shared->heartbeat);
        if (!IsThisMachine(address)) return Listen();
        // The connection might come from a proxy on this machine, which first sends the client's address. Only proxies
        // on this machine are trusted to do so.
        Socket().async_wait(tcp::socket::wait_read, [self = Self(), &door](const Error& error) {
            if (error) return self->End(error.message());
            if (const auto caller = TakeProxyLine(self->Socket())) {
                self->address = *caller;
                self->stranger = door.Register(*caller);
                if (!self->stranger) return self->End("too many connections from this address");
            }
            self->Listen();
        });
    }

    void Push(const std::string& route, const object& body) override {
        Send(Pitaya::WriteMessage({.kind = MessageKind::Push, .route = route, .body = Platform::Json::Write(body)},
                                  shared->numbers));
    }
    void Kick() override {
        Send(Pitaya::WritePacket(PacketKind::Kick));
        Finish();
    }
    void Drop() override { Finish(); }
    void Welcome() override { stranger.reset(); }

private:
    enum class Stage { Strange, Greeted, Open };

    std::shared_ptr<ClientSession> Self() { return std::static_pointer_cast<ClientSession>(shared_from_this()); }

    void Listen() {
        if (!Tls()) return Read();
        Tls()->async_handshake(ssl::stream_base::server, [self = Self()](const Error& error) {
            error ? self->End(error.message()) : self->Read();
        });
    }

    void OnPacket(const Pitaya::Packet& packet) override {
        if (packet.kind == PacketKind::Handshake && stage == Stage::Strange) {
            Pitaya::ReadObject(packet.body);
            Send(shared->greeting);
            stage = Stage::Greeted;
        } else if (packet.kind == PacketKind::HandshakeAcknowledged && stage == Stage::Greeted) {
            SendHeartbeats();
            stage = Stage::Open;
        } else if (packet.kind == PacketKind::Data && stage == Stage::Open) {
            OnMessage(Pitaya::ReadMessage(packet.body, shared->numbers, LongestRequest));
        } else if (packet.kind != PacketKind::Heartbeat) {
            throw DataError("unexpected packet");
        }
    }

    void OnMessage(const Pitaya::Message& message) {
        if (message.kind != MessageKind::Request && message.kind != MessageKind::Notify) {
            throw DataError("clients may only send requests and notifications");
        }
        const auto self = Self();
        const auto answer = [self, id = message.id, isWanted = message.kind == MessageKind::Request](
                                std::string body, bool isError = false) {
            if (!isWanted) return;
            self->Send(Pitaya::WriteMessage(
                {.kind = MessageKind::Response, .id = id, .body = std::move(body), .isError = isError}));
        };
        const auto refuse = [&](const char* code, const char* reason) {
            answer(Platform::Json::Write(
                       object{{"code", code}, {"msg", reason}, {"metadata", object{{"route", message.route}}}}),
                   true);
        };
        if (!shared->numbers.Find(message.route)) return refuse(Pitaya::ErrorCodes::NotFound, "route not found");
        object body;
        try {
            body = Pitaya::ReadObject(message.body);
        } catch (const DataError&) {
            return refuse(Pitaya::ErrorCodes::BadRequest, "the body is not a JSON object");
        }
        const auto begin = WorkOfThread();
        shared->handlers.request(self, message.route, body, answer);
        Pace& pace = publicId.empty() ? strangersPace : shared->paces[publicId];
        DelayNextPacket(shared->crowd.Take(pace, WorkOfThread() - begin, Pace::Clock::now()));
    }

    void OnEnded(const std::string& reason) override {
        Logger::LogDebug("A client has left: {Reason}", reason);
        const auto pace = shared->paces.find(publicId);
        if (pace != shared->paces.end() && pace->second.IsRested(Pace::Clock::now())) shared->paces.erase(pace);
        shared->handlers.disconnected(*this);
    }

    Door::Stranger stranger;  // null after the login
    const std::shared_ptr<SharedState> shared;
    Pace strangersPace;
    Stage stage = Stage::Strange;
};

}  // namespace

Connector::Connector(boost::asio::io_context& io, const Settings& settings, Handlers handlers)
    : door(io, settings.address, settings.port,
           [this, shared = std::make_shared<SharedState>(settings, std::move(handlers))](tcp::socket socket,
                                                                                         Door::Stranger stranger) {
               boost::system::error_code gone;
               const auto caller = socket.remote_endpoint(gone).address().to_string();
               const auto session = std::make_shared<ClientSession>(std::move(socket), std::move(stranger), shared);
               session->address = IsThisMachine(caller) ? caller : NetworkOf(caller);
               session->Begin(door);
           }) {}

}  // namespace Backend
