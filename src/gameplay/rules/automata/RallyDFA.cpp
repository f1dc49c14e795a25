/*
 * Follows a point from the first serve to its end as a machine of states. A second machine for the
 * strokes reports clean landings, faults, lets and points; each report is put in as an input,
 * announced to listeners if there is something to tell, and followed by StepOn. Reviews and
 * intermissions appear once for each way to get there, which is how the machine knows whether a
 * second serve or a new rally comes next.
 */
#include "gameplay/rules/automata/RallyDFA.h"

namespace Gameplay {

// The names stand in the order of the enum and are picked by its value, without a test of the
// range. A new state needs its name at the same place.
const char* ToString(RallyDFA::StateName name) {
    static constexpr const char* Names[] = {"Initial",       "FirstServe", "FirstServeFault", "SecondServe",
                                            "WaitStrokeDFA", "Point",      "OfficialReview",  "Intermission"};
    return Names[static_cast<int>(name)];
}

const char* ToString(RallyDFA::InputName name) {
    static constexpr const char* Names[] = {"Epsilon",           "Let",         "Fault",
                                            "CleanLand",         "Point",       "ReviewNecessary",
                                            "ReviewUnnecessary", "ReviewEnded", "IntermissionEnded"};
    return Names[static_cast<int>(name)];
}

RallyDFA::RallyDFA(int16_t serverId, std::unique_ptr<IStrokeDFA> strokes)
    : lastServerId(serverId), strokeDFA(std::move(strokes)) {
    using enum InputName;
    // The place in this list is the number of the state, and the transitions count on it. A state
    // put in the middle shifts all that follow, and with them the range in HasServeFault.
    static constexpr StateName Names[] = {
        StateName::Initial,      StateName::FirstServe,    StateName::FirstServeFault, StateName::OfficialReview,
        StateName::Intermission, StateName::SecondServe,   StateName::Point,           StateName::OfficialReview,
        StateName::Intermission, StateName::WaitStrokeDFA, StateName::Point,           StateName::OfficialReview,
        StateName::Intermission};
    static constexpr struct {
        int32_t from;
        InputName input;
        int32_t to;
    } Transitions[] = {
        {INITIAL_STATE_NUMBER, Epsilon, FIRST_SERVE_STATE_NUMBER},
        {FIRST_SERVE_STATE_NUMBER, InputName::Let, FIRST_SERVE_STATE_NUMBER},
        {FIRST_SERVE_STATE_NUMBER, InputName::Fault, FIRST_SERVE_FAULT_STATE_NUMBER},
        {FIRST_SERVE_STATE_NUMBER, CleanLand, WAIT_STROKEDFA_STATE_NUMBER},
        {FIRST_SERVE_FAULT_STATE_NUMBER, ReviewNecessary, FIRST_SERVE_OFFICIAL_REVIEW_STATE_NUMBER},
        {FIRST_SERVE_FAULT_STATE_NUMBER, ReviewUnnecessary, FISRT_SERVE_INTERMISSION_STATE_NUMBER},
        {FIRST_SERVE_OFFICIAL_REVIEW_STATE_NUMBER, ReviewEnded, FISRT_SERVE_INTERMISSION_STATE_NUMBER},
        {FISRT_SERVE_INTERMISSION_STATE_NUMBER, IntermissionEnded, SECOND_SERVE_STATE_NUMBER},
        {SECOND_SERVE_STATE_NUMBER, InputName::Let, SECOND_SERVE_STATE_NUMBER},
        {SECOND_SERVE_STATE_NUMBER, InputName::Fault, DOUBLE_FAULT_POINT_STATE_NUMBER},
        {SECOND_SERVE_STATE_NUMBER, CleanLand, WAIT_STROKEDFA_STATE_NUMBER},
        {DOUBLE_FAULT_POINT_STATE_NUMBER, ReviewNecessary, DOUBLE_FAULT_OFFICIAL_REVIEW_STATE_NUMBER},
        {DOUBLE_FAULT_POINT_STATE_NUMBER, ReviewUnnecessary, DOUBLE_FAULT_INTERMISSION_STATE_NUMBER},
        {DOUBLE_FAULT_OFFICIAL_REVIEW_STATE_NUMBER, ReviewEnded, DOUBLE_FAULT_INTERMISSION_STATE_NUMBER},
        {DOUBLE_FAULT_INTERMISSION_STATE_NUMBER, IntermissionEnded, DOUBLE_FAULT_INTERMISSION_STATE_NUMBER},
        {WAIT_STROKEDFA_STATE_NUMBER, InputName::Point, RALLY_POINT_STATE_NUMBER},
        {WAIT_STROKEDFA_STATE_NUMBER, InputName::Fault, RALLY_POINT_STATE_NUMBER},
        {WAIT_STROKEDFA_STATE_NUMBER, CleanLand, WAIT_STROKEDFA_STATE_NUMBER},
        {RALLY_POINT_STATE_NUMBER, ReviewNecessary, RALLY_OFFICIAL_REVIEW_STATE_NUMBER},
        {RALLY_POINT_STATE_NUMBER, ReviewUnnecessary, RALLY_INTERMISSION_STATE_NUMBER},
        {RALLY_OFFICIAL_REVIEW_STATE_NUMBER, ReviewEnded, RALLY_INTERMISSION_STATE_NUMBER},
        {RALLY_INTERMISSION_STATE_NUMBER, IntermissionEnded, RALLY_INTERMISSION_STATE_NUMBER},
    };
    // All states are made before the first transition, because a transition needs both its ends
    // and often leads to a later state, as from the initial one to the first serve.
    for (const StateName name : Names) states.emplace_back(name, static_cast<int32_t>(states.size()));
    for (const auto& [from, input, to] : Transitions) states[from].AddTransition(input, states[to]);
    // Points into the list, which therefore has to stay as it is from here on.
    current = &states.front();
    StepOn();

    // The handlers hold on to this object, so it must not change its address while they are
    // subscribed.
    cleanBallLand = strokeDFA->CleanBallLand.Add([this] { OnCleanBallLand(); });
    fault = strokeDFA->Fault.Add([this](int16_t playerId) { OnFault(playerId); });
    let = strokeDFA->Let.Add([this] { OnLet(); });
    point = strokeDFA->Point.Add([this](int16_t playerId) { OnPoint(playerId); });
}

bool RallyDFA::IsServeState() const {
    const StateName name = current->StateName;
    return name == StateName::Initial || name == StateName::FirstServe || name == StateName::SecondServe;
}

bool RallyDFA::IsRallyRunning() const { return IsServeState() || current->StateName == StateName::WaitStrokeDFA; }

// Relies on the order of the numbers: everything from the first fault to the intermission after a
// double fault counts, the second serve included. Once that serve lands cleanly, the rally's
// states lie beyond the range and the answer is no again.
bool RallyDFA::HasServeFault() const {
    return CurrentState() >= FIRST_SERVE_FAULT_STATE_NUMBER && CurrentState() <= DOUBLE_FAULT_INTERMISSION_STATE_NUMBER;
}

// Works from any state, as it sets the machine back instead of putting in an input. This is also
// the way out after a point: the intermissions of a double fault and of a rally lead only to
// themselves.
void RallyDFA::OnStartPoint(int16_t serverId) {
    strokeDFA->ResetDFA();
    lastServerId = serverId;
    current = &states.front();
    StepOn();
    FirstServe();
}

void RallyDFA::OnIntermissionEnded() {
    Insert(InputName::IntermissionEnded);
    // Tested after the input, so it is the new state that decides. Only the intermission after a
    // first fault leads to the second serve, and the strokes are reset before listeners hear of
    // it.
    if (CurrentState() == SECOND_SERVE_STATE_NUMBER) {
        strokeDFA->ResetDFA();
        SecondServe();
    } else {
        RallyStart();
    }
    StepOn();
}

// A first fault costs nothing but the serve. A fault on the second serve, or later in the rally,
// loses the point for the player. The input goes in first, so listeners who ask for the state
// already see the fault, and StepOn runs after they were told.
void RallyDFA::OnFault(int16_t playerId) {
    Insert(InputName::Fault);
    if (CurrentState() == FIRST_SERVE_FAULT_STATE_NUMBER) {
        Fault();
    } else {
        LosePoint(playerId);
    }
    StepOn();
}

// A let leads back to the same serve, so a second serve stays a second one.
void RallyDFA::OnLet() {
    Insert(InputName::Let);
    Let();
    StepOn();
}

void RallyDFA::OnPoint(int16_t playerId) {
    Insert(InputName::Point);
    Point(playerId);
    StepOn();
}

// Turns a serve into a rally, and within the rally changes nothing. No event is raised for it
// here.
void RallyDFA::OnCleanBallLand() {
    Insert(InputName::CleanLand);
    StepOn();
}

std::unique_ptr<IRallyDFA> RallyDFA::Copy() const {
    // The strokes are copied too, and the constructor subscribes the new machine to its own copy.
    // Listeners of this machine are not handed on.
    auto copy = std::make_unique<RallyDFA>(lastServerId, strokeDFA->Copy());
    // Has to follow the construction, which always leaves the new machine at the beginning of a
    // point.
    copy->SetCurrentState(CurrentState());
    return copy;
}

}  // namespace Gameplay
