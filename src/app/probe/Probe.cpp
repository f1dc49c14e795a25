#include "app/probe/Probe.h"

#include <algorithm>

#include "core/logging/Logger.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/caches/account/PlayerCache.h"
#include "metagame/caches/events/PlayerTournamentInfo.h"
#include "platform/loop/TaskSource.h"

namespace App {

using namespace std::chrono_literals;
using Metagame::PlayerTournamentState;
using Platform::Task;

namespace {

constexpr const char* Strings = "string-spring";
constexpr const char* Racket = "racket-club";
constexpr const char* Place = "Probe";  // the screen name for the analytics events
constexpr float Patience = 15.0f;       // in seconds; some requests never get a response
constexpr double Rest = 0.05;           // pause between two attempts, in seconds

}  // namespace

std::chrono::hours Probe::TimeOf(Chapter chapter) {
    return chapter == Chapter::Final ? 146h : chapter == Chapter::Prize ? 206h : 85h;
}

Probe::Probe(const Metagame::Phone::Settings& settings, std::string name)
    : name(std::move(name)), phone(settings), routines(phone.Engine(), "Probe") {
    subscriptions.push_back(phone.Ready.Add([this] {
        if (isPlaying && !hasFinished) story = routines.StartCoroutine(Tell());
    }));
    subscriptions.push_back(phone.Restarted.Add([this] { routines.StopCoroutine(story); }));
}

void Probe::LogIn(Chapter next) {
    chapter = next;
    isPlaying = hasFinished = false;
    phone.Start();
}

void Probe::Play() {
    isPlaying = true;
    if (phone.IsReady()) story = routines.StartCoroutine(Tell());
}

std::vector<Probe::Step> Probe::StepsOf(Chapter chapter) {
    switch (chapter) {
        case Chapter::Beginning:
            return {{"choosing a name", &Probe::HasName, &Probe::ChooseName},
                    {"reading mail", &Probe::HasReadMail, &Probe::ReadMail},
                    {"buying gems", &Probe::HasBoughtGems, &Probe::BuyGems},
                    {"buying strings", &Probe::HasStrings, &Probe::BuyStrings},
                    {"equipping strings", &Probe::PlaysWithStrings, &Probe::EquipStrings},
                    {"upgrading the racket", &Probe::HasBetterRacket, &Probe::UpgradeRacket},
                    {"looking at the rankings", &Probe::HasSeenRankings, &Probe::SeeRankings},
                    {"making a friend", &Probe::HasFriend, &Probe::MakeFriend},
                    {"founding a guild", &Probe::HasGuild, &Probe::FoundGuild}};
        case Chapter::Qualification:
            return {{"playing matches", &Probe::HasClimbed, &Probe::PlayMatches},
                    {"signing up", &Probe::HasSignedUp, &Probe::SignUp},
                    {"playing in the tournament", &Probe::HasPlayedRound, &Probe::PlayRound}};
        case Chapter::Final: return {{"playing the final", &Probe::HasPlayedRound, &Probe::PlayRound}};
        case Chapter::Prize: return {{"claiming the prize", &Probe::HasPrize, &Probe::ClaimPrize}};
    }
    return {};
}

Task<> Probe::Tell() {
    Platform::Engine& engine = phone.Engine();
    for (const Step& step : StepsOf(chapter)) {
        doing = step.name;
        while (!(this->*step.isDone)()) {
            co_await (this->*step.act)();
            co_await WaitForResponses();
            co_await engine.UnscaledSeconds(Rest);
        }
    }
    doing = "waiting for the last answers";
    co_await WaitForResponses();
    hasFinished = true;
}

// Waits until the back-end has answered all requests. Otherwise, the simulated player might repeat a purchase that has
// already succeeded, and pay twice.
Task<> Probe::WaitForResponses() {
    while (phone.Session().Services()->queue.GetQueueSize() > 0) co_await phone.Engine().NextFrame();
}

template <class Operation>
Task<> Probe::Try(Operation operation) {
    Platform::TaskSource<> ended;
    const auto end = [ended](const auto&...) { Platform::TaskSource<>(ended).SetResult(); };
    operation(end);
    phone.Engine().tweens.Wait(Patience, end);
    co_await ended.Wait();
}

bool Probe::HasName() { return Caches().PlayerCache.Name() == name; }

Task<> Probe::ChooseName() {
    const auto client = phone.Clients().CreateMetagamePlayerClient();
    const auto change = [&](auto end) { client->ChangePlayerName(name, true, end, end); };
    co_await Try(change);
}

Task<> Probe::ReadMail() {
    const auto client = phone.Clients().CreateMetagameSupportClient();
    const auto claim = [&](auto end) {
        const auto read = [this, end] {
            hasReadMail = true;
            end();
        };
        Events().ClickedClaim("welcome");
        client->ClaimRewards("welcome", [read](const auto&) { read(); }, end, read);
    };
    co_await Try(claim);
}

bool Probe::HasBoughtGems() { return Caches().PlayerCache.HasFirstPurchaseGem(); }

Task<> Probe::BuyGems() {
    const auto client = phone.Clients().CreateMetagameShopClient();
    const auto buy = [&](auto end) {
        const std::string product = "tennis.gems.1";
        const auto tell = [this, product, end](const Metagame::PurchaseReward& bought) {
            Events().BuyGems(product, Place);
            Events().GemsVariation(bought.PackReward.HardCurrency, Place);
            end();
        };
        client->BuyItemAtLocation(product, tell, end, end);
    };
    co_await Try(buy);
}

bool Probe::HasStrings() { return Caches().PlayerInventoryCache.HasItem(Strings); }

Task<> Probe::BuyStrings() {
    const auto client = phone.Clients().CreateMetagameShopClient();
    const auto buy = [&](auto end) {
        const auto tell = [this, end](const std::string&, int32_t price) {
            Events().BuyConsumable(Strings, price, Place, true);
            Events().CoinsVariation(-price, Place);
            end();
        };
        client->BuyConsumableWithId("strings-spring", tell);
    };
    co_await Try(buy);
}

bool Probe::PlaysWithStrings() {
    const auto string = Caches().PlayerInventoryCache.ActiveString();
    return string && string->ItemId == Strings;
}

Task<> Probe::EquipStrings() {
    const auto client = phone.Clients().CreateMetagamePlayerClient();
    const auto equip = [&](auto end) {
        client->EquipItem(Strings, Caches().PlayerInventoryCache.ActiveDeckId(), Place, end);
    };
    co_await Try(equip);
}

bool Probe::HasBetterRacket() { return Caches().PlayerInventoryCache.GetPlayerItemInfo(Racket)->Level > 0; }

Task<> Probe::UpgradeRacket() {
    const auto client = phone.Clients().CreateMetagamePlayerClient();
    const auto upgrade = [&](auto end) {
        const Metagame::PlayerCache& player = Caches().PlayerCache;
        const int64_t coins = player.SoftCurrency();
        const int32_t gems = player.HardCurrency();
        const auto tell = [this, &player, coins, gems, end] {
            const auto paidCoins = static_cast<int32_t>(coins - player.SoftCurrency());
            const int32_t paidGems = gems - player.HardCurrency();
            Events().BuyUpgrade(Racket, paidCoins, paidGems, Place);
            Events().UpgradeCard(Racket, paidCoins, paidGems);
            end();
        };
        client->UpgradeItemWithGems(Racket, tell);
    };
    co_await Try(upgrade);
}

Task<> Probe::SeeRankings() {
    const auto client = phone.Clients().CreateRankingClient();
    const auto seeBest = [&](auto end) { client->GetGlobalRanking(end, end); };
    const auto seeOwn = [&](auto end) {
        const auto tell = [this, end](const auto&) {
            hasSeenRankings = true;
            end();
        };
        client->GetGlobalRankingAroundPlayer(tell, end);
    };
    co_await Try(seeBest);
    co_await Try(seeOwn);
}

bool Probe::HasFriend() {
    const std::string wanted = findFriend();
    return std::ranges::any_of(Caches().FriendsCache.FriendsRankings(),
                               [&](const auto& row) { return row.PublicId == wanted; });
}

Task<> Probe::MakeFriend() {
    const std::string other = findFriend();
    if (other.empty()) co_return;  // the friend hasn't logged in yet, so try again later
    const auto client = phone.Clients().CreateFriendsClient();
    const auto add = [&](auto end) {
        const auto show = [cache = &Caches().FriendsCache, end](const Metagame::FriendsClient::Rows& rows) {
            cache->UpdateFriendsRanking(rows);
            end();
        };
        client->AddFriend(other, show, end);
    };
    co_await Try(add);
}

bool Probe::HasGuild() { return Caches().PlayerCache.HasGuild(); }

Task<> Probe::FoundGuild() {
    const auto client = phone.Clients().CreateMetagameGuildClient();
    const std::string id = PublicId();
    const auto found = [&](auto end) {
        const auto enter = [player = &Caches().PlayerCache, end](const Metagame::GuildInfoResponse& guild) {
            player->SetGuildId(guild.Data.GuildId);
            end();
        };
        client->CreateGuild(id, id, {name + "'s", "Friends of " + name, "star", true, 0}, enter, end);
    };
    co_await Try(found);
}

bool Probe::HasClimbed() {
    const auto& configs = *Caches().Configs;
    return Caches().PlayerCache.InfoPerTour().contains(configs.EventsConfig.MinTournamentTourId);
}

// Plays matches until tournaments are unlocked. Then reconnects, because the player's new number of trophies is only
// loaded at the next login.
Task<> Probe::PlayMatches() {
    const auto& configs = *Caches().Configs;
    const auto tour = configs.TourConfig.GetTourById(Metagame::TourConfig::kFirstNonPracticeTour);
    const auto wanted = configs.TourConfig.GetTourById(configs.EventsConfig.MinTournamentTourId).MinTrophies;
    const auto client = phone.Clients().CreateMatchmakingClient();
    const auto find = [&](auto end) { client->RequestMatch(end, {}, end, tour.TourId, false); };
    for (int32_t trophies = Caches().PlayerCache.Trophies(); trophies < wanted; trophies += tour.WinTrophies) {
        co_await Try(find);
    }
    co_await phone.Engine().UnscaledSeconds(1.0);
    phone.Session().Services()->connection.ForceDisconnect();
    // Wait until the account has been loaded. Otherwise, the player would play more matches and use up the racket
    // strings, and without strings, matches in the tournament don't count.
    for (double waited = 0.0; !HasClimbed() && waited < Patience; waited += Rest) {
        co_await phone.Engine().UnscaledSeconds(Rest);
    }
}

bool Probe::HasSignedUp() { return Caches().TournamentCache.HasSignedTournament(); }

Task<> Probe::SignUp() {
    const auto tournament = Caches().TournamentCache.NextTournament();
    if (!tournament) co_return;
    const auto client = phone.Clients().CreateEventsClient();
    const auto sign = [&](auto end) {
        const auto& league = tournament->Leagues.front();
        const auto tell = [this, tournament, league, end](int32_t coins, int32_t gems) {
            Events().EnteredTournament(*tournament, league, coins, gems);
            end();
        };
        client->SignUpToTournament(league, true, tell);
    };
    co_await Try(sign);
}

bool Probe::HasPlayedRound() {
    const auto tournament = Caches().TournamentCache.SignedTournament();
    const auto state = tournament->State();
    const bool isOpen = state == PlayerTournamentState::Qualify || state == PlayerTournamentState::Final;
    return !isOpen || tournament->LastBracket()->PlayerEntry().TotalMatches > 0;
}

Task<> Probe::PlayRound() {
    const auto tournament = Caches().TournamentCache.SignedTournament();
    const auto client = phone.Clients().CreateTournamentMatchmakingClient();
    const auto find = [&](auto end) {
        client->RequestMatch(*tournament, *tournament->LastBracket(), end, {}, end, false, false);
    };
    co_await Try(find);
    co_await phone.Engine().UnscaledSeconds(1.0);
    phone.Clients().CreateEventsClient()->RefreshTournament();
    co_await phone.Engine().UnscaledSeconds(1.0);
}

bool Probe::HasPrize() { return Caches().TournamentCache.SignedTournament()->State() != PlayerTournamentState::Claim; }

Task<> Probe::ClaimPrize() {
    const auto client = phone.Clients().CreateEventsClient();
    const auto claim = [&](auto end) {
        const auto tell = [this, end](const Metagame::MetagamePrize& prize) {
            Events().CollectedTournamentRewards(*Caches().TournamentCache.SignedTournament(), prize.HardCurrency,
                                                prize.SoftCurrency);
            end();
        };
        client->ClaimTournamentRewards(tell, end);
    };
    co_await Try(claim);
}

}  // namespace App
