#pragma once

#include <memory>

#include "gameplay/rules/automata/State.h"
#include "platform/loop/Event.h"

namespace Gameplay {

// A state machine that tracks the ball from one stroke to the next: its flight, net contact and bounces. Reports
// whether they result in a let, a fault or a point.
class IStrokeDFA {
public:
    IStrokeDFA() = default;
    IStrokeDFA(const IStrokeDFA&) = delete;
    virtual ~IStrokeDFA() = default;

    Platform::Event<int16_t> Fault, Point;  // the ID of the last striker
    Platform::Event<> Let, CleanBallLand, StrokeFirstBounce;

    virtual void OnStroke(int16_t strokerId) = 0;
    virtual void OnNetHit() = 0;
    virtual void OnBallLandedOutOfBounds() = 0;
    virtual void OnBallLandedInBounds() = 0;
    virtual void ResetDFA() = 0;
    virtual bool isFlying() const = 0;
    // Returns a copy in the same state. Listeners and the last striker's ID aren't copied.
    virtual std::unique_ptr<IStrokeDFA> Copy() const = 0;
    virtual int16_t LastStrokerId() const = 0;  // -1 before the first stroke
    virtual void SetLastStrokerId(int16_t id) = 0;
    virtual bool BallBounced() const = 0;
    virtual int32_t CurrentState() const = 0;
    virtual void SetCurrentState(int32_t number) = 0;
};

class StrokeDFA final : public IStrokeDFA {
public:
    enum class StateName { Initial, Empty, Flight, Let, Fault, Point };
    enum class InputName { Stroke, Epsilon, NetHit, LandInBounds, LandOutOfBounds };

    StrokeDFA();

    void OnStroke(int16_t strokerId) override;
    void OnNetHit() override;
    void OnBallLandedOutOfBounds() override;
    void OnBallLandedInBounds() override;
    void ResetDFA() override;
    bool isFlying() const override { return current->StateName == StateName::Flight; }
    std::unique_ptr<IStrokeDFA> Copy() const override;
    int16_t LastStrokerId() const override { return lastStrokerId; }
    void SetLastStrokerId(int16_t id) override { lastStrokerId = id; }
    bool BallBounced() const override { return CurrentState() >= 3; }
    int32_t CurrentState() const override { return current->StateNumber(); }
    void SetCurrentState(int32_t number) override { current = &states.at(number); }

private:
    using State = Gameplay::State<StateName, InputName>;
    void Insert(InputName input) { current = &current->InsertInput(input); }
    void StepOn() { current = &current->CheckEpsilonTransition(InputName::Epsilon); }

    int16_t lastStrokerId = -1;
    std::vector<State> states;
    const State* current;
};

const char* ToString(StrokeDFA::StateName name);
const char* ToString(StrokeDFA::InputName name);

}  // namespace Gameplay
