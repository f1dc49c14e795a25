#include "cluster/etcd/EtcdDiscovery.h"

#include <condition_variable>
#include <set>
#include <utility>

#include "cluster/ICluster.h"
#include "core/util/SimpleJson.h"
#include "platform/data/JsonRecord.h"

namespace Cluster {

namespace {

std::string KeysOf(const DiscoverySettings& settings, const std::string& type) {
    return settings.prefix + "servers/" + type + "/";
}

// Returns the end of the key range that contains all keys with the given prefix.
std::string EndOf(std::string keys) {
    ++keys.back();
    return keys;
}

std::string IdOf(const std::string& key) { return key.substr(key.rfind('/') + 1); }

void Pause(std::stop_token stop, std::chrono::milliseconds duration) {
    std::mutex mutex;
    std::unique_lock lock(mutex);
    std::condition_variable_any().wait_for(lock, stop, duration, [] { return false; });
}

}  // namespace

EtcdDiscovery::EtcdDiscovery(const DiscoverySettings& settings, const Member& self, MemberListener listener,
                             const ClusterLog& log)
    : settings(settings),
      key(KeysOf(settings, self.type) + self.id),
      value(Platform::Json::Write(Platform::Json::ToJson(self))),
      watchedKeys(KeysOf(settings, listener.type)),
      listener(std::move(listener)),
      log(log) {
    EtcdClient etcd(settings, {});
    Register(etcd);
    heart = std::jthread([this](std::stop_token stop) { KeepAlive(std::move(stop)); });
    watcher = std::jthread([this](std::stop_token stop) { Watch(std::move(stop)); });
}

EtcdDiscovery::~EtcdDiscovery() {
    heart.request_stop();
    watcher.request_stop();
    heart.join();
    watcher.join();
    try {
        DiscoverySettings once = settings;
        once.retries = 0;
        EtcdClient(once, {}).Request("/v3/lease/revoke", {{"ID", lease}});
    } catch (const std::exception& error) {
        log.Log(LogLevel::Warning, error,
                "Cluster: could not unregister {Member}. The others will only notice after a timeout that it has left",
                key);
    }
}

std::optional<Member> EtcdDiscovery::Find(const std::string& id) {
    const std::lock_guard lock(mutex);
    const auto known = members.find(id);
    return known == members.end() ? std::nullopt : std::optional(known->second);
}

void EtcdDiscovery::Register(EtcdClient& etcd) {
    isRegistered = false;
    lease = EtcdClient::Number(etcd.Request("/v3/lease/grant", {{"TTL", settings.heartbeatTtl.count()}}), "ID");
    const boost::json::object record = {
        {"key", EtcdClient::Encode(key)}, {"value", EtcdClient::Encode(value)}, {"lease", lease}, {"prev_kv", true}};
    if (etcd.Request("/v3/kv/put", record).contains("prev_kv")) {
        log.Log(LogLevel::Warning,
                "Cluster: {Member} was already registered. It was killed recently, or another server has the same id",
                key);
    }
    isRegistered = true;
    log.Log(LogLevel::Information, "Cluster: registered {Member}", key);
}

void EtcdDiscovery::KeepAlive(std::stop_token stop) {
    EtcdClient etcd(settings, stop);
    while (true) {
        Pause(stop, std::chrono::milliseconds(settings.heartbeatTtl) / 3);
        if (stop.stop_requested()) return;
        try {
            const auto answer = etcd.Request("/v3/lease/keepalive", {{"ID", lease}});
            const auto* result = Utils::FindObject(answer, "result");
            const bool isAlive = result && EtcdClient::Number(*result, "TTL") > 0;
            if (settings.logHeartbeat)
                log.Log(LogLevel::Information, "Cluster: sent a heartbeat, still registered: {IsAlive}", isAlive);
            // Register again if the lease has expired, etcd has lost its data, or the last registration failed halfway.
            if (!isAlive || !isRegistered) Register(etcd);
        } catch (const std::exception& error) {
            if (!stop.stop_requested()) log.Log(LogLevel::Error, error, "Cluster: could not send a heartbeat");
        }
    }
}

void EtcdDiscovery::Watch(std::stop_token stop) {
    EtcdClient etcd(settings, stop);
    bool sees = true;
    while (!stop.stop_requested()) {
        try {
            const int64_t revision = ReadAll(etcd);
            if (!std::exchange(sees, true))
                log.Log(LogLevel::Information, "Cluster: updates of the member list arrive again");
            const boost::json::object request = {
                {"create_request", boost::json::object{{"key", EtcdClient::Encode(watchedKeys)},
                                                       {"range_end", EtcdClient::Encode(EndOf(watchedKeys))},
                                                       {"start_revision", revision + 1}}}};
            etcd.Stream("/v3/watch", request, settings.syncInterval, [&](const boost::json::object& message) {
                ReadEvents(message);
                return true;
            });
        } catch (const std::exception& error) {
            if (stop.stop_requested()) return;
            if (std::exchange(sees, false))
                log.Log(LogLevel::Error, error, "Cluster: updates of the member list have stopped");
            Pause(stop, settings.retryDelay);
        }
    }
}

int64_t EtcdDiscovery::ReadAll(EtcdClient& etcd) {
    const auto answer = etcd.Request("/v3/kv/range", {{"key", EtcdClient::Encode(watchedKeys)},
                                                      {"range_end", EtcdClient::Encode(EndOf(watchedKeys))}});
    std::set<std::string> gone;
    {
        const std::lock_guard lock(mutex);
        for (const auto& [id, member] : members) gone.insert(id);
    }
    if (const auto* keyValues = Utils::FindArray(answer, "kvs")) {
        for (const auto& keyValue : *keyValues) {
            const auto& object = Utils::Detail::Convert<boost::json::object>(keyValue);
            Take(object);
            gone.erase(IdOf(EtcdClient::Decode(object, "key")));
        }
    }
    for (const std::string& id : gone) Remove(id);
    if (settings.logServerSync) {
        const std::lock_guard lock(mutex);
        log.Log(LogLevel::Information, "Cluster: {Count} members of type {Type}", members.size(), listener.type);
    }
    return EtcdClient::Number(Utils::Get<boost::json::object>(answer, "header"), "revision");
}

void EtcdDiscovery::ReadEvents(const boost::json::object& message) {
    const auto& result = Utils::Get<boost::json::object>(message, "result");
    // etcd cancels a watch if it no longer has the requested revisions. The caller then reads the whole member list
    // again.
    if (Utils::GetWithDefault(result, "canceled", false)) throw ClusterError("etcd cancelled the watch");
    const auto* events = Utils::FindArray(result, "events");
    if (!events) return;
    for (const auto& event : *events) {
        const auto& change = Utils::Detail::Convert<boost::json::object>(event);
        const auto& keyValue = Utils::Get<boost::json::object>(change, "kv");
        if (Utils::GetWithDefault(change, "type", "PUT") == "DELETE") {
            Remove(IdOf(EtcdClient::Decode(keyValue, "key")));
        } else {
            Take(keyValue);
        }
    }
}

void EtcdDiscovery::Take(const boost::json::object& keyValue) {
    const std::string memberKey = EtcdClient::Decode(keyValue, "key");
    const std::string record = EtcdClient::Decode(keyValue, "value");
    Member member;
    try {
        member = Utils::Convert<Member>(Platform::Json::Parse(record));
    } catch (const std::exception& error) {
        return log.Log(LogLevel::Error, error, "Cluster: the record of {Member} cannot be read", memberKey);
    }
    member.id = IdOf(memberKey);
    member.type = listener.type;
    if (settings.logServerDetails) {
        log.Log(LogLevel::Information, "Cluster: found {Member}, {Record}", memberKey, record);
    }
    bool isNew;
    {
        const std::lock_guard lock(mutex);
        isNew = members.insert_or_assign(member.id, member).second;
    }
    if (isNew) listener.added(member);
}

void EtcdDiscovery::Remove(const std::string& id) {
    Member member;
    {
        const std::lock_guard lock(mutex);
        const auto known = members.find(id);
        if (known == members.end()) return;
        member = std::move(known->second);
        members.erase(known);
    }
    listener.removed(member);
}

}  // namespace Cluster
