#include "backend/matches/Rooms.h"

#include "core/util/SimpleJson.h"
#include "platform/data/ParseNumber.h"

namespace Backend {

using std::chrono::seconds;

namespace {

constexpr seconds Silence{10};  // a server silent for longer gets no matches, and its running ones are cancelled
constexpr seconds Reservation{10};
constexpr seconds Absence{60};  // a server that is silent for longer is forgotten
constexpr seconds Caution{60};  // after a failure, other servers are preferred for this long

}  // namespace

void Rooms::Update(const std::string& serverId, const std::string& host, const boost::json::object& report, Time now) {
    const auto status = Utils::Get<int32_t>(report, "status");
    const auto port = Utils::Get<uint16_t>(report, "port");
    const auto& metadata = Utils::Get<boost::json::object>(report, "metadata");
    const auto mostMatches = Utils::Get<int32_t>(metadata, "max_matches");
    constexpr int32_t Terminated = 3;  // a terminated server runs no matches any more
    std::set<int32_t> occupied;
    for (const auto& [key, value] : metadata) {
        const auto slot = Platform::ParseNumber<int32_t>(key);
        if (slot && value == "occupied" && status != Terminated) occupied.insert(*slot);
    }
    Room& room = rooms[serverId];
    room.host = host;
    room.port = port;
    room.isReady = status == 0;
    room.mostMatches = mostMatches;
    room.lastReport = now;
    room.occupied = std::move(occupied);
    std::erase_if(room.reserved, [&](const auto& reservation) {
        return room.occupied.contains(reservation.first) || now - reservation.second > Reservation;
    });
}

std::optional<Rooms::Place> Rooms::Reserve(Time now) {
    std::erase_if(rooms, [&](const auto& entry) { return now - entry.second.lastReport > Absence; });
    const auto rank = [&](const Room& room) {
        const bool isDistrusted = room.lastFailure && now - *room.lastFailure < Caution;
        return std::pair(isDistrusted, room.Matches());
    };
    std::pair<const std::string, Room>* emptiest = nullptr;
    for (auto& entry : rooms) {
        const Room& room = entry.second;
        if (now - room.lastReport > Silence || !room.TakesMatches()) continue;
        if (!emptiest || rank(room) < rank(emptiest->second)) emptiest = &entry;
    }
    if (!emptiest) return std::nullopt;
    auto& [serverId, room] = *emptiest;
    int32_t index = 0;
    while (room.occupied.contains(index) || room.reserved.contains(index)) ++index;
    room.reserved[index] = now;
    return Place{serverId, room.host, room.port, index};
}

void Rooms::Release(const Place& place) {
    const auto room = rooms.find(place.serverId);
    if (room != rooms.end()) room->second.reserved.erase(place.index);
}

void Rooms::Distrust(const Place& place, Time now) {
    const auto room = rooms.find(place.serverId);
    if (room != rooms.end()) room->second.lastFailure = now;
}

bool Rooms::HasMatch(const std::string& serverId, int32_t index, seconds age, Time now) const {
    if (age < Reservation) return true;
    const auto room = rooms.find(serverId);
    if (room == rooms.end()) return now - beginning < Absence;
    return now - room->second.lastReport < Silence && room->second.occupied.contains(index);
}

}  // namespace Backend
