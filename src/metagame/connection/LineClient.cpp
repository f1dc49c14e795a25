/*
 * Exchanges JSON objects with a server over TCP or TLS, one object per line of text. Line runs the
 * asynchronous operations of a single socket and reports to LineClient through OnConnected,
 * OnMessage and OnLost. Poll drives all of this once per frame: it runs the socket handlers, ends
 * late connections and requests, and then calls the callbacks waiting in `due`. Replies are
 * matched to `requests` by their id, and `lineNumber` tells events of the present connection from
 * those of a former one.
 */
#include "metagame/connection/LineClient.h"

#include <netinet/tcp.h>

#include <boost/asio.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/json.hpp>

#include "core/config/Defines.h"
#include "core/logging/Logger.h"
#include "core/util/SimpleJson.h"
#include "platform/data/JsonText.h"
#include "platform/loop/Engine.h"

namespace Metagame {

using boost::asio::ip::tcp;
using boost::json::object;
using Error = boost::system::error_code;
namespace ssl = boost::asio::ssl;

namespace {

// In bytes, 16,777,216. If that much arrives without a line break, the read ends with an error,
// and the connection counts as lost.
constexpr size_t LongestLine = 16 * 1024 * 1024;

}  // namespace

// One connection, from its first attempt to its end. Once it is closed, its owner hears nothing of it.
class LineClient::Line : public std::enable_shared_from_this<Line> {
    // Goes on while all is well and the line is wanted.
    template <class Next>
    auto Then(Next next) {
        // The handler shares ownership of the Line, which therefore lives until its last operation
        // has ended, even after LineClient has let go of it. Cancelled operations also end here
        // with an error, so `owner` is checked first to keep them from being reported as a loss.
        return [self = shared_from_this(), next](const Error& error, const auto&... result) {
            if (!self->owner) return;
            if (error) {
                self->owner->OnLost(error.message());
            } else if constexpr (std::is_invocable_v<Next, decltype(result)...>) {
                next(result...);
            } else {
                // For example, async_write passes a byte count that the handler in Write doesn't
                // take.
                next();
            }
        };
    }
    // The plain connection is the one below that with TLS.
    template <class Use>
    void WithStream(Use use) {
        owner->settings.useSsl ? use(stream) : use(stream.next_layer());
    }

public:
    Line(LineClient& owner, std::string host, uint16_t port)
        : owner(&owner), host(std::move(host)), port(port), resolver(owner.io), stream(owner.io, context) {}

    void Open() {
        if (owner->settings.useSsl) PrepareTls();
        resolver.async_resolve(host, std::to_string(port), Then([this](const tcp::resolver::results_type& addresses) {
                                   boost::asio::async_connect(stream.next_layer(), addresses, Then([this](const auto&) {
                                                                  stream.next_layer().set_option(tcp::no_delay(true));
                                                                  if (!owner->settings.useSsl) return Begin();
                                                                  stream.async_handshake(ssl::stream_base::client,
                                                                                         Then([this] { Begin(); }));
                                                              }));
                               }));
    }

    void Close() {
        owner = nullptr;
        resolver.cancel();
        Error ignored;
        stream.next_layer().close(ignored);
    }

    void Send(std::string text) {
        lines.push_back(std::move(text));
        // Writes on one stream must not overlap. The line being written stays at the front until
        // its handler removes it, so a size of 1 means that no write is running. Adding to the
        // back of a deque doesn't move the other elements, which keeps the buffer in use valid.
        if (lines.size() == 1) Write();
    }

