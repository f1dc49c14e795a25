#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <vector>

namespace Audio {

// Something that spectators say, and the groups of arguments on which it depends what exactly.
class AudioDialogueEvent {
public:
    AudioDialogueEvent() = default;
    AudioDialogueEvent(uint32_t id, std::string name, std::vector<uint32_t> arguments)
        : id(id), name(std::move(name)), arguments(std::move(arguments)) {}

    uint32_t Id() const { return id; }
    const std::vector<uint32_t>& GetArguments() const { return arguments; }
    std::string ToString() const { return "[DialogueEvent [Name] " + name + " [Id] " + std::to_string(id) + "]"; }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("id", self.id);
        visit("name", self.name);
        visit("arguments", self.arguments);
    }

private:
    uint32_t id = 0;
    std::string name;
    std::vector<uint32_t> arguments;
};

class AudienceDialogueEventCollection {
public:
    void OnLoaded();

    const std::vector<uint32_t>& GetEventIds() const { return eventIds; }
    // None for a group that no event depends on.
    std::set<uint32_t> GetEventIdsAffectedBy(uint32_t argumentGroup) const;
    std::vector<uint32_t> GetArgumentGroupPathFor(uint32_t eventId) const;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("events", self.events);
    }

private:
    std::vector<AudioDialogueEvent> events;
    std::vector<uint32_t> eventIds;
    std::map<uint32_t, std::set<uint32_t>> argumentGroupToEventsMap;
};

}  // namespace Audio
