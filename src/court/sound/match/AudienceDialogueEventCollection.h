#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "platform/data/Fields.h"

namespace Audio {

// A comment that spectators shout. Its words depend on the state of the match, such as the score or the length of the
// rally. `arguments` lists which of these states matter.
class AudioDialogueEvent {
public:
    AudioDialogueEvent() = default;
    AudioDialogueEvent(uint32_t id, std::string name, std::vector<uint32_t> arguments)
        : id(id), name(std::move(name)), arguments(std::move(arguments)) {}

    uint32_t Id() const { return id; }
    const std::vector<uint32_t>& GetArguments() const { return arguments; }
    std::string ToString() const { return "[DialogueEvent [Name] " + name + " [Id] " + std::to_string(id) + "]"; }

    FIELDS(id, name, arguments)

private:
    uint32_t id = 0;
    std::string name;
    std::vector<uint32_t> arguments;
};

class AudienceDialogueEventCollection {
public:
    void OnLoaded();

    const std::vector<uint32_t>& GetEventIds() const { return eventIds; }
    // Returns the ids of all comments that depend on this kind of state, or an empty set if there are none.
    std::set<uint32_t> GetEventIdsAffectedBy(uint32_t argumentGroup) const;
    std::vector<uint32_t> GetArgumentGroupPathFor(uint32_t eventId) const;

    FIELDS(events)

private:
    std::vector<AudioDialogueEvent> events;
    std::vector<uint32_t> eventIds;
    std::map<uint32_t, std::set<uint32_t>> argumentGroupToEventsMap;
};

}  // namespace Audio
