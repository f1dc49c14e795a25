/*
 * Wakes systems through signals: a board flips a signal's bit, then walks that signal's listeners
 * and adjusts each system's count of missing signals in its agenda. A system must be added to its
 * agenda before Tell is called for it, because Tell may change its count at once.
 */
#include "ecs/framework/Signals.h"

#include <algorithm>

namespace Ecs {

SignalBoard Signal::unwatched;

void Agenda::Add(int neededSignals) {
    const size_t system = missingSignals.size();
    if (system % 64 == 0) due.push_back(0);
    missingSignals.push_back(static_cast<int8_t>(neededSignals));
    // With no signals needed, no later change would bring the count to zero, so mark the system as
    // due now.
    if (neededSignals == 0) Switch(system);
}

void SignalBoard::Switch(uint16_t signal) {
    up[signal / 64] ^= uint64_t{1} << signal % 64;
    if (signal >= firstListeners.size()) return;
    const bool rises = IsUp(signal);
    for (uint16_t at = firstListeners[signal]; at != Nobody; at = listeners[at].next) {
        const Listener& listener = listeners[at];
        Agenda& agenda = *agendas[listener.agenda];
        if (rises) {
            agenda.SignalRose(listener.system);
        } else {
            agenda.SignalFell(listener.system);
        }
    }
}

void SignalBoard::Tell(const std::shared_ptr<Agenda>& agenda, size_t system, uint16_t signal) {
    if (IsUp(signal)) agenda->SignalRose(system);
    // Signal::Lower never switches this signal, so it needs no listener.
    if (signal == Always) return;
    if (agendas.empty() || agendas.back() != agenda) agendas.push_back(agenda);
    if (signal >= firstListeners.size()) firstListeners.resize(usedSignals, Nobody);
    listeners.push_back(
        {static_cast<uint16_t>(agendas.size() - 1), static_cast<uint16_t>(system), firstListeners[signal]});
    // The new listener becomes the head of the signal's chain and links to the previous head.
    firstListeners[signal] = static_cast<uint16_t>(listeners.size() - 1);
}

}  // namespace Ecs
