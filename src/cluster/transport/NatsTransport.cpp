#include "cluster/transport/NatsTransport.h"

#include <algorithm>
#include <sstream>
#include <thread>
#include <vector>

#include "cluster/ICluster.h"
#include "cluster/protocol/Calls.h"

namespace Cluster {

namespace {

using Message = std::unique_ptr<natsMsg, decltype(&natsMsg_Destroy)>;

constexpr int MostPingsOut = 2;  // a connection with more unanswered pings is replaced

void Check(natsStatus status, const char* what) {
    if (status != NATS_OK) throw ClusterError(std::string("NATS, ") + what + ": " + natsStatus_GetText(status));
}

// Splits the comma-separated addresses, and replaces http:// with nats://.
std::vector<std::string> UrlsOf(const std::string& endpoints) {
    constexpr std::string_view Http = "http://";
    std::vector<std::string> urls;
    std::istringstream list(endpoints);
    for (std::string endpoint; std::getline(list, endpoint, ',');)
        urls.push_back(endpoint.starts_with(Http) ? "nats://" + endpoint.substr(Http.size()) : endpoint);
    return urls;
}

// Waits until the connection to NATS works, or throws a ClusterError at the deadline. Otherwise, the library would
// store the call and send it later, even after the caller has given up.
void WaitForConnection(natsConnection& connection, std::chrono::steady_clock::time_point deadline) {
    while (natsConnection_Status(&connection) != NATS_CONN_STATUS_CONNECTED) {
        if (std::chrono::steady_clock::now() >= deadline) Check(NATS_CONNECTION_DISCONNECTED, "call");
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
    }
}

std::string SubjectOf(const Member& member) { return "pitaya/servers/" + member.type + "/" + member.id; }

}  // namespace

NatsTransport::NatsTransport(const NatsSettings& settings, const Member& self, std::shared_ptr<Remotes> remotes,
                             const ClusterLog& log)
    : settings(settings), self(self), remotes(std::move(remotes)), log(log) {
    Connect();
    try {
        Subscribe(SubjectOf(self));
    } catch (...) {
        Close();
        throw;
    }
}

NatsTransport::~NatsTransport() { Close(); }

void NatsTransport::Connect() {
    natsOptions* options = nullptr;
    Check(natsOptions_Create(&options), "set up");
    const std::unique_ptr<natsOptions, decltype(&natsOptions_Destroy)> owned(options, natsOptions_Destroy);
    const std::vector<std::string> urls = UrlsOf(settings.endpoint);
    std::vector<const char*> servers;
    for (const std::string& url : urls) servers.push_back(url.c_str());
    Check(natsOptions_SetServers(options, servers.data(), static_cast<int>(servers.size())), "address");
    Check(natsOptions_SetTimeout(options, settings.connectionTimeout.count()), "set up");
    Check(natsOptions_SetMaxReconnect(options, -1), "set up");  // retry forever
    Check(natsOptions_SetPingInterval(options, settings.pingInterval.count()), "set up");
    Check(natsOptions_SetMaxPingsOut(options, MostPingsOut), "set up");
    Check(natsOptions_SetMaxPendingMsgs(options, settings.pendingMessages), "set up");
    Check(natsOptions_SetReconnectBufSize(options, settings.reconnectBufferBytes), "set up");
    const natsConnectionHandler isLost = [](natsConnection* lost, void* transport) {
        if (natsConnection_IsClosed(lost)) return;  // closed on purpose
        static_cast<NatsTransport*>(transport)->log.Log(LogLevel::Warning, "Cluster: the connection to NATS is lost");
    };
    const natsConnectionHandler isBack = [](natsConnection*, void* transport) {
        static_cast<NatsTransport*>(transport)->log.Log(LogLevel::Information, "Cluster: connected to NATS again");
    };
    const natsConnectionHandler isClosed = [](natsConnection*, void* closed) {
        auto& transport = *static_cast<NatsTransport*>(closed);
        transport.End(transport.connectionHasEnded);
    };
    Check(natsOptions_SetDisconnectedCB(options, isLost, this), "set up");
    Check(natsOptions_SetReconnectedCB(options, isBack, this), "set up");
    Check(natsOptions_SetClosedCB(options, isClosed, this), "set up");

    natsConnection* made = nullptr;
    natsStatus status = natsConnection_Connect(&made, options);
    for (int retry = 0; status != NATS_OK && retry < settings.connectionRetries; ++retry) {
        std::this_thread::sleep_for(settings.connectionTimeout);
        status = natsConnection_Connect(&made, options);
    }
    Check(status, "connect");
    connection.reset(made, natsConnection_Destroy);
}

void NatsTransport::Subscribe(const std::string& subject) {
    const natsMsgHandler take = [](natsConnection*, natsSubscription*, natsMsg* message, void* transport) {
        const Message owned(message, natsMsg_Destroy);
        static_cast<NatsTransport*>(transport)->Take(*message);
    };
    const natsOnCompleteCB end = [](void* ended) {
        auto& transport = *static_cast<NatsTransport*>(ended);
        transport.End(transport.subscriptionHasEnded);
    };
    natsSubscription* made = nullptr;
    Check(natsConnection_Subscribe(&made, connection.get(), subject.c_str(), take, this), "subscribe");
    Check(natsSubscription_SetOnCompleteCB(made, end, this), "subscribe");
    subscription.reset(made);
    // Wait until the NATS server knows the subscription, because other members may call this member as soon as they see
    // it in etcd.
    Check(natsConnection_FlushTimeout(connection.get(), settings.requestTimeout.count()), "subscribe");
}

void NatsTransport::Close() {
    remotes->Close();
    // Send the last answers before closing.
    if (natsConnection_Status(connection.get()) == NATS_CONN_STATUS_CONNECTED) {
        natsConnection_FlushTimeout(connection.get(), settings.shutdownDeadline.count());
    }
    natsConnection_Close(connection.get());
    std::unique_lock lock(mutex);
    changed.wait(lock, [this] { return connectionHasEnded && (subscriptionHasEnded || !subscription); });
}

void NatsTransport::End(bool& what) {
    const std::lock_guard lock(mutex);
    what = true;
    // Notify while the mutex is still locked. Once it's unlocked, the destructor may finish, and `changed` no longer
    // exists.
    changed.notify_all();
}

void NatsTransport::Take(natsMsg& message) {
    if (!natsMsg_GetReply(&message)) return;
    const Answer::Send send = [connection = connection,
                               subject = std::string(natsMsg_GetReply(&message))](const protos::Response& response) {
        const std::string bytes = response.SerializeAsString();
        // Ignore errors: if the answer is lost, the call times out.
        natsConnection_Publish(connection.get(), subject.c_str(), bytes.data(), static_cast<int>(bytes.size()));
    };
    protos::Request request;
    if (request.ParseFromArray(natsMsg_GetData(&message), natsMsg_GetDataLength(&message))) {
        TakeCall(*remotes, request, send);
    } else {
        send(Refusal(Pitaya::ErrorCodes::BadRequest, "the call cannot be read"));
    }
}

std::string NatsTransport::Call(const Member& target, const std::string& route, std::string argument) {
    const std::string bytes = WriteCall(self, route, std::move(argument), settings.requestTimeout).SerializeAsString();

    const auto deadline = std::chrono::steady_clock::now() + settings.requestTimeout;
    WaitForConnection(*connection, deadline);
    const auto left = std::chrono::ceil<std::chrono::milliseconds>(deadline - std::chrono::steady_clock::now());
    natsMsg* reply = nullptr;
    Check(natsConnection_Request(&reply, connection.get(), SubjectOf(target).c_str(), bytes.data(),
                                 static_cast<int>(bytes.size()), std::max<int64_t>(left.count(), 1)),
          "call");
    const Message owned(reply, natsMsg_Destroy);
    protos::Response response;
    if (!response.ParseFromArray(natsMsg_GetData(reply), natsMsg_GetDataLength(reply))) {
        throw ClusterError("the reply cannot be read");
    }
    return ReadReply(std::move(response));
}

}  // namespace Cluster
