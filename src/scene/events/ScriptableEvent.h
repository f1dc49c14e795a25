#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "platform/scene/Behaviour.h"

template <class... Args>
class GenericScriptableEventListener;

// A channel between parts of scenes that do not know each other: whoever has it may raise it, and the
// listeners on it respond, the latest first. Values given to it reach them all.
template <class... Args>
class GenericScriptableEvent {
public:
    using Listener = GenericScriptableEventListener<Args...>;

    void Raise(const Args&... data) {
        // A response may end its own listener, or others.
        const std::vector<Listener*> before = listeners;
        for (auto listener = before.rbegin(); listener != before.rend(); ++listener) {
            if (std::ranges::find(listeners, *listener) != listeners.end()) (*listener)->OnEventRaised(data...);
        }
    }

    void RegisterListener(Listener& listener) { listeners.push_back(&listener); }
    void UnregisterListener(Listener& listener) {
        const auto entry = std::ranges::find(listeners, &listener);
        if (entry != listeners.end()) listeners.erase(entry);
    }

private:
    std::vector<Listener*> listeners;
};

// Responds to a channel while it runs.
template <class... Args>
class GenericScriptableEventListener final : public Platform::Behaviour {
public:
    using Channel = GenericScriptableEvent<Args...>;
    using Response = std::function<void(const Args&...)>;

    explicit GenericScriptableEventListener(std::shared_ptr<Channel> channel, Response response)
        : channel(std::move(channel)), response(std::move(response)) {}

    void OnEventRaised(const Args&... data) { response(data...); }

    void OnEnabled() override { channel->RegisterListener(*this); }
    void OnDisabled() override { channel->UnregisterListener(*this); }

private:
    std::shared_ptr<Channel> channel;
    Response response;
};

using ScriptableEvent = GenericScriptableEvent<>;
using ScriptableEventListener = GenericScriptableEventListener<>;
using StringScriptableEvent = GenericScriptableEvent<std::string>;
using StringScriptableEventListener = GenericScriptableEventListener<std::string>;
