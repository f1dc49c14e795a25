#pragma once

#include <exception>
#include <functional>
#include <string>

#include "cluster/ICluster.h"
#include "core/logging/Logger.h"

namespace Server {

// The match server's access to the cluster, through which it talks with the back-end.
class IClusterServerInterface {
public:
    virtual ~IClusterServerInterface() = default;

    // Calls a back-end server and waits for the reply. Runs one of the two callbacks before it returns. If `success`
    // throws an exception, runs `failure`, too. Either callback may be null. Thread-safe.
    template <class Reply>
    void RPC(const std::string& route, const google::protobuf::MessageLite& argument,
             const std::function<void(const Reply&)>& success,
             const std::function<void(const std::exception&)>& failure) {
        RPC<Reply>(route, argument.SerializeAsString(), success, failure);
    }
    template <class Reply>
    void RPC(const std::string& route, std::string argument, const std::function<void(const Reply&)>& success,
             const std::function<void(const std::exception&)>& failure) {
        try {
            Reply reply;
            if (!reply.ParseFromString(Call(route, std::move(argument))))
                throw Cluster::ClusterError("the reply cannot be read");
            if (success) success(reply);
        } catch (const std::exception& error) {
            Logger::LogError(error, "Failed to RPC route: {route}, error: ", route);
            if (failure) failure(error);
        }
    }

    // Returns the remote methods that this match server offers to the back-end.
    virtual Cluster::Remotes& Remotes() = 0;

protected:
    // Throws a std::exception if there is no reply.
    virtual std::string Call(const std::string& route, std::string argument) = 0;
};

}  // namespace Server
