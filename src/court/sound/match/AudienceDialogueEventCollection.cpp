#include "court/sound/match/AudienceDialogueEventCollection.h"

#include <algorithm>

namespace Audio {

void AudienceDialogueEventCollection::OnLoaded() {
    for (const AudioDialogueEvent& event : events) {
        eventIds.push_back(event.Id());
        for (const uint32_t group : event.GetArguments()) argumentGroupToEventsMap[group].insert(event.Id());
    }
}

std::set<uint32_t> AudienceDialogueEventCollection::GetEventIdsAffectedBy(uint32_t argumentGroup) const {
    const auto found = argumentGroupToEventsMap.find(argumentGroup);
    return found == argumentGroupToEventsMap.end() ? std::set<uint32_t>() : found->second;
}

std::vector<uint32_t> AudienceDialogueEventCollection::GetArgumentGroupPathFor(uint32_t eventId) const {
    const auto found = std::ranges::find(events, eventId, &AudioDialogueEvent::Id);
    return found == events.end() ? std::vector<uint32_t>() : found->GetArguments();
}

}  // namespace Audio
