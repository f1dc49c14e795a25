#pragma once

#include <functional>
#include <vector>

#include "platform/loop/Event.h"
#include "platform/scene/SceneObject.h"
#include "stage/window/Input.h"

namespace Platform {

// Follows the first finger on the screen and notifies its listeners when the movement matches the gesture. Distances
// are in inches on the player's screen.
class Gesture : public Tracked {
public:
    enum class State { Waiting, Began, Moving, Ended };

    // Called when the gesture has begun, moved or ended.
    Event<const Gesture&> onChanged;

    State GetState() const { return state; }
    Vector2 Position() const { return position; }     // in pixels, like the next two
    Vector2 Delta() const { return delta; }           // since the last notification
    Vector2 Way() const { return position - start; }  // since the finger went down

protected:
    // Called when the finger has moved or was lifted. Gets the distance from where it went down and the seconds since
    // then.
    virtual void Follow(bool lifted, float inches, float seconds) = 0;
    void Tell(State newState);

private:
    friend class GestureHost;

    State state = State::Waiting;
    Vector2 start, position, told, delta;
};

// Reports every movement of the finger, once it has moved at least the threshold, until it's lifted.
class PanGesture final : public Gesture {
public:
    explicit PanGesture(float threshold = 0.01f) : threshold(threshold) {}

protected:
    void Follow(bool lifted, float inches, float seconds) override;

private:
    float threshold;
};

// Reports once, with State::Ended, that the finger has moved far enough and fast enough.
class SwipeGesture final : public Gesture {
public:
    // The distance is in inches, the speed in inches per second.
    explicit SwipeGesture(float distance = 0.5f, float speed = 1.5f) : distance(distance), speed(speed) {}

protected:
    void Follow(bool lifted, float inches, float seconds) override;

private:
    float distance, speed;
};

// Passes the player's touches to the gestures that were added.
class GestureHost final : public Behaviour {
public:
    static GestureHost& Of(Engine& engine);

    // Returns true if gestures must ignore a finger that goes down on this object. The object is null if the finger
    // hits no canvas.
    std::function<bool(const SceneObject* touched)> isCaptured;

    // Starts to pass touches to this gesture. It's removed automatically when it's destroyed.
    void Add(Gesture& gesture);
    void Remove(Gesture& gesture) { std::erase(gestures, &gesture); }
    void RemoveAll() { gestures.clear(); }
    bool Contains(const Gesture& gesture) const;

    void OnFrame() override;

private:
    void Begin(const Touch& touch);

    std::vector<Ref<Gesture>> gestures;
    std::vector<Ref<Gesture>> following;  // gestures that follow the current finger
    int finger = 0;
    double began = 0.0;
};

}  // namespace Platform
