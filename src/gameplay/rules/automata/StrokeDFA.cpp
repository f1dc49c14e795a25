/*
 * Follows the ball between strokes with a table of numbered states and raises the events for lets,
 * faults, points and bounces. Each reported stroke, net contact or bounce goes through Insert,
 * which throws if the current state has no transition for it. The bounce functions then raise the
 * events that belong to the state reached, and StepOn finally takes an epsilon transition if there
 * is one. A fault or point leaves the machine in a state without transitions, so it accepts no
 * more input until ResetDFA or SetCurrentState moves it.
 */
#include "gameplay/rules/automata/StrokeDFA.h"

namespace Gameplay {

namespace {

// These numbers are also positions in the constructor's Names array and in the vector of states,
// so all three must keep the same order.
enum : int32_t {
    BeforeTheFirstStroke,
    Struck,
    Flying,
    LandedOut,
    FlyingFromTheNet,
    LandedOutFromTheNet,
    LandedInFromTheNet,
    FlyingAfterOneBounce,
    BouncedTwice,
};

}  // namespace

const char* ToString(StrokeDFA::StateName name) {
    static constexpr const char* Names[] = {"Initial", "Empty", "Flight", "Let", "Fault", "Point"};
    return Names[static_cast<int>(name)];
}

const char* ToString(StrokeDFA::InputName name) {
    static constexpr const char* Names[] = {"Stroke", "Epsilon", "NetHit", "LandInBounds", "LandOutOfBounds"};
    return Names[static_cast<int>(name)];
}

StrokeDFA::StrokeDFA() {
    using enum InputName;
    static constexpr StateName Names[] = {StateName::Initial, StateName::Empty,  StateName::Flight,
                                          StateName::Fault,   StateName::Flight, StateName::Fault,
                                          StateName::Let,     StateName::Flight, StateName::Point};
    static constexpr struct {
        int32_t from;
        InputName input;
        int32_t to;
    } Transitions[] = {
        {BeforeTheFirstStroke, Stroke, Struck},
        {Struck, Epsilon, Flying},
        {Flying, Stroke, Struck},
        {Flying, LandOutOfBounds, LandedOut},
        {Flying, NetHit, FlyingFromTheNet},
        {Flying, LandInBounds, FlyingAfterOneBounce},
        {FlyingFromTheNet, LandOutOfBounds, LandedOutFromTheNet},
        {FlyingFromTheNet, LandInBounds, LandedInFromTheNet},
        {LandedInFromTheNet, Epsilon, FlyingAfterOneBounce},
        {FlyingAfterOneBounce, Stroke, Struck},
        {FlyingAfterOneBounce, LandInBounds, BouncedTwice},
        {FlyingAfterOneBounce, LandOutOfBounds, BouncedTwice},
    };
    // Create all states before linking them, because transitions store pointers into the vector
    // and a later reallocation would leave them dangling.
    for (const StateName name : Names) states.emplace_back(name, static_cast<int32_t>(states.size()));
    for (const auto& [from, input, to] : Transitions) states[from].AddTransition(input, states[to]);
    current = &states.front();
}

void StrokeDFA::OnStroke(int16_t strokerId) {
    Insert(InputName::Stroke);
    // Stored only after Insert has accepted the stroke, so a rejected one keeps the previous
    // striker.
    lastStrokerId = strokerId;
    StepOn();
}

void StrokeDFA::OnNetHit() {
    Insert(InputName::NetHit);
    StepOn();
}

void StrokeDFA::OnBallLandedInBounds() {
    Insert(InputName::LandInBounds);
    // Check the state before StepOn, which would hide a let. For example, a ball that lands in
    // bounds off the net goes from state 4 to 6, raises Let and StrokeFirstBounce but not
    // CleanBallLand, and only then steps on to 7.
    if (CurrentState() == FlyingAfterOneBounce) CleanBallLand();
    if (CurrentState() == LandedInFromTheNet) Let();
    if (current->StateName == StateName::Point) Point(lastStrokerId);
    if (CurrentState() == FlyingAfterOneBounce || CurrentState() == LandedInFromTheNet) StrokeFirstBounce();
    StepOn();
}

void StrokeDFA::OnBallLandedOutOfBounds() {
    Insert(InputName::LandOutOfBounds);
    // Out of bounds is a fault only on the first bounce. After a bounce in bounds, the machine
    // goes from state 7 to 8, and the last striker wins the point.
    if (current->StateName == StateName::Point) Point(lastStrokerId);
    if (current->StateName == StateName::Fault) Fault(lastStrokerId);
    if (CurrentState() == LandedOut || CurrentState() == LandedOutFromTheNet) StrokeFirstBounce();
    StepOn();
}

void StrokeDFA::ResetDFA() {
    lastStrokerId = -1;
    current = &states.front();
}

std::unique_ptr<IStrokeDFA> StrokeDFA::Copy() const {
    auto copy = std::make_unique<StrokeDFA>();
    // Passes the state by number, because a pointer would refer to this machine's own states.
    copy->SetCurrentState(CurrentState());
    return copy;
}

}  // namespace Gameplay
