#include "cluster/Remotes.h"

#include <exception>
#include <stdexcept>
#include <utility>

namespace Cluster {

void Remotes::AddRaw(const std::string& route, Method method) {
    const std::lock_guard lock(mutex);
    if (!methods.emplace(route, std::move(method)).second) throw std::logic_error("the route " + route + " is taken");
}

void Remotes::Invoke(const std::string& route, const std::string& argument, Answer::Send send) {
    Method method;
    uint64_t call = 0;
    std::string refusal;
    {
        const std::lock_guard lock(mutex);
        const auto known = methods.find(route);
        if (isClosed) {
            refusal = "the server is leaving";
        } else if (known == methods.end()) {
            refusal = "there is no route " + route;
        } else if (std::cmp_greater_equal(openCalls.size(), mostCalls)) {
            refusal = "too many calls at once";
        } else {
            method = known->second;
            call = ++lastCall;
            openCalls.emplace(call, std::move(send));
        }
    }
    if (!refusal.empty()) return send({}, std::move(refusal));

    const Answer answer([self = shared_from_this(), call](std::string reply, std::string error) {
        self->Finish(call, std::move(reply), std::move(error));
    });
    try {
        method(argument, answer);
    } catch (const std::exception& error) {
        answer.Fail(error.what());
    }
}

void Remotes::Finish(uint64_t call, std::string reply, std::string error) {
    Answer::Send send;
    {
        const std::lock_guard lock(mutex);
        const auto open = openCalls.find(call);
        if (open == openCalls.end()) return;
        send = std::move(open->second);
        openCalls.erase(open);
    }
    send(std::move(reply), std::move(error));
}

void Remotes::Close() {
    std::map<uint64_t, Answer::Send> left;
    {
        const std::lock_guard lock(mutex);
        isClosed = true;
        left = std::exchange(openCalls, {});
    }
    for (const auto& [call, send] : left) send({}, "the server is leaving");
}

}  // namespace Cluster
