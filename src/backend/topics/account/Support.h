#pragma once

#include "backend/topics/Services.h"

namespace Backend {

// Stores feedback and complaints about other players in the table "letters", where the server's owner can read them.
class Support {
public:
    explicit Support(const Services& services);

private:
    using Body = Routes::Body;
    Reply SaveFeedback(const Player& player, const Body& body);
    Reply SaveReport(const Player& player, const Body& body);
    Reply Save(const Player& player, const std::string& about, const Body& body);

    const Services& services;
};

}  // namespace Backend
