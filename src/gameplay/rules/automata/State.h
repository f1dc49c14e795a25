#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

namespace Gameplay {

// A state of a finite-state machine. Several states may share a name, but each has its own number. States refer to each
// other by pointer, so they must not move in memory once they have transitions. TStateName and TInputName are enums,
// and each of them needs a ToString function.
template <class TStateName, class TInputName>
class State {
public:
    State(TStateName name, int32_t n) : StateName(name), n(n) {}

    TStateName StateName;
    int32_t StateNumber() const { return n; }

    void AddTransition(TInputName input, const State& next) {
        if (Find(input)) throw std::invalid_argument("The state already has a transition for this input");
        transitions.emplace_back(input, &next);
    }
    // Returns the state that follows this one after the given input. Throws std::invalid_argument if there is no
    // transition for this input.
    const State& InsertInput(TInputName input) const {
        if (const State* next = Find(input)) return *next;
        throw std::invalid_argument(std::string(ToString(StateName)) + ", state number " + std::to_string(n) +
                                    ", cant receive an input of " + ToString(input));
    }
    // Returns the next state if this state has an epsilon transition, which needs no input. Otherwise, returns this
    // state.
    const State& CheckEpsilonTransition(TInputName epsilon) const {
        const State* next = Find(epsilon);
        return next ? *next : *this;
    }

private:
    const State* Find(TInputName input) const {
        for (const auto& [known, next] : transitions) {
            if (known == input) return next;
        }
        return nullptr;
    }

    int32_t n;
    std::vector<std::pair<TInputName, const State*>> transitions;
};

}  // namespace Gameplay
