#include "metagame/clients/probe/AccountText.h"

#include <sstream>

namespace Metagame {

namespace {

void DescribePlayer(std::ostream& text, const PlayerCache& player) {
    text << player.Name() << ", " << player.NameChangeCount() << " renames, flag \"" << player.RegionId()
         << "\", picture \"" << player.AvatarName() << "\", guild \"" << player.GuildId() << "\"\n"
         << player.SoftCurrency() << " coins, " << player.HardCurrency() << " gems, " << player.Trophies()
         << " trophies, " << player.Wins() << ":" << player.Losses() << "\n"
         << "so far " << player.TotalEarned() << " coins won, " << player.MaxTrophies() << " trophies, "
         << player.MaxWinStreak() << " wins in a row, now " << player.WinStreak() << "\n";
    for (const auto& [id, tour] : player.InfoPerTour())
        text << id << ": " << tour.Trophies << (tour.Relocked ? " trophies, locked\n" : " trophies\n");
}

void DescribeCards(std::ostream& text, const PlayerInventoryCache& inventory, const SkinConfigInfoCollection& skins) {
    for (const auto& [id, item] : inventory.Inventory()) {
        text << id << ": " << item->CopiesOwned << " at level " << item->Level << (item->IsNew ? ", new\n" : "\n");
    }
    for (const SkinConfigInfo* skin : skins.GetAllCosmeticsList()) {
        if (inventory.HasSkin(skin->Id)) text << skin->Id << "\n";
    }
    for (const Deck& deck : inventory.Decks()) {
        text << "deck \"" << deck.Name << "\": " << deck.Skin;
        for (const std::string& id : deck.ItemIds()) text << " " << id;
        text << "\n";
    }
    text << "plays with deck " << inventory.ActiveDeckId() << "\n";
}

void DescribeEvents(std::ostream& text, const CacheCollection& caches) {
    text << "league " << caches.LeagueCache.Type() << "\n";
    // Skip a pass that has ended. The back-end no longer sends such a pass, but it's still in the caches of a device
    // that was running when the pass ended.
    const PassCardInfo& pass = caches.PassCardCache.LoginPassCard();
    if (caches.Clock.ToDateTime() < pass.EndDate)
        text << "login pass: " << pass.TotalScore << " points, " << pass.ReceivedRewards.size() << "+"
             << pass.ReceivedExtraRewards.size() << " rewards" << (pass.HasExtraReward ? ", bought\n" : "\n");
    // Skip the event if the player hasn't joined it. Otherwise, the text for a new account would change after a
    // restart, because the game doesn't load events when it creates an account.
    const auto bullseye = caches.BullseyeCache.CurrentBullseye();
    if (bullseye && (bullseye->Active || bullseye->Tickets > 0))
        text << "target practice: " << bullseye->Tickets << "+" << bullseye->TicketsFree << " tickets, "
             << bullseye->Highscore << " points in " << bullseye->MatchCount << " games\n";
    if (const auto tournament = caches.TournamentCache.SignedTournament()) {
        text << tournament->Id() << ", round " << tournament->Brackets.size();
        if (const auto* bracket = tournament->LastBracket())
            text << ", " << bracket->ScoreCard.TotalScore << " points in " << bracket->ScoreCard.Scores.size()
                 << " matches" << (bracket->Claimed ? ", claimed" : "");
        text << "\n";
    }
}

}  // namespace

std::string DescribeAccount(const CacheCollection& caches) {
    std::ostringstream text;
    DescribePlayer(text, caches.PlayerCache);
    DescribeCards(text, caches.PlayerInventoryCache, caches.Configs->SkinsConfig);
    DescribeEvents(text, caches);
    return text.str();
}

}  // namespace Metagame
