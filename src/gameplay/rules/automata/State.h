#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

namespace Gameplay {

// A state of a finite automaton. Several may share a name; the number is their own. The automaton keeps its
// states where they are, for they refer to each other. Both enumerations have a ToString.
template <class TStateName, class TInputName>
class State {
public:
    State(TStateName name, int32_t n) : StateName(name), n(n) {}

    TStateName StateName;
    int32_t StateNumber() const { return n; }

    void AddTransition(TInputName input, const State& next) {
        if (Find(input)) throw std::invalid_argument("The state leads somewhere else on this input already");
        transitions.emplace_back(input, &next);
    }
    // The next state; an error when this one cannot take the input.
    const State& InsertInput(TInputName input) const {
        if (const State* next = Find(input)) return *next;
        throw std::invalid_argument(std::string(ToString(StateName)) + ", state number " + std::to_string(n) +
                                    ", cant receive an input of " + ToString(input));
    }
    // One step without an input, if there is one.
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
