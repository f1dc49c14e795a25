#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace Platform {

// Keeps a callback registered with an event. Destroying this object removes the callback.
class [[nodiscard]] Subscription {
public:
    Subscription() = default;
    explicit Subscription(std::shared_ptr<void> entry) : entry(std::move(entry)) {}
    void End() { entry.reset(); }
    explicit operator bool() const { return entry != nullptr; }

private:
    std::shared_ptr<void> entry;
};

// The part of Event that doesn't depend on the types of the callback's arguments. It isn't a template, so it's compiled
// only once instead of in nearly every source file.
class EventList {
public:
    EventList() = default;
    EventList(const EventList&) = delete;
    ~EventList();

    bool Empty() const;

protected:
    // The base class for callbacks of all types.
    struct Listener {
        virtual ~Listener() = default;
    };
    // Iterates over the callbacks while the event is being raised. Skips callbacks that were added after the round
    // began.
    class Round {
    public:
        explicit Round(EventList& list);
        ~Round();
        // Returns the next callback that is still registered. Returns null at the end, or if a callback has destroyed
        // the event. Keep the returned pointer until the callback has ended, because the callback might remove itself
        // from the event.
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

// A list of callbacks, which are called in the order in which they were added. A callback may add or remove callbacks,
// raise the event again, or destroy the event. Callbacks that are added while the event is being raised are first
// called the next time. Removed callbacks aren't called any more.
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

    // Passes each callback to `call`, which must run the callback. For example, `call` can catch the exceptions of each
    // callback separately.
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
