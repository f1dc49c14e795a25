#include "backend/players/Sessions.h"

#include <boost/asio/post.hpp>
#include <boost/json.hpp>
#include <utility>

namespace Backend {

void Sessions::Enter(const std::shared_ptr<Session>& session, int32_t trophies) {
    session->Welcome();
    const bool isNew = !visitors.contains(session->publicId);
    Visitor& visitor = visitors[session->publicId];
    ranking.erase({std::exchange(visitor.trophies, trophies), session->publicId});
    ranking.emplace(trophies, session->publicId);
    const auto former = std::exchange(visitor.session, session).lock();
    if (former && former != session) former->Kick();
    if (isNew) changed.insert(session->publicId);
}

bool Sessions::Leave(const Session& session) {
    const auto visitor = visitors.find(session.publicId);
    if (visitor == visitors.end()) return false;
    const auto current = visitor->second.session.lock();
    if (current && current.get() != &session) return false;
    changed.insert(session.publicId);
    StopWatching(session.publicId, visitor->second);
    ranking.erase({visitor->second.trophies, session.publicId});
    visitors.erase(visitor);
    return true;
}

std::shared_ptr<Session> Sessions::Find(const std::string& publicId) const {
    const auto visitor = visitors.find(publicId);
    return visitor == visitors.end() ? nullptr : visitor->second.session.lock();
}

std::vector<std::string> Sessions::FindNearest(const std::string& publicId, size_t most) const {
    const auto visitor = visitors.find(publicId);
    if (visitor == visitors.end()) return {};
    std::vector<std::string> others;
    auto below = ranking.find({visitor->second.trophies, publicId}), above = std::next(below);
    while (others.size() < most && (below != ranking.begin() || above != ranking.end())) {
        if (below != ranking.begin()) others.push_back((--below)->second);
        if (above != ranking.end()) others.push_back((above++)->second);
    }
    return others;
}

void Sessions::Push(const std::string& publicId, std::string route, boost::json::object body) {
    boost::asio::post(io, [this, publicId, route = std::move(route), body = std::move(body)] {
        if (const auto session = Find(publicId)) session->Push(route, body);
    });
}

Sessions::Status Sessions::StatusOf(const std::string& publicId) const {
    const auto visitor = visitors.find(publicId);
    return visitor == visitors.end() ? Status::Offline : visitor->second.status;
}

void Sessions::SetStatus(const std::string& publicId, Status status) {
    const auto visitor = visitors.find(publicId);
    if (visitor == visitors.end() || visitor->second.status == status) return;
    visitor->second.status = status;
    changed.insert(publicId);
}

void Sessions::StopWatching(const std::string& onlooker, Visitor& visitor) {
    for (const std::string& player : std::exchange(visitor.watched, {})) {
        const auto entry = onlookers.find(player);
        entry->second.erase(onlooker);
        if (entry->second.empty()) onlookers.erase(entry);
    }
}

void Sessions::Watch(const std::string& onlooker, const std::vector<Person>& players) {
    const auto visitor = visitors.find(onlooker);
    if (visitor == visitors.end()) return;
    StopWatching(onlooker, visitor->second);
    for (const Person& player : players) {
        if (player.publicId == onlooker) continue;  // players know their own status
        visitor->second.watched.push_back(player.publicId);
        onlookers[player.publicId].insert(onlooker);
    }
}

void Sessions::TellChanges() {
    for (const std::string& publicId : std::exchange(changed, {})) {
        const auto seen = onlookers.find(publicId);
        if (seen == onlookers.end()) continue;
        const boost::json::object news = {{"publicId", publicId},
                                          {"status", Metagame::PlayerOnlineStatusUtils::Convert(StatusOf(publicId))}};
        for (const std::string& onlooker : seen->second)
            Push(onlooker, "metagame.friendsHandler.statusNotification", {{"payload", news}});
    }
}

}  // namespace Backend
