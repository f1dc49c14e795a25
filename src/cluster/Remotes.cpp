#include "cluster/Remotes.h"

#include <exception>
#include <stdexcept>
#include <utility>

#include "cluster/protocol/Calls.h"

namespace Cluster {

namespace ErrorCodes = Pitaya::ErrorCodes;

void Remotes::AddRaw(const std::string& route, Method method) {
    const std::lock_guard lock(mutex);
    const std::string withoutType = route.substr(route.find('.') + 1);
    if (!methods.emplace(withoutType, method).second || !methods.emplace(route, std::move(method)).second) {
        throw std::logic_error("the route " + route + " is taken");
    }
}

void Remotes::Invoke(const std::string& route, const std::string& argument, Answer::Send send) {
    Method method;
    uint64_t call = 0;
    const char* code = ErrorCodes::Internal;
    std::string refusal;
    {
        const std::lock_guard lock(mutex);
        const auto known = methods.find(route);
        if (isClosed) {
            refusal = "the server is shutting down";
        } else if (known == methods.end()) {
            code = ErrorCodes::NotFound;
            refusal = "there is no route " + route;
        } else if (std::cmp_greater_equal(openCalls.size(), mostCalls)) {
            refusal = "too many calls at once";
        } else {
            method = known->second;
            call = ++lastCall;
            openCalls.emplace(call, std::move(send));
        }
    }
    if (!refusal.empty()) return send(Refusal(code, refusal));

    const Answer answer(
        [self = shared_from_this(), call](const protos::Response& response) { self->Finish(call, response); });
    try {
        method(argument, answer);
    } catch (const std::exception& error) {
        answer.Fail(error.what());
    }
}

void Remotes::Finish(uint64_t call, const protos::Response& response) {
    Answer::Send send;
    {
        const std::lock_guard lock(mutex);
        const auto open = openCalls.find(call);
        if (open == openCalls.end()) return;
        send = std::move(open->second);
        openCalls.erase(open);
    }
    send(response);
}

void Remotes::Close() {
    std::map<uint64_t, Answer::Send> left;
    {
        const std::lock_guard lock(mutex);
        isClosed = true;
        left = std::exchange(openCalls, {});
    }
    for (const auto& [call, send] : left) send(Refusal(ErrorCodes::Internal, "the server is shutting down"));
}

}  // namespace Cluster
