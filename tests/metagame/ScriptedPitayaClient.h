#pragma once

#include <boost/json.hpp>
#include <deque>
#include <string>
#include <vector>

#include "metagame/connection/IPitayaClient.h"

namespace Metagame {

// A fake connection to the back-end. Tests decide whether and when the connection succeeds, and send the responses.
class ScriptedPitayaClient final : public IPitayaClient {
public:
    using object = boost::json::object;

    PitayaClientState State() const override { return state; }
    void Connect(const std::string& host, uint16_t port) override {
        attempts.push_back(host + ":" + std::to_string(port));
        state = PitayaClientState::Connecting;
    }
    void Disconnect() override { Tell(PitayaNetWorkState::Disconnected, PitayaClientState::Inited); }
    void Tell(PitayaNetWorkState news, PitayaClientState newState) {
        state = newState;
        NetWorkStateChangedEvent(news, {"Error", "reason"});
    }
    void Accept() { Tell(PitayaNetWorkState::Connected, PitayaClientState::Connected); }

    void Request(const std::string& route, const object& body, std::optional<int> timeout, OnReply reply,
                 OnError error) override {
        open.push_back({route, body, timeout, std::move(reply), std::move(error)});
    }
    void OnRoute(const std::string& route, OnReply push) override { routes[route] = std::move(push); }

    struct OpenRequest {
        std::string route;
        object body;
        std::optional<int> timeout;
        OnReply reply;
        OnError error;
    };
    // Removes the oldest open request and returns it.
    OpenRequest Take() {
        OpenRequest request = std::move(open.at(0));
        open.pop_front();
        return request;
    }
    void Reply(const object& payload) { Take().reply({{"code", "TEN-200"}, {"msg", ""}, {"payload", payload}}); }
    void Refuse(const std::string& code, const object& payload = {}) {
        Take().reply({{"code", code}, {"msg", ""}, {"payload", payload}});
    }

    std::vector<std::string> attempts;
    std::deque<OpenRequest> open;
    std::map<std::string, OnReply> routes;

private:
    PitayaClientState state = PitayaClientState::Inited;
};

}  // namespace Metagame
