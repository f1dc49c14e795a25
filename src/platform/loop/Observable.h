#pragma once

#include "platform/loop/Event.h"

namespace Platform {

// A value that notifies its observers when it changes.
template <class T>
class Observable {
public:
    explicit Observable(T value = {}) : value(std::move(value)) {}

    const T& Get() const { return value; }
    void Set(T newValue) {
        if (newValue == value) return;
        value = std::move(newValue);
        changed(value);
    }
    // Calls the callback at once with the current value, and then after every change.
    Subscription Observe(std::function<void(const T&)> callback) {
        callback(value);
        return changed.Add(std::move(callback));
    }

private:
    T value;
    Event<const T&> changed;
};

}  // namespace Platform
