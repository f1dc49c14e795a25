#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace Platform {

// Keeps a callback subscribed to an event until this object is destroyed.
class [[nodiscard]] Subscription {
public:
    Subscription() = default;
    explicit Subscription(std::shared_ptr<void> entry) : entry(std::move(entry)) {}
    void End() { entry.reset(); }
    explicit operator bool() const { return entry != nullptr; }

private:
    std::shared_ptr<void> entry;
};

// The part of Event that doesn't depend on the callback's arguments. It is not a template, so that it is compiled only
// once and not in nearly every source file.
class EventList {
public:
    EventList() = default;
    EventList(const EventList&) = delete;
    ~EventList();

    bool Empty() const;

protected:
    // A callback of any type.
    struct Listener {
        virtual ~Listener() = default;
    };
    // Iterates over the callbacks that were subscribed when the round began.
    class Round {
    public:
        explicit Round(EventList& list);
        ~Round();
        // Returns the next callback that is still subscribed, or null at the end or if a callback has destroyed the
        // event. Hold the pointer only during the call; it keeps the callback alive if the callback ends its own
        // subscription.
        std::shared_ptr<Listener> Next();

    private:
        friend class EventList;
        EventList* list;
        Round* const outer;
        const size_t before;
        size_t next = 0;
    };

    Subscription AddListener(std::unique_ptr<Listener> listener);

private:
    struct Entry;
    void Tidy();

    std::vector<std::weak_ptr<Entry>> entries;
    size_t tidyAt = 8;
    Round* innermost = nullptr;
};

// A list of callbacks, called in the order in which they were added. Callbacks added while the event is being raised
// are called from the next time on; callbacks removed meanwhile are no longer called. A callback may raise the event
// again or destroy it.
template <class... Args>
class Event : public EventList {
public:
    using Callback = std::function<void(Args...)>;

    Subscription Add(Callback callback) {
        return AddListener(std::unique_ptr<Listener>(new Typed(std::move(callback))));
    }

    void operator()(Args... args) {
        Each([&](const Callback& callback) { callback(args...); });
    }

    // Passes every callback to a function that calls it, for example one that catches exceptions.
    template <class Caller>
    void Each(Caller call) {
        Round round(*this);
        while (const auto listener = round.Next()) call(static_cast<const Typed&>(*listener).callback);
    }

private:
    struct Typed final : Listener {
        explicit Typed(Callback callback) : callback(std::move(callback)) {}
        Callback callback;
    };
};

}  // namespace Platform
