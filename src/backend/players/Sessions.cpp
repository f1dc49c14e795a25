#include "backend/players/Sessions.h"

#include <boost/asio/post.hpp>
#include <boost/json.hpp>
#include <utility>

namespace Backend {

void Sessions::Enter(const std::shared_ptr<Session>& session) {
    session->Welcome();
    const bool isNew = !visitors.contains(session->publicId);
    std::weak_ptr<Session>& current = visitors[session->publicId].session;
    const auto former = std::exchange(current, session).lock();
    if (former && former != session) former->Kick();
    if (isNew) onStatusChanged(session->publicId, Status::Online);
}

bool Sessions::Leave(const Session& session) {
    const auto visitor = visitors.find(session.publicId);
    if (visitor == visitors.end()) return false;
    const auto current = visitor->second.session.lock();
    if (current && current.get() != &session) return false;
    visitors.erase(visitor);
    onStatusChanged(session.publicId, Status::Offline);
    return true;
}

std::shared_ptr<Session> Sessions::Find(const std::string& publicId) const {
    const auto visitor = visitors.find(publicId);
    return visitor == visitors.end() ? nullptr : visitor->second.session.lock();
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
    onStatusChanged(publicId, status);
}

}  // namespace Backend
