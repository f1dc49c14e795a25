#pragma once

#include <functional>
#include <vector>

#include "platform/loop/Event.h"
#include "platform/scene/SceneObject.h"
#include "stage/window/Input.h"

namespace Platform {

// The base class of gestures, such as swipes. A gesture follows the first finger that touches the screen, and notifies
// its listeners if the finger's movement matches. Distances are in inches on the player's screen.
class Gesture : public Tracked {
public:
    enum class State { Waiting, Began, Moving, Ended };

    // Raised when the gesture has begun, moved or ended.
    Event<const Gesture&> onChanged;

    State GetState() const { return state; }
    Vector2 Position() const { return position; }     // in pixels, like Delta() and Way()
    Vector2 Delta() const { return delta; }           // movement since the last notification
    Vector2 Way() const { return position - start; }  // movement since the finger went down

protected:
    // Called when the finger has moved or was lifted. `inches` is the distance from where the finger went down, and
    // `seconds` is the time since then.
    virtual void Follow(bool lifted, float inches, float seconds) = 0;
    void Tell(State newState);

private:
    friend class GestureHost;

    State state = State::Waiting;
    Vector2 start, position, told, delta;
};

// Detects when a finger moves across the screen. Once the finger has moved farther than the threshold, reports every
// movement until it is lifted.
class PanGesture final : public Gesture {
public:
    explicit PanGesture(float threshold = 0.01f) : threshold(threshold) {}

protected:
    void Follow(bool lifted, float inches, float seconds) override;

private:
    float threshold;
};

// Detects swipes. Reports State::Ended once, as soon as the finger has moved far enough and fast enough.
class SwipeGesture final : public Gesture {
public:
    // The distance is in inches, and the speed is in inches per second.
    explicit SwipeGesture(float distance = 0.5f, float speed = 1.5f) : distance(distance), speed(speed) {}

protected:
    void Follow(bool lifted, float inches, float seconds) override;

private:
    float distance, speed;
};

// Passes the player's touches to gestures.
class GestureHost final : public Behaviour {
public:
    static GestureHost& Of(Engine& engine);

    // Returns true if gestures must ignore a touch. The argument is the object on which the finger went down, or null
    // if there is no canvas under the finger.
    std::function<bool(const SceneObject* touched)> isCaptured;

    // Adds a gesture that will receive touches. It is removed automatically when it is destroyed.
    void Add(Gesture& gesture);
    void Remove(Gesture& gesture) { std::erase(gestures, &gesture); }
    void RemoveAll() { gestures.clear(); }
    bool Contains(const Gesture& gesture) const;

    void OnFrame() override;

private:
    void Begin(const Touch& touch);

    std::vector<Ref<Gesture>> gestures;
    std::vector<Ref<Gesture>> following;  // the gestures that the current finger might match
    int finger = 0;
    double began = 0.0;
};

}  // namespace Platform
