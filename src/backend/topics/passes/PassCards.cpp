#include "backend/topics/passes/PassCards.h"

#include <algorithm>
#include <utility>

#include "backend/players/Dates.h"
#include "backend/topics/PriceTime.h"
#include "core/util/SimpleJson.h"

namespace Backend {

using boost::json::object;
using Metagame::PackRewardInfo;

namespace {

const Reply NoPass{Codes::NotFound, "No pass of this type is running"};

Metagame::PassCardType TypeIn(const object& body) { return Utils::Get<Metagame::PassCardType>(body, "category"); }

// Returns the number of the pass's current period, which is a week or a month. This number determines the rewards of
// the period.
int32_t CycleOf(const Metagame::PassCardConfigInfo& pass) {
    constexpr int Week = 7;
    const auto first = std::chrono::floor<std::chrono::days>(pass.StartDate);
    if (pass.DurationDays == Week) return static_cast<int32_t>(first.time_since_epoch().count() / Week);
    const std::chrono::year_month_day day(first);
    return static_cast<int>(day.year()) * 12 + static_cast<int>(static_cast<unsigned>(day.month())) - 1;
}

}  // namespace

PassCards::PassCards(const Services& services) : services(services) {
    Routes& routes = services.routes;
    routes.Change("metagame.playerPassCardHandler.get", this, &PassCards::Get);
    routes.Change("metagame.playerPassCardHandler.claim", this, &PassCards::Claim);
    routes.Change("metagame.playerPassCardHandler.buyVip", this, &PassCards::BuyVip);
    routes.Change("metagame.playerPassCardHandler.convert", this, &PassCards::Convert);
}

std::unique_ptr<PassCards::Pass> PassCards::Open(const Player& player, Type type, Marrowvale::DateTime time) {
    const auto today = services.configs.On(time);
    const auto* config = today->PassCardConfig.GetPassCardConfigByType(type);
    if (!config || !config->Enable(time)) return nullptr;
    auto note = std::make_unique<Note>(services.players.Recall<Note>(player.publicId));
    const std::string name = std::to_string(static_cast<int32_t>(type)), former = name + " before";
    const std::string period = DateText(config->StartDate), day = DateText(time).substr(0, 10);
    if (note->passes[name].period != period) {
        // In a new period, the player's progress starts from zero. But `period` can also be the previous one, if a
        // request is late, or if the back-end's clock was ahead and has been corrected. In this case, restore the
        // player's progress in the previous period.
        Progress next = note->passes[former];
        if (next.period != period) next = {.period = period};
        note->passes[former] = std::exchange(note->passes[name], next);
    }
    Progress& progress = note->passes[name];
    if (!services.isForDevelopment) progress.isPaid = true;  // nobody can pay, so everybody gets all rewards
    if (progress.day != day) {
        progress.day = day;
        progress.dailyScore = 0;
    }
    return std::unique_ptr<Pass>(new Pass{today, *config, std::move(note), progress, CycleOf(*config)});
}

object PassCards::Describe(const Pass& pass) const {
    const Progress& progress = pass.progress;
    return {{"enabled", true},
            {"category", static_cast<int32_t>(pass.config.Type)},
            {"startDate", DateText(pass.config.StartDate)},
            {"endDate", DateText(pass.config.EndDate)},
            {"dailyScore", progress.dailyScore},
            {"totalScore", progress.totalScore},
            {"hasExtraReward", progress.isPaid},
            {"receivedRewards", Platform::Json::ToJson(progress.receivedRewards)},
            {"receivedExtraRewards", Platform::Json::ToJson(progress.receivedExtraRewards)},
            {"isNewConfig", pass.config.IsNewConfig},
            {"cycle", pass.cycle}};
}

void PassCards::Earn(const Player& player, Type type, int32_t points) {
    const auto pass = Open(player, type);
    if (!pass) return;
    Progress& progress = pass->progress;
    if (type == Type::LOGIN && IsNewEvening(*pass)) progress.dailyScore = 0;
    points = std::min(
        {points, pass->config.DailyLimit - progress.dailyScore, pass->config.TotalLimit - progress.totalScore});
    if (points <= 0) return;
    progress.dailyScore += points;
    progress.totalScore += points;
    progress.earnedAt = Marrowvale::ToMillis(services.Now());
    Keep(player, *pass);
}

void PassCards::EarnForMatch(const Player& player) {
    const auto* quests = services.configs.Today()->PassCardConfig.GetPassCardConfigByType(Type::QUESTS);
    if (quests) Earn(player, Type::QUESTS, quests->BattlePointReward);
}

void PassCards::TakePayment(const Player& player, const std::string& sku) {
    for (const Type type : {Type::LOGIN, Type::QUESTS}) {
        const auto pass = Open(player, type);
        if (!pass || pass->config.GetBuyInfo(pass->config.IsNewConfig).Sku != sku) continue;
        pass->progress.isPaid = true;
        Keep(player, *pass);
    }
}

bool PassCards::IsNewEvening(const Pass& pass) const {
    constexpr std::chrono::hours Night{16};
    const Progress& progress = pass.progress;
    const auto days = std::chrono::floor<std::chrono::days>(services.Now() - pass.config.StartDate).count() + 1;
    return progress.earnedAt != 0 && services.Now() - Marrowvale::FromMillis(progress.earnedAt) >= Night &&
           progress.totalScore <= days;
}

Reply PassCards::Get(Player& player, const Body& body) {
    const Type type = TypeIn(body);
    // The login pass gives one point for each day on which the player logs in.
    if (type == Type::LOGIN) Earn(player, type, 1);
    const auto pass = Open(player, type);
    return pass ? Describe(*pass) : object{{"enabled", false}, {"category", static_cast<int32_t>(type)}};
}

Reply PassCards::Claim(Player& player, const Body& body) {
    const Type type = TypeIn(body);
    const auto target = Utils::Get<int32_t>(body, "target");
    auto pass = Open(player, type);
    // The pass might have ended while the request was on its way. So also try the pass that was running a few minutes
    // ago.
    if (!pass || target > pass->progress.totalScore) pass = Open(player, type, services.Now() - MaxRequestAge);
    if (!pass) return NoPass;
    const std::string kind = Utils::Get<std::string>(body, "rewardType");
    const auto& steps = pass->config.GetPassCardRewardDatas(pass->config.IsNewConfig, pass->cycle);
    const auto step = std::ranges::find(steps, target, &Metagame::PassCardRewardInfo::Target);
    if (step == steps.end() || target > pass->progress.totalScore) return {Codes::Conflict, "The step is not reached"};

    const std::string tourId = pass->today->TourConfig.GetHighestUnlockedTour(player.maxTrophies).TourId;
    const Metagame::PassCardCoinsMapInfo coins = pass->today->PassCardConfig.GetCoinsMapDataByTourId(tourId);
    PackRewardInfo sum;
    bool hasClaimed = false;
    const auto claim = [&](PackRewardInfo reward, int32_t coinsOfTour, std::vector<int32_t>& received) {
        if (std::ranges::find(received, target) != received.end()) return;
        received.push_back(target);
        hasClaimed = true;
        sum.SoftCurrency += reward.HasSoftCurrency() ? coinsOfTour : 0;
        sum.HardCurrency += reward.HardCurrency;
        sum.BullseyeTickets += reward.BullseyeTickets;
        for (const auto& [id, count] : reward.Items) sum.Items[id] += count;
        sum.Skins.insert(sum.Skins.end(), reward.Skins.begin(), reward.Skins.end());
    };
    if (kind == "base" || kind == "all") claim(step->Reward, coins.Reward, pass->progress.receivedRewards);
    if ((kind == "extra" || kind == "all") && pass->progress.isPaid) {
        claim(step->ExtraReward, coins.ExtraReward, pass->progress.receivedExtraRewards);
    }
    if (!hasClaimed) return {Codes::AlreadyClaimed, "There is nothing left to claim"};
    sum = player.ReplaceOwnedOutfits(std::move(sum));
    player.Earn(sum, pass->today->SkinsConfig);
    Keep(player, *pass);
    return object{{"playerPassCard", Describe(*pass)}, {"reward", Platform::Json::ToJson(sum)}};
}

Reply PassCards::BuyVip(Player& player, const Body& body) {
    const Type type = TypeIn(body);
    auto pass = Open(player, type);
    if (!pass) return NoPass;
    if (pass->progress.isPaid) return Describe(*pass);
    // The player might have paid for the previous pass just before it ended. In this case, unlock the current pass
    // instead, unless the player has already claimed extra rewards of the previous one.
    const auto former = Open(player, type, services.Now() - MaxRequestAge);
    if (!former || !former->progress.isPaid || !former->progress.receivedExtraRewards.empty())
        return {Codes::Conflict, "The pass has not been paid for"};
    former->progress.isPaid = false;
    Keep(player, *former);
    pass = Open(player, type);
    pass->progress.isPaid = true;
    Keep(player, *pass);
    return Describe(*pass);
}

Reply PassCards::Convert(Player& player, const Body& body) {
    const auto pass = Open(player, TypeIn(body));
    if (!pass) return NoPass;
    const int32_t target = Utils::Get<int32_t>(body, "target");
    Progress& progress = pass->progress;
    // In the login pass, players can buy the points of days that they have missed. In the quest pass, they can buy
    // missing points shortly before the pass ends.
    const auto days = std::chrono::floor<std::chrono::days>(services.Now() - pass->config.StartDate).count() + 1;
    const bool isLate = pass->config.EndDate - services.Now() <= std::chrono::days(pass->config.ConvertLimitDays);
    const bool isOnSale = pass->config.Type == Type::LOGIN ? target <= days : isLate;
    if (!isOnSale || target <= progress.totalScore || target > pass->config.TotalLimit) {
        return {Codes::Conflict, "This many points cannot be bought now"};
    }
    const int64_t missing = int64_t{target} - progress.totalScore;
    if (!player.Pay(0, missing * pass->config.ConverRate)) return {Codes::Conflict, "The player cannot afford it"};
    progress.totalScore = target;
    Keep(player, *pass);
    return Describe(*pass);
}

}  // namespace Backend
