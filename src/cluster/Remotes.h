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

// What others may call on a member, by routes such as "game.gameRemote.createMatch", of which they may leave out the
// member's type. Usable from every thread.
class Remotes : public std::enable_shared_from_this<Remotes> {
public:
    using Method = std::function<void(const std::string& argument, const Answer& answer)>;

    // Calls above the limit are refused until others are answered.
    static std::shared_ptr<Remotes> Create(int32_t mostCalls = std::numeric_limits<int32_t>::max()) {
        return std::shared_ptr<Remotes>(new Remotes(mostCalls));
    }

    // The method runs on a thread of the cluster and must not make it wait. Throws a std::logic_error when the route is
    // taken.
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

    // Sends exactly once, whatever happens.
    void Invoke(const std::string& route, const std::string& argument, Answer::Send send);
    // Refuses all calls from now on, those too that wait for their answer.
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
