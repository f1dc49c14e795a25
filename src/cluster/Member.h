#pragma once

#include <functional>
#include <map>
#include <string>

#include "platform/data/Fields.h"

namespace Cluster {

// A process in the cluster, as all other members see it.
struct Member {
    std::string id;    // consists of letters, digits and "._-"
    std::string type;  // "game" (a match server) or "metagame" (the back-end)
    std::map<std::string, std::string> metadata = {};
    bool frontend = false;  // true for a connector, which accepts clients
    std::string hostname = {};

    friend bool operator==(const Member&, const Member&) = default;

    FIELDS(id, type, metadata, frontend, hostname)
};

// Callbacks that run when a member of the given type joins or leaves. They run on a thread of the cluster, and must not
// call the cluster's functions.
struct MemberListener {
    std::string type;
    std::function<void(const Member&)> added = [](const Member&) {};
    std::function<void(const Member&)> removed = [](const Member&) {};
};

}  // namespace Cluster
