#pragma once

#include <functional>
#include <vector>

#include "platform/loop/Event.h"
#include "platform/scene/SceneObject.h"
#include "stage/window/Input.h"

namespace Platform {

// Follows the first finger on the screen, whatever it touches, and tells when its way is what it waits for. Distances
// are inches on the player's screen.
class Gesture : public Tracked {
public:
    enum class State { Waiting, Began, Moving, Ended };

    // It has begun, moved or ended.
    Event<const Gesture&> onChanged;

    State GetState() const { return state; }
    Vector2 Position() const { return position; }     // in pixels, as is what follows
    Vector2 Delta() const { return delta; }           // since it told something last
    Vector2 Way() const { return position - start; }  // since the finger went down

protected:
    // The finger has moved, or was lifted; seconds since it went down.
    virtual void Follow(bool lifted, float inches, float seconds) = 0;
    void Tell(State newState);

private:
    friend class GestureHost;

    State state = State::Waiting;
    Vector2 start, position, told, delta;
};

// Tells every movement, from a distance on, until the finger is lifted.
class PanGesture final : public Gesture {
public:
    explicit PanGesture(float threshold = 0.01f) : threshold(threshold) {}

protected:
    void Follow(bool lifted, float inches, float seconds) override;

private:
    float threshold;
};

// Tells once, with State::Ended, that the finger went far enough and quickly enough.
class SwipeGesture final : public Gesture {
public:
    // In inches, and inches a second.
    explicit SwipeGesture(float distance = 0.5f, float speed = 1.5f) : distance(distance), speed(speed) {}

protected:
    void Follow(bool lifted, float inches, float seconds) override;

private:
    float distance, speed;
};

// Leads the fingers of a stage to the gestures that wait for them.
class GestureHost final : public Behaviour {
public:
    static GestureHost& Of(Engine& engine);

    // Whether a finger that went down on this object, none for the scene, is not for gestures.
    std::function<bool(const SceneObject* touched)> isCaptured;

    // Gestures that end are forgotten.
    void Add(Gesture& gesture);
    void Remove(Gesture& gesture) { std::erase(gestures, &gesture); }
    void RemoveAll() { gestures.clear(); }
    bool Contains(const Gesture& gesture) const;

    void OnFrame() override;

private:
    void Begin(const Touch& touch);

    std::vector<Ref<Gesture>> gestures;
    std::vector<Ref<Gesture>> following;  // of the finger that is down
    int finger = 0;
    double began = 0.0;
};

}  // namespace Platform