    // When the system got what was received last.
    std::chrono::steady_clock::time_point LastArrival() {
        // The system reports how many milliseconds ago data last arrived. If that is 40, the
        // result is 40 ms before now, which leaves the wait for the next Poll out of the measured
        // answer time.
        tcp_info info{};
        socklen_t size = sizeof(info);
        getsockopt(stream.next_layer().native_handle(), IPPROTO_TCP, TCP_INFO, &info, &size);
        return std::chrono::steady_clock::now() - std::chrono::milliseconds(info.tcpi_last_data_recv);
    }

private:
    void PrepareTls() {
        const auto& certificate = owner->settings.certificate;
        Error error;
        certificate.empty() ? context.set_default_verify_paths(error)
                            : context.load_verify_file(certificate.string(), error);
        if (error)
            Logger::LogError("The certificates in {Path} cannot be used: {Reason}", certificate.string(),
                             error.message());
        stream.set_verify_mode(ssl::verify_peer);
        stream.set_verify_callback(ssl::host_name_verification(host));
        // Names the host in the handshake, so that a server with several certificates can choose
        // the right one. This must be set before the handshake starts.
        SSL_set_tlsext_host_name(stream.native_handle(), host.c_str());
    }

    void Begin() {
        owner->OnConnected();
        Read();
    }

    void Read() {
        WithStream([this](auto& from) {
            boost::asio::async_read_until(from, boost::asio::dynamic_buffer(received, LongestLine), '\n',
                                          Then([this](size_t size) { Take(size); }));
        });
    }

    void Take(size_t size) {
        try {
            const boost::json::value message = Platform::Json::Parse(std::string_view(received).substr(0, size));
            owner->OnMessage(Utils::Convert<object>(message));
        } catch (const Platform::DataError& error) {
            return owner->OnLost(std::string("nonsense was received: ") + error.what());
        }
        // The read may have fetched more than one line. Erasing just the first `size` bytes keeps
        // the rest, where the next Read looks for a line break before it waits for new data.
        received.erase(0, size);
        Read();
    }

    void Write() {
        WithStream([this](auto& to) {
            boost::asio::async_write(to, boost::asio::buffer(lines.front()), Then([this] {
                                         lines.pop_front();
                                         if (!lines.empty()) Write();
                                     }));
        });
    }

