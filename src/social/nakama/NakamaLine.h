#pragma once

#include <memory>
#include <string>

#include "social/nakama/NakamaSocket.h"

namespace Marrowvale::Nakama {

// The network connection of a Socket. It reports events to the Socket until Close() is called.
class Socket::Line {
public:
    static std::shared_ptr<Line> Open(Socket& owner, const ServerAddress& address, const std::string& target);
    virtual ~Line() = default;

    virtual void Send(std::string text) = 0;
    virtual void Close() = 0;
};

}  // namespace Marrowvale::Nakama
