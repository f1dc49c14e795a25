#include "backend/players/Players.h"

#include "core/net/UniqueIdUtil.h"
#include "core/security/CryptoUtil.h"
#include "core/security/Digest.h"
#include "core/util/SimpleJson.h"
#include "model/account/SocialAuthId.h"

namespace Backend {

namespace {

std::string DigestOf(const std::string& accessToken) {
    return Utils::CryptoUtil::ByteToHex(Marrowvale::Sha256(accessToken));
}

// Unlocks arenas that were added to the game, up to the highest arena that the player has reached. Otherwise, the new
// arenas would be locked, and all arenas above them would be locked, too.
void OpenNewArenas(Player& player, const Metagame::TourConfig& config) {
    int32_t reached = player.trophies;
    for (const auto& tour : config.GetTours()) {
        const TourProgress* progress = player.tours.Find(tour.TourId);
        if (progress && !progress->relocked) reached = std::max(reached, tour.MinTrophies);
    }
    for (const auto& tour : config.GetTours()) {
        if (tour.TourNumber > 1 && tour.MinTrophies <= reached && !player.tours.contains(tour.TourId))
            player.tours[tour.TourId] = {};
    }
}

// Adapts the account to today's configuration. Adds a card for each type of which the player has none, and unlocks all
// arenas up to the highest one that the player has reached.
void Complete(Player& player, const DailyConfigs& today) {
    player.inventory.Complete(today.newPlayer.items, today.ItemsConfig);
    // Arenas that no longer close after defeats may still be closed in accounts from before.
    for (const auto& tour : today.TourConfig.GetTours()) {
        TourProgress* progress = player.tours.Find(tour.TourId);
        if (progress && tour.LossesToRelock == 0) progress->relocked = false;
    }
    OpenNewArenas(player, today.TourConfig);
}

}  // namespace

Players::NewPlayer Players::Create() {
    const auto today = configs.Today();
    NewPlayer created{{.publicId = Utils::UniqueIdUtil::Generate().ToString(),
                       .privateId = Utils::UniqueIdUtil::Generate().ToString()},
                      Utils::CryptoUtil::ByteToHex(Marrowvale::RandomBytes(32))};
    Player& player = created.player;
    player.name = "guest" + player.publicId.substr(0, 4);
    player.softCurrency = today->newPlayer.softCurrency;
    player.hardCurrency = today->newPlayer.hardCurrency;
    player.createdAt = player.updatedAt = configs.Now();
    player.tours[Metagame::TourConfig::kFirstNonPracticeTour] = {};
    player.inventory = Inventory::Begin(today->newPlayer.items, today->ItemsConfig);
    Save(player);
    database.Run("INSERT INTO tokens (digest, player) VALUES (?, ?)", DigestOf(created.accessToken), player.publicId);
    return created;
}

std::optional<Player> Players::FindByToken(const std::string& accessToken) {
    auto player = database.SelectOne<Player>("WHERE publicId = (SELECT player FROM tokens WHERE digest = ?)",
                                             DigestOf(accessToken));
    if (!player) return player;
    const auto today = configs.Today();
    // If the account is from the time before the game had cards, give it the cards of a new player.
    if (player->inventory.decks.empty()) {
        player->inventory = Inventory::Begin(today->newPlayer.items, today->ItemsConfig);
        for (const auto& tour : today->TourConfig.GetTours()) {
            if (!tour.IsPractice && tour.MinTrophies <= player->maxTrophies) player->tours[tour.TourId] = {};
        }
        Save(*player);
    }
    const Player before = *player;
    Complete(*player, *today);
    if (player->inventory != before.inventory || player->tours != before.tours) Save(*player);
    return player;
}

// Finds the account and adapts it to today's configuration, because cards and arenas might have been removed from the
// game since the player logged in.
std::optional<Player> Players::FindByPublicId(const std::string& publicId) {
    auto player = database.SelectOne<Player>("WHERE publicId = ?", publicId);
    if (!player || player->inventory.decks.empty()) return player;
    Complete(*player, *configs.Today());
    return player;
}

void Players::UpdateLastOnline(const std::string& publicId) {
    database.Run("UPDATE players SET updatedAt = ? WHERE publicId = ?", configs.Now(), publicId);
}

void Players::ReloadBalance(Player& player) {
    Rows row = database.Find("SELECT softCurrency, hardCurrency, bullseyeTickets FROM players WHERE publicId = ?",
                             player.publicId);
    if (!row.Next()) return;
    player.softCurrency = row.Integer(0);
    player.hardCurrency = static_cast<int32_t>(row.Integer(1));
    player.bullseyeTickets = static_cast<int32_t>(row.Integer(2));
}

void Players::AdmitToSocialService(const std::string& accessToken, const std::string& publicId) {
    database.Run("INSERT OR IGNORE INTO socialLogins (digest, player) VALUES (?, ?)",
                 DigestOf(Metagame::SocialAuthId(accessToken, publicId)), publicId);
}

std::optional<std::string> Players::FindBySocialId(const std::string& socialId) {
    Rows row = database.Find("SELECT player FROM socialLogins WHERE digest = ?", DigestOf(socialId));
    return row.Next() ? std::optional(row.Text(0)) : std::nullopt;
}

}  // namespace Backend
