#pragma once

#include <algorithm>
#include <vector>

#include "court/sound/events/AudioEvent.h"
#include "court/sound/match/SoundStateNames.h"
#include "ecs/components/SoundStates.h"
#include "platform/data/Fields.h"

namespace Audio {

// The sounds for each state that a match can be in.
struct SoundStateObjectsCollection {
    template <class State>
    struct Group {
        struct Binding {
            State key{};
            AudioEvent value;

            template <class Self, class Visitor>
            static void Describe(Self& self, Visitor&& visit) {
                visit("key", self.key);
                visit("value", self.value.SoundGroup);
            }
        };
        std::string Name;
        std::vector<Binding> states;

        // Returns the first sound for this state, or an empty event if there is none.
        AudioEvent Find(State state) const {
            const auto found = std::ranges::find(states, state, &Binding::key);
            return found == states.end() ? AudioEvent() : found->value;
        }

        template <class Self, class Visitor>
        static void Describe(Self& self, Visitor&& visit) {
            visit("name", self.Name);
            visit("states", self.states);
        }
    };
    using GameStateGroup = Group<GameState>;
    using NetStateGroup = Group<NetState>;
    using ScoreboardStateGroup = Group<ScoreboardState>;
    using ServiceStateGroup = Group<ServiceState>;
    using TrajectoryStateGroup = Group<TrajectoryState>;
    using WinStateGroup = Group<WinState>;
    using StrokerStateGroup = Group<StrokerState>;
    using RallyStateGroup = Group<RallyState>;
    using ArenaStateGroup = Group<ArenaState>;
    using DeuceStateGroup = Group<DeuceState>;
    using GenderStateGroup = Group<GenderState>;

    GameStateGroup gameStateGroup;
    NetStateGroup netStateGroup;
    ScoreboardStateGroup scoreboardStateGroup;
    ServiceStateGroup serviceStateGroup;
    TrajectoryStateGroup trajectoryStateGroup;
    WinStateGroup winStateGroup;
    StrokerStateGroup strokerStateGroup;
    RallyStateGroup rallyStateGroup;
    ArenaStateGroup arenaStateGroup;
    DeuceStateGroup deuceStateGroup;
    GenderStateGroup genderStateGroup;

    template <class State>
    AudioEvent GetSoundEventFromType(State state) const {
        AudioEvent event;
        Describe(*this, [&](const char*, const auto& group) {
            if constexpr (requires { group.Find(state); }) event = group.Find(state);
        });
        return event;
    }

    FIELDS(gameStateGroup, netStateGroup, scoreboardStateGroup, serviceStateGroup, trajectoryStateGroup, winStateGroup,
           strokerStateGroup, rallyStateGroup, arenaStateGroup, deuceStateGroup, genderStateGroup)
};

}  // namespace Audio
