#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace Platform {

// A subscription that ends with its owner.
class [[nodiscard]] Subscription {
public:
    Subscription() = default;
    explicit Subscription(std::shared_ptr<void> entry) : entry(std::move(entry)) {}
    void End() { entry.reset(); }
    explicit operator bool() const { return entry != nullptr; }

private:
    std::shared_ptr<void> entry;
};

// A list of callbacks. Whoever is added or ends during a call is heard from the next call on, or no longer.
template <class... Args>
class Event {
public:
    using Callback = std::function<void(Args...)>;

    Subscription Add(Callback callback) {
        auto entry = std::make_shared<Callback>(std::move(callback));
        entries.push_back(entry);
        return Subscription(std::move(entry));
    }

    void operator()(Args... args) {
        const size_t before = entries.size();
        for (size_t i = 0; i < before && i < entries.size(); ++i) {
            // Kept for the length of its own call, in which it may end its subscription.
            if (const auto callback = entries[i].lock()) (*callback)(args...);
        }
        std::erase_if(entries, [](const auto& entry) { return entry.expired(); });
    }

    bool Empty() const {
        for (const auto& entry : entries) {
            if (!entry.expired()) return false;
        }
        return true;
    }

private:
    std::vector<std::weak_ptr<Callback>> entries;
};

}  // namespace Platform
