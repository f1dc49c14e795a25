#pragma once

#include <algorithm>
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

// A list of callbacks, called in the order in which they came. Whoever is added during a call is heard from the next
// call on; whoever ends during one is heard no longer. A callback may raise its event again, and destroy it.
template <class... Args>
class Event {
public:
    using Callback = std::function<void(Args...)>;

    Event() = default;
    Event(const Event&) = delete;
    ~Event() {
        for (Call* call = innermost; call; call = call->outer) call->event = nullptr;
    }

    Subscription Add(Callback callback) {
        // Rare events are tidied here, or their ended subscriptions would pile up.
        if (entries.size() >= tidyAt && !innermost) {
            Tidy();
            tidyAt = 2 * entries.size() + 8;
        }
        auto entry = std::make_shared<Entry>(std::make_shared<Callback>(std::move(callback)));
        entries.push_back(entry);
        return Subscription(std::move(entry));
    }

    void operator()(Args... args) {
        Each([&](const Callback& callback) { callback(args...); });
    }

    // Hands every callback to a function that calls it, such as one that catches what it throws.
    template <class Caller>
    void Each(Caller call) {
        Call current{this, std::exchange(innermost, &current)};
        const size_t before = entries.size();
        for (size_t i = 0; current.event && i < before; ++i) {
            // Only the callback is kept for the length of its call, so that its subscription can end in it.
            if (const auto callback = CallbackAt(i)) call(*callback);
        }
    }

    bool Empty() const { return std::ranges::all_of(entries, &std::weak_ptr<Entry>::expired); }

private:
    struct Entry {
        explicit Entry(std::shared_ptr<Callback> callback) : callback(std::move(callback)) {}
        std::shared_ptr<Callback> callback;
    };
    struct Call {
        Event* event;
        Call* outer;
        ~Call() {
            if (!event) return;
            event->innermost = outer;
            // An outer call still counts through the list.
            if (!outer) event->Tidy();
        }
    };

    std::shared_ptr<Callback> CallbackAt(size_t index) const {
        const auto entry = entries[index].lock();
        return entry ? entry->callback : nullptr;
    }
    void Tidy() {
        std::erase_if(entries, [](const auto& entry) { return entry.expired(); });
    }

    std::vector<std::weak_ptr<Entry>> entries;
    size_t tidyAt = 8;
    Call* innermost = nullptr;
};

}  // namespace Platform
