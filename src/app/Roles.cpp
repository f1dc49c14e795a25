#include "app/Roles.h"

namespace App {

std::span<const Role> Roles() {
    static constexpr Role roles[] = {
        {"--server", RunServer},
        {"--backend", RunBackend},
    };
    return roles;
}

}  // namespace App
