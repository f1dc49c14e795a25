#include "app/Roles.h"

namespace App {

std::span<const Role> Roles() {
    static constexpr Role roles[] = {
        {"--server", "a match server; with a back-end of its own while no cluster is set", RunServer},
        {"--backend", "a small back-end for a cluster of match servers", RunBackend},
    };
    return roles;
}

}  // namespace App
