#pragma once

#include <memory>

#include "gameplay/rules/automata/StrokeDFA.h"

namespace Gameplay {

// A state machine that tracks a rally from the first serve to the pause after the point. Strokes and bounces must be
// reported to its StrokeDFA, and all other events to the On... functions below.
class IRallyDFA {
public:
    IRallyDFA() = default;
    IRallyDFA(const IRallyDFA&) = delete;
    virtual ~IRallyDFA() = default;

    Platform::Event<> Let, Fault, FirstServe, SecondServe, RallyStart;
    Platform::Event<int16_t> Point;      // the ID of the player who won the point
    Platform::Event<int16_t> LosePoint;  // the ID of the player who lost the point by a fault

    virtual int16_t ServerId() const = 0;
    virtual void SetServerId(int16_t id) = 0;
    virtual bool IsServeState() const = 0;
    virtual bool IsSecondServeState() const = 0;
    virtual bool IsRallyRunning() const = 0;
    virtual bool HasServeFault() const = 0;
    virtual int32_t CurrentState() const = 0;
    virtual void SetCurrentState(int32_t number) = 0;
    virtual bool HasServeAlreadyHappened() const = 0;
    virtual void OnDidntServe() = 0;
    virtual void OnStartPoint(int16_t serverId) = 0;
    virtual void OnIntermissionEnded() = 0;
    virtual void OnReviewEnded() = 0;
    virtual void OnOfficialReviewNecessary() = 0;
    virtual void OnOfficialReviewUnnecessary() = 0;
    virtual bool BallAlreadyBouncedAfterServe() const = 0;
    // Returns a copy in the same state. The copy has its own StrokeDFA and no listeners.
    virtual std::unique_ptr<IRallyDFA> Copy() const = 0;
};

class RallyDFA final : public IRallyDFA {
public:
    enum class StateName {
        Initial,
        FirstServe,
        FirstServeFault,
        SecondServe,
        WaitStrokeDFA,
        Point,
        OfficialReview,
        Intermission,
    };
    enum class InputName {
        Epsilon,
        Let,
        Fault,
        CleanLand,
        Point,
        ReviewNecessary,
        ReviewUnnecessary,
        ReviewEnded,
        IntermissionEnded,
    };
    enum : int32_t {
        INITIAL_STATE_NUMBER,
        FIRST_SERVE_STATE_NUMBER,
        FIRST_SERVE_FAULT_STATE_NUMBER,
        FIRST_SERVE_OFFICIAL_REVIEW_STATE_NUMBER,
        FISRT_SERVE_INTERMISSION_STATE_NUMBER,
        SECOND_SERVE_STATE_NUMBER,
        DOUBLE_FAULT_POINT_STATE_NUMBER,
        DOUBLE_FAULT_OFFICIAL_REVIEW_STATE_NUMBER,
        DOUBLE_FAULT_INTERMISSION_STATE_NUMBER,
        WAIT_STROKEDFA_STATE_NUMBER,
        RALLY_POINT_STATE_NUMBER,
        RALLY_OFFICIAL_REVIEW_STATE_NUMBER,
        RALLY_INTERMISSION_STATE_NUMBER,
    };

    RallyDFA(int16_t serverId, std::unique_ptr<IStrokeDFA> strokeDFA);

    // Returns the state machine to which strokes and bounces must be reported.
    IStrokeDFA& GetStrokeDFA() const { return *strokeDFA; }

    int16_t ServerId() const override { return lastServerId; }
    void SetServerId(int16_t id) override { lastServerId = id; }
    bool IsServeState() const override;
    bool IsSecondServeState() const override { return current->StateName == StateName::SecondServe; }
    bool IsRallyRunning() const override;
    bool HasServeFault() const override;
    int32_t CurrentState() const override { return current->StateNumber(); }
    void SetCurrentState(int32_t number) override { current = &states.at(number); }
    bool HasServeAlreadyHappened() const override { return CurrentState() >= WAIT_STROKEDFA_STATE_NUMBER; }
    void OnDidntServe() override { OnFault(lastServerId); }
    void OnStartPoint(int16_t serverId) override;
    void OnIntermissionEnded() override;
    void OnReviewEnded() override { Insert(InputName::ReviewEnded); }
    void OnOfficialReviewNecessary() override { Insert(InputName::ReviewNecessary); }
    void OnOfficialReviewUnnecessary() override { Insert(InputName::ReviewUnnecessary); }
    bool BallAlreadyBouncedAfterServe() const override { return HasServeAlreadyHappened(); }
    std::unique_ptr<IRallyDFA> Copy() const override;

private:
    using State = Gameplay::State<StateName, InputName>;
    void Insert(InputName input) { current = &current->InsertInput(input); }
    void StepOn() { current = &current->CheckEpsilonTransition(InputName::Epsilon); }
    void OnFault(int16_t playerId);
    void OnLet();
    void OnPoint(int16_t playerId);
    void OnCleanBallLand();

    int16_t lastServerId;
    std::vector<State> states;
    const State* current;
    std::unique_ptr<IStrokeDFA> strokeDFA;
    Platform::Subscription cleanBallLand, fault, let, point;
};

const char* ToString(RallyDFA::StateName name);
const char* ToString(RallyDFA::InputName name);

}  // namespace Gameplay
