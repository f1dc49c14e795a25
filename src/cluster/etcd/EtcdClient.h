#pragma once

#include <boost/json.hpp>
#include <functional>
#include <stop_token>
#include <string>
#include <string_view>
#include <vector>

#include "cluster/ClusterSettings.h"

namespace Cluster {

// Talks with etcd in JSON over HTTP, and waits for each answer. One thread uses it at a time; a stop ends its waiting.
class EtcdClient {
public:
    EtcdClient(const DiscoverySettings& settings, std::stop_token stop);

    // Tries again as the settings say, at the next endpoint. Throws a ClusterError when that does not help.
    boost::json::object Request(std::string_view path, const boost::json::object& body);
    // One endless answer: a document for each line, until the time is over, the handler has enough or the connection
    // breaks, which is a ClusterError.
    void Stream(std::string_view path, const boost::json::object& body, std::chrono::seconds duration,
                const std::function<bool(const boost::json::object&)>& handler);

    // Keys, values and numbers as etcd writes them.
    static std::string Encode(std::string_view bytes);
    static std::string Decode(const boost::json::object& json, std::string_view key);
    static int64_t Number(const boost::json::object& json, std::string_view key);

private:
    enum class End { Complete, OutOfTime, Enough };
    End Transfer(std::string_view path, const boost::json::object& body, std::chrono::seconds timeout,
                 const std::function<bool(std::string_view)>& take);
    // False when it was stopped meanwhile.
    bool Wait(std::chrono::milliseconds duration);

    std::vector<std::string> endpoints;
    size_t current = 0;
    const int retries;
    const std::chrono::milliseconds retryDelay;
    const std::stop_token stop;
};

}  // namespace Cluster
