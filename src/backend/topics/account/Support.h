#pragma once

#include "backend/topics/Services.h"

namespace Backend {

// Feedback and complaints about other players, for the server's owner. They are stored in the table "letters".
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
