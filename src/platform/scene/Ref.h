#pragma once

#include <concepts>
#include <cstdint>
#include <utility>

namespace Platform {

// The base class of everything that a Ref can refer to: scene objects, behaviours, views.
class Tracked {
public:
    Tracked() = default;
    Tracked(const Tracked&) {}
    Tracked& operator=(const Tracked&) { return *this; }
    virtual ~Tracked() {
        if (!life) return;
        life->alive = false;
        if (life->watchers == 0) delete life;
    }

private:
    template <class>
    friend class Ref;

    struct Life {
        uint32_t watchers = 0;
        bool alive = true;
    };

    Life* Watch() const {
        if (!life) life = new Life;
        return life;
    }

    mutable Life* life = nullptr;
};

// A weak pointer. It refers to an object without owning it, and is empty once the object has been destroyed. T can be
// an incomplete type where a Ref is only stored. Not thread-safe, so use all Refs to an object on the same thread.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(U* object) {
        if (object) Take(object, static_cast<const Tracked*>(object)->Watch());
    }
    Ref(const Ref& other) { Take(other.target, other.life); }
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(const Ref<U>& other) {
        Take(other.Get(), other.life);
    }
    Ref(Ref&& other) noexcept
        : target(std::exchange(other.target, nullptr)), life(std::exchange(other.life, nullptr)) {}
    Ref& operator=(Ref other) noexcept {
        std::swap(target, other.target);
        std::swap(life, other.life);
        return *this;
    }
    ~Ref() { Drop(); }

    T* Get() const { return life && life->alive ? target : nullptr; }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return Get() != nullptr; }
    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }

private:
    template <class>
    friend class Ref;

    void Take(T* object, Tracked::Life* watched) {
        if (!object || !watched) return;
        target = object;
        life = watched;
        ++life->watchers;
    }
    void Drop() {
        if (life && --life->watchers == 0 && !life->alive) delete life;
    }

    T* target = nullptr;
    Tracked::Life* life = nullptr;
};

}  // namespace Platform
