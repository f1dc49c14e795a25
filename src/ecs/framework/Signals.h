#pragma once

#include <array>
#include <bit>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <vector>

namespace Ecs {

// Keeps track of which systems in a list have something to do, so that a step doesn't need to check every system.
class Agenda {
public:
    // Adds the next system of the list. The system has something to do while at least `neededSignals` of its signals
    // are raised.
    void Add(int neededSignals);
    void SignalRose(size_t system) {
        if (--missingSignals[system] == 0) Switch(system);
    }
    void SignalFell(size_t system) {
        if (missingSignals[system]++ == 0) Switch(system);
    }

    // Returns the position of the first system from `from` on that has something to do. If there is none, returns a
    // number beyond the end of the list.
    size_t FindDue(size_t from) const {
        size_t word = from / 64;
        if (word >= due.size()) return from;
        uint64_t bits = due[word] & ~uint64_t{0} << from % 64;
        while (bits == 0 && ++word < due.size()) bits = due[word];
        return word * 64 + static_cast<size_t>(std::countr_zero(bits));
    }

private:
    void Switch(size_t system) { due[system / 64] ^= uint64_t{1} << system % 64; }

    std::vector<uint64_t> due;
    std::vector<int8_t> missingSignals;  // negative if more signals are raised than needed
};

struct Signal;

// The signals of a match world. Each signal is a flag that is raised while a certain group or collector contains
// entities. Signal 0 is always raised. It is used by groups and collectors that have no signal of their own.
class SignalBoard {
public:
    static constexpr uint16_t Always = 0;

    // Returns a new signal, which isn't raised yet. If no new signal is left, returns the signal that is always raised.
    Signal MakeSignal();
    bool IsUp(uint16_t signal) const { return up[signal / 64] >> (signal % 64) & 1; }
    void Switch(uint16_t signal);

    // Connects a system with one of its signals. The agenda keeps track of which systems have something to do, so it is
    // notified whenever the signal changes, and immediately if the signal is already raised.
    void Tell(const std::shared_ptr<Agenda>& agenda, size_t system, uint16_t signal);

private:
    // A system that is notified about a signal. `next` is the index of the next listener for the same signal.
    struct Listener {
        uint16_t agenda, system, next;
    };
    static constexpr uint16_t Nobody = 0xFFFF;

    std::array<uint64_t, 16> up{1};
    uint16_t usedSignals = 1;
    std::vector<uint16_t> firstListeners;  // the index is the signal's number
    std::vector<Listener> listeners;
    std::vector<std::shared_ptr<Agenda>> agendas;  // shared, because a Feature can be destroyed before the board
};

// One of the signals of a SignalBoard.
struct Signal {
    void Raise() const {
        if (!IsUp()) board->Switch(number);
    }
    void Lower() const {
        if (IsWatched() && IsUp()) board->Switch(number);
    }
    bool IsUp() const { return board->IsUp(number); }
    bool IsWatched() const { return number != SignalBoard::Always; }

    static SignalBoard unwatched;

    SignalBoard* board = &unwatched;
    uint16_t number = SignalBoard::Always;
};

inline Signal SignalBoard::MakeSignal() { return {this, usedSignals == up.size() * 64 ? Always : usedSignals++}; }

}  // namespace Ecs
