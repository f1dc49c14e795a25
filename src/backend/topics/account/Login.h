#pragma once

#include "backend/connector/Allowance.h"
#include "backend/topics/Operation.h"
#include "backend/topics/Services.h"

namespace Backend {

// Lets clients log in, and sends them the data of their player.
class Login {
public:
    explicit Login(const Services& services);

    // Disconnects players who were banned since the last call. Returns the settings from operation.json if the file has
    // changed.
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
    Allowance newAccounts;                       // per IP address
    std::filesystem::file_time_type lastWord{};  // when operation.json was last written
};

}  // namespace Backend