    LineClient* owner;
    const std::string host;
    const uint16_t port;
    tcp::resolver resolver;
    // Must be declared before `stream`, which is constructed from it.
    ssl::context context{ssl::context::tls_client};
    ssl::stream<tcp::socket> stream;
    std::string received;
    std::deque<std::string> lines;  // the first is on its way
};

LineClient::LineClient(Platform::Engine& engine, Settings settings)
    : engine(engine), settings(std::move(settings)), frames(engine.onFrame.Add([this] { Poll(); })) {}

LineClient::~LineClient() {
    if (line) line->Close();
}

void LineClient::Connect(const std::string& host, uint16_t port) {
    // Whoever comes back at once hears nothing of the end of the former line.
    if (state != PitayaClientState::Inited && state != PitayaClientState::Disconnecting) return;
    state = PitayaClientState::Connecting;
    // Events still waiting from the former connection hold the old number and are dropped.
    // Otherwise a late loss would set the new connection's state to Inited.
    ++lineNumber;
    connectionDeadline = engine.time.unscaledTime + settings.connectionTimeout;
    line = std::make_shared<Line>(*this, host, port);
    // OnLost closes `line`, so the line has to exist before this check.
    if (engine.application.network == Platform::NetworkKind::None) return OnLost("there is no network");
    line->Open();
}

void LineClient::OnConnected() {
    Deliver([this, number = lineNumber] {
        if (number != lineNumber || state != PitayaClientState::Connecting) return;
        state = PitayaClientState::Connected;
        NetWorkStateChangedEvent(PitayaNetWorkState::Connected, {});
    });
}

void LineClient::OnLost(const std::string& reason) {
    line->Close();
    line.reset();
    const bool wasConnecting = state == PitayaClientState::Connecting;
    if (!wasConnecting) state = PitayaClientState::Disconnecting;
    // Delivers the failures of the open requests ahead of the state change below, which is the
    // order that IPitayaClient promises.
    EndRequests();
    Deliver([this, number = lineNumber, reason, wasConnecting] {
        if (number != lineNumber) return;
        state = PitayaClientState::Inited;
        NetWorkStateChangedEvent(wasConnecting ? PitayaNetWorkState::FailToConnect : PitayaNetWorkState::Disconnected,
                                 {wasConnecting ? "FailToConnect" : "Disconnected", reason});
    });
}

void LineClient::Disconnect() {
    if (!line) return;
    // Set before OnLost, which then doesn't see Connecting. Giving up an unfinished attempt is
    // thus reported as Disconnected and not as FailToConnect.
    state = PitayaClientState::Disconnecting;
    OnLost("by request");
}

void LineClient::Request(const std::string& route, const object& body, std::optional<int> timeoutSeconds, OnReply reply,
                         OnError error) {
    if (state != PitayaClientState::Connected) {
        return Deliver([error = std::move(error)] { error({PitayaError::NotConnected, "there is no connection"}); });
    }
    requests[++counter] = {std::move(reply), std::move(error), std::chrono::steady_clock::now(),
                           engine.time.unscaledTime + timeoutSeconds.value_or(Marrowvale::Defines::NET_TIMEOUT)};
    line->Send(Platform::Json::Write(object{{"id", counter}, {"route", route}, {"body", body}}) + '\n');
}

void LineClient::OnMessage(const object& message) {
    const object* body = Utils::FindObject(message, "body");
    if (const auto* id = message.if_contains("id")) {
        // Extracting the entry ensures that neither a timeout nor a lost connection can answer the
        // same request again.
        auto request = requests.extract(Utils::Convert<int64_t>(*id));
        if (!request) return;  // too late
        if (settings.onAnswered)
            settings.onAnswered(
                std::chrono::duration_cast<std::chrono::milliseconds>(line->LastArrival() - request.mapped().sent));
        Deliver([request = std::make_shared<OpenRequest>(std::move(request.mapped())),
                 body = body ? std::optional(*body) : std::nullopt] {
            body ? request->reply(*body) : request->error({PitayaError::Malformed, "the reply is no object"});
        });
    } else if (body) {
        // The listener is looked up on delivery, so one that was set or replaced in the meantime
        // gets the message.
        Deliver([this, route = Utils::Get<std::string>(message, "route"), body = *body] {
            const auto listener = routes.find(route);
            if (listener != routes.end()) listener->second(body);
        });
    }
}

void LineClient::EndRequests() {
    for (auto& [id, request] : std::exchange(requests, {})) {
        Deliver([ended = std::move(request.error)] { ended({PitayaError::Reset, "the connection was lost"}); });
    }
}

void LineClient::EndLateRequests() {
    for (auto request = requests.begin(); request != requests.end();) {
        if (engine.time.unscaledTime < request->second.deadline) {
            ++request;
            continue;
        }
        Deliver([late = std::move(request->second.error)] { late({PitayaError::TimeOut, "timeout"}); });
        request = requests.erase(request);
    }
}

void LineClient::Poll() {
    // Once a poll has run out of work, the io_context counts as stopped, and later polls would
    // return at once without this restart. Polling comes before the deadlines, so a reply read in
    // this frame still beats its timeout.
    io.restart();
    io.poll();
    // After a failed attempt, the state stays Connecting until the event is delivered, but `line`
    // is already null. Checking it keeps OnLost from running twice.
    if (state == PitayaClientState::Connecting && line && engine.time.unscaledTime >= connectionDeadline)
        OnLost("timeout");
    EndLateRequests();
    // A callback may destroy this client. `alive` then expires, and the loop returns without
    // touching `due` again.
    const std::weak_ptr<bool> alive = life;
    // What these ask for is answered in a later frame, or a fast answer could keep this one from ending.
    for (size_t count = due.size(); count > 0 && !due.empty(); --count) {
        // Moved out and removed before the call, because the callback may change `due` or destroy
        // it.
        const std::function<void()> callback = std::move(due.front());
        due.pop_front();
        callback();
        if (alive.expired()) return;
    }
}

}  // namespace Metagame
