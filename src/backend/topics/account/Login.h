#pragma once

#include "backend/connector/Allowance.h"
#include "backend/topics/Operation.h"
#include "backend/topics/Services.h"

namespace Backend {

// How a client comes in, and what it is told of its player.
class Login {
public:
    explicit Login(const Services& services);

    // Sends away whoever has been banned since this was last called. Tells what is new, if anything is.
    std::optional<Operation> SendBannedAway();

private:
    using SessionPointer = Routes::SessionPointer;
    using Body = Routes::Body;

    Reply CheckHealth(const SessionPointer& session, const Body& body);
    Reply GetConfigs(const SessionPointer& session, const Body& body);
    Reply Create(const SessionPointer& session, const Body& body);
    Reply Authenticate(const SessionPointer& session, const Body& body);
    Reply AskMaintenance(const SessionPointer& session, const Body& body);
    Reply GetPlayer(const Player& reader, const Body& body);
    void Enter(const SessionPointer& session, const Player& player, const std::string& accessToken);
    Reply Welcome(boost::json::object payload) const;

    const Services& services;
    Allowance newAccounts;                       // by address
    std::filesystem::file_time_type lastWord{};  // of whoever runs the back-end
};

}  // namespace Backend
