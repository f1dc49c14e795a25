#pragma once

#include <optional>

#include "backend/storage/Database.h"

namespace Backend {

struct Player {
    std::string privateId = {};
    std::string publicId = {};
    std::string name = {};
    int32_t trophies = 0;
    int32_t maxTrophies = 0;
    int64_t coins = 0;
    int32_t matches = 0;

    // Nobody is rated here: all keep the skill that they began with, and its uncertainty.
    static constexpr int32_t Mu = 1000;
    static constexpr int32_t Sigma = 333;
};

// The players' accounts. Whoever has an account's access token is its player; only a digest of it is kept.
class Players {
public:
    explicit Players(Database& database);

    struct NewPlayer {
        Player player;
        std::string accessToken;
    };
    NewPlayer Create();
    std::optional<Player> FindByToken(const std::string& accessToken);
    std::optional<Player> FindByPublicId(const std::string& publicId);
    void Save(const Player& player);

private:
    Database& database;
};

}  // namespace Backend
