#pragma once

#include <boost/json.hpp>
#include <functional>
#include <stop_token>
#include <string>
#include <string_view>
#include <vector>

#include "cluster/ClusterSettings.h"

namespace Cluster {

// A blocking client for etcd's JSON interface over HTTP. It may be used by one thread at a time. A stop request aborts
// the current wait.
class EtcdClient {
public:
    EtcdClient(const DiscoverySettings& settings, std::stop_token stop);

    // Sends a request and returns the answer. After a failure, retries at the next endpoint, as often as the settings
    // allow, and then throws a ClusterError.
    boost::json::object Request(std::string_view path, const boost::json::object& body);
    // Requests an endless stream of JSON documents, one per line, and passes each of them to the handler. Returns when
    // the time is up or the handler returns false. Throws a ClusterError if the connection breaks.
    void Stream(std::string_view path, const boost::json::object& body, std::chrono::seconds duration,
                const std::function<bool(const boost::json::object&)>& handler);

    // The next three functions convert keys, values and numbers to and from etcd's JSON format.
    static std::string Encode(std::string_view bytes);
    static std::string Decode(const boost::json::object& json, std::string_view key);
    static int64_t Number(const boost::json::object& json, std::string_view key);

private:
    enum class End { Complete, OutOfTime, Enough };
    End Transfer(std::string_view path, const boost::json::object& body, std::chrono::seconds timeout,
                 const std::function<bool(std::string_view)>& take);
    // Waits for the given time. Returns false if a stop was requested meanwhile.
    bool Wait(std::chrono::milliseconds duration);

    std::vector<std::string> endpoints;
    size_t current = 0;
    const int retries;
    const std::chrono::milliseconds retryDelay;
    const std::stop_token stop;
};

}  // namespace Cluster
