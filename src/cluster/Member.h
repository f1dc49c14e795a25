#pragma once

#include <functional>
#include <map>
#include <string>

#include "platform/data/Fields.h"

namespace Cluster {

// A process of the cluster, as all others see it.
struct Member {
    std::string id;    // letters, digits and "._-"
    std::string type;  // "game" or "metagame"
    std::map<std::string, std::string> metadata = {};
    bool frontend = false;  // a connector
    std::string hostname = {};

    friend bool operator==(const Member&, const Member&) = default;

    FIELDS(id, type, metadata, frontend, hostname)
};

// Hears which members of a type come and go, on a thread of the cluster. It must not call the cluster back.
struct MemberListener {
    std::string type;
    std::function<void(const Member&)> added = [](const Member&) {};
    std::function<void(const Member&)> removed = [](const Member&) {};
};

}  // namespace Cluster
