#pragma once

#include <exception>
#include <functional>
#include <string>

#include "cluster/ICluster.h"
#include "core/logging/Logger.h"

namespace Server {

// The back-end's cluster as its match servers use it.
class IClusterServerInterface {
public:
    virtual ~IClusterServerInterface() = default;

    // Calls a back-end server and waits, on any thread. One of the callbacks, of which either may be missing, has run
    // when this returns; what success throws is a failure too.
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

    // What the others may call here.
    virtual Cluster::Remotes& Remotes() = 0;

protected:
    // Throws a std::exception when there is no reply.
    virtual std::string Call(const std::string& route, std::string argument) = 0;
};

}  // namespace Server
