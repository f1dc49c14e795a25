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

// What all events have in common, whatever their callbacks take. Compiled once, since nearly every source reads events.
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
    // One round through the callbacks that were there when it began.
    class Round {
    public:
        explicit Round(EventList& list);
        ~Round();
        // The next one that still listens; null at the end, also when a callback has destroyed the event. It is only
        // kept for the length of its call, so that its subscription can end in it.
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

// A list of callbacks, called in the order in which they came. Whoever is added during a call is heard from the next
// call on; whoever ends during one is heard no longer. A callback may raise its event again, and destroy it.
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

    // Hands every callback to a function that calls it, such as one that catches what it throws.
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
