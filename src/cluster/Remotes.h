#pragma once

#include <google/protobuf/message_lite.h>

#include <cstdint>
#include <limits>
#include <map>
#include <memory>
#include <mutex>
#include <string>

#include "cluster/Answer.h"

namespace Cluster {

// The remote methods that a member offers to others, by route. In a route such as "game.gameRemote.createMatch",
// callers may leave out the member's type ("game"). Thread-safe.
class Remotes : public std::enable_shared_from_this<Remotes> {
public:
    using Method = std::function<void(const std::string& argument, const Answer& answer)>;

    // Creates an object without methods. It refuses further calls while `mostCalls` calls are unanswered.
    static std::shared_ptr<Remotes> Create(int32_t mostCalls = std::numeric_limits<int32_t>::max()) {
        return std::shared_ptr<Remotes>(new Remotes(mostCalls));
    }

    // Adds a remote method. It runs on a thread of the cluster and must not block. Throws a std::logic_error if the
    // route already has a method.
    template <class Argument>
    void Add(const std::string& route, std::function<void(const Argument&, const Answer&)> method) {
        AddRaw(route, [method = std::move(method)](const std::string& bytes, const Answer& answer) {
            Argument argument;
            if (argument.ParseFromString(bytes)) {
                method(argument, answer);
            } else {
                answer.Fail("the argument cannot be read", Pitaya::ErrorCodes::BadRequest);
            }
        });
    }

    // Calls the route's method. Calls `send` exactly once, even if the method throws or never answers.
    void Invoke(const std::string& route, const std::string& argument, Answer::Send send);
    // Refuses all further calls, and all calls that are still unanswered.
    void Close();

private:
    explicit Remotes(int32_t mostCalls) : mostCalls(mostCalls) {}

    void AddRaw(const std::string& route, Method method);
    void Finish(uint64_t call, const protos::Response& response);

    const int32_t mostCalls;
    std::mutex mutex;
    std::map<std::string, Method> methods;
    std::map<uint64_t, Answer::Send> openCalls;
    uint64_t lastCall = 0;
    bool isClosed = false;
};

}  // namespace Cluster
