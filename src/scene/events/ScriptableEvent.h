#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "platform/scene/Behaviour.h"

template <class... Args>
class GenericScriptableEventListener;

// An event for parts of a scene that don't know each other. Anyone who has the event object can raise it. All listeners
// receive the event's arguments; the listener that registered last is called first.
template <class... Args>
class GenericScriptableEvent {
public:
    using Listener = GenericScriptableEventListener<Args...>;

    void Raise(const Args&... data) {
        // Iterate over a copy, because a listener might unregister itself or others.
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

// A behaviour that calls a function whenever the event is raised. It does nothing while it is disabled.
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
