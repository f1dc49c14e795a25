#pragma once

#include <array>
#include <bit>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <vector>

namespace Ecs {

// Which systems of a list have something to do. It is told when that changes, so that a step need not ask each of them.
class Agenda {
public:
    // The next system of the list. It has something to do while at least so many of its signals are up.
    void Add(int neededSignals);
    void SignalRose(size_t system) {
        if (--missingSignals[system] == 0) Switch(system);
    }
    void SignalFell(size_t system) {
        if (missingSignals[system]++ == 0) Switch(system);
    }

    // The first one from there on that has something to do, or a number beyond the list.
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
    std::vector<int8_t> missingSignals;  // negative when more are up than needed
};

struct Signal;

// The flags by which a world knows at a glance what there is to do. The first is always up, and stands for all that are
// not watched.
class SignalBoard {
public:
    static constexpr uint16_t Always = 0;

    // A lowered one. When there are no more, the one that is always up.
    Signal MakeSignal();
    bool IsUp(uint16_t signal) const { return up[signal / 64] >> (signal % 64) & 1; }
    void Switch(uint16_t signal);

    // Tells the agenda from now on when the signal rises and falls for that system, and at once when it is up.
    void Tell(const std::shared_ptr<Agenda>& agenda, size_t system, uint16_t signal);

private:
    // A system that waits for a signal, and where the next one for the same signal stands.
    struct Listener {
        uint16_t agenda, system, next;
    };
    static constexpr uint16_t Nobody = 0xFFFF;

    std::array<uint64_t, 16> up{1};
    uint16_t usedSignals = 1;
    std::vector<uint16_t> firstListeners;  // by signal
    std::vector<Listener> listeners;
    std::vector<std::shared_ptr<Agenda>> agendas;  // which may outlive their lists
};

// One of the flags of a board.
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
