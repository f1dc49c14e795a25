#include "platform/loop/Event.h"

#include <algorithm>

namespace Platform {

struct EventList::Entry {
    explicit Entry(std::shared_ptr<Listener> listener) : listener(std::move(listener)) {}
    std::shared_ptr<Listener> listener;
};

EventList::~EventList() {
    for (Round* round = innermost; round; round = round->outer) round->list = nullptr;
}

bool EventList::Empty() const { return std::ranges::all_of(entries, &std::weak_ptr<Entry>::expired); }

Subscription EventList::AddListener(std::unique_ptr<Listener> listener) {
    // Ended subscriptions are removed when the event is raised. Also remove them here, because they would pile up in
    // events that are rarely raised.
    if (entries.size() >= tidyAt && !innermost) {
        Tidy();
        tidyAt = 2 * entries.size() + 8;
    }
    auto entry = std::make_shared<Entry>(std::move(listener));
    entries.push_back(entry);
    return Subscription(std::move(entry));
}

void EventList::Tidy() {
    std::erase_if(entries, [](const auto& entry) { return entry.expired(); });
}

EventList::Round::Round(EventList& list)
    : list(&list), outer(std::exchange(list.innermost, this)), before(list.entries.size()) {}

EventList::Round::~Round() {
    if (!list) return;
    list->innermost = outer;
    // Rounds are nested if a callback raises the event again. Only the outermost round may remove entries, because the
    // other rounds still iterate over the list by index.
    if (!outer) list->Tidy();
}

std::shared_ptr<EventList::Listener> EventList::Round::Next() {
    while (list && next < before) {
        if (const auto entry = list->entries[next++].lock()) return entry->listener;
    }
    return nullptr;
}

}  // namespace Platform
