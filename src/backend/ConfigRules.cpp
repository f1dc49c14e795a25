#include "backend/ConfigRules.h"

#include <set>

#include "backend/ConfigFiles.h"
#include "core/util/Localization.h"
#include "core/util/NumberText.h"
#include "core/util/SimpleJson.h"
#include "model/bots/BotManager.h"
#include "model/cards/FirstCharacters.h"
#include "model/cards/attributes/UIItemAttributeFactory.h"
#include "platform/data/JsonRecord.h"

namespace Backend {

using Metagame::PackRewardInfo;
using Platform::DataError;
using Utils::Within;

namespace {

void Demand(bool isFulfilled, const std::string& otherwise) {
    if (!isFulfilled) throw DataError(otherwise);
}

constexpr const char* DisorderedDates = "its dates are not in order";

void DemandNoDebt(std::initializer_list<int64_t> amounts) {
    for (const int64_t amount : amounts) Demand(amount >= 0, "an amount is negative");
}

// Checks that no two elements have the same key. Players' requests contain only the key, so it must identify one
// element.
template <class List, class Name>
void DemandDifferent(const List& list, Name name) {
    std::set<std::string> names;
    for (const auto& element : list) {
        const std::string text = Platform::Json::Write(Platform::Json::ToJson(std::invoke(name, element)));
        Demand(names.insert(text).second, text + " occurs twice");
    }
}

// A type of pack in the shop, and the currencies in which such packs may be sold. Clients don't show prices in other
// currencies.
struct PackType {
    std::string_view name;
    bool forGems = false, forCoins = false, forMoney = false;
};
constexpr PackType PackTypes[] = {
    {.name = "items", .forGems = true},
    {.name = "gold", .forGems = true},
    {.name = "gems", .forMoney = true},
    {.name = "gemPromotions", .forMoney = true},
    {.name = "bullseyeTickets", .forCoins = true, .forMoney = true},
    {.name = "skins", .forGems = true},
    {.name = "consumables", .forGems = true, .forCoins = true},  // nobody pays the gem price; it only sorts the packs
    {.name = "passCards", .forMoney = true},
};

class Rules {
public:
    explicit Rules(const DailyConfigs& configs) : configs(configs) {}

    void Check() const {
        Within("Tours.json", [&] { CheckTours(); });
        Within("Items.json", [&] { CheckItems(); });
        Within("Skins.json", [&] { CheckSkins(); });
        Within("Attributes.json", [&] { CheckAttributes(); });
        Within("Leagues.json", [&] { CheckLeagues(); });
        Within("Events.json", [&] { CheckEvents(); });
        Within("Packs.json", [&] { CheckPacks(); });
        Within("PassCards.json", [&] { CheckPasses(); });
        Within("RechargePromotion.json", [&] { CheckRecharge(); });
        Within("TourRanks.json", [&] { CheckTourRanks(); });
        Within("Bots.json", [&] { CheckBots(); });
        Within("BotPeople.json", [&] { CheckBotPeople(); });
        Within("NewPlayer.json", [&] { CheckNewPlayer(); });
        Within("Rewards.json", [&] { CheckRewards(); });
        Within("Promotions.json", [&] { CheckPromotions(); });
        Within("Bullseye.json", [&] { CheckBullseye(); });
        Within("Tournament.json", [&] { CheckTournament(); });
        Within("RemoteConfigs.json", [&] { CheckRemoteConfigs(); });
    }

    void CheckReward(const PackRewardInfo& reward) const {
        DemandNoDebt({reward.SoftCurrency, reward.HardCurrency, reward.BullseyeTickets});
        CheckCards(reward.Items);
        for (const std::string& skin : reward.Skins)
            Demand(configs.SkinsConfig.HasSkin(skin), "there is no outfit \"" + skin + "\"");
    }

private:
    void CheckTour(const std::string& id) const {
        Demand(configs.TourConfig.GetTourIndex(id) >= 0, "there is no tour \"" + id + "\"");
    }
    void CheckCard(const std::string& id) const {
        Demand(configs.ItemsConfig.HasItem(id), "there is no card \"" + id + "\"");
    }
    void CheckCharacter(const std::string& id) const {
        CheckCard(id);
        Demand(configs.ItemsConfig.GetItemConfig(id).IsCharacter(), "\"" + id + "\" is not a character");
    }
    void CheckCards(const Utils::OrderedMap<std::string, int32_t>& cards) const {
        for (const auto& [id, count] : cards) {
            CheckCard(id);
            Demand(count > 0, "the number of copies must be above 0: " + id);
        }
    }
    static void CheckRarity(Metagame::ItemRarity rarity) {
        Demand(rarity >= Metagame::ItemRarity() && rarity < Metagame::ItemRarity::Unknown, "unknown rarity");
    }
    // Checks the reward for a rank or a score.
    template <class Reward>
    void CheckPrize(const Reward& reward) const {
        DemandNoDebt({reward.SoftCurrency, reward.HardCurrency});
        CheckCards(reward.FixedItems);
        for (const auto& [rarity, count] : reward.Items) {
            CheckRarity(rarity);
            Demand(count > 0, "the number of cards of a rarity must be above 0");
        }
    }
    void CheckRanks(const Metagame::RankRewards& rewards) const {
        for (const auto& range : rewards.RewardRanges()) {
            Within("from rank " + std::to_string(range.StartRank), [&] {
                CheckPrize(range.MinReward);
                CheckPrize(range.MaxReward);
            });
        }
    }

    void CheckTours() const {
        using Metagame::TourConfig;
        const auto& tours = configs.TourConfig.GetTours();
        DemandDifferent(tours, &Metagame::UITourInfoHolder::TourId);
        Demand(configs.TourConfig.GetTourIndex(TourConfig::kFirstNonPracticeTour) == 1,
               std::string("the first tour must be ") + TourConfig::kFirstNonPracticeTour);
        int32_t lastTrophies = 0;
        for (const auto& tour : tours) {
            Within(tour.TourId, [&] {
                DemandNoDebt({tour.Prize, tour.EntryFee, tour.WinTrophies, tour.LossTrophies, tour.WinTrophiesLimit,
                              tour.LossesToRelock});
                const bool isFirst = tour.TourId == TourConfig::kFirstNonPracticeTour;
                Demand(tour.IsPractice || (isFirst ? tour.MinTrophies == 0 : tour.MinTrophies > lastTrophies),
                       isFirst ? "trophiesToUnlock: must be 0, because new players have no trophies"
                               : "trophiesToUnlock: must be above that of the previous tour");
                Demand(!isFirst || tour.LossesToRelock == 0,
                       "lossesToRelock: must be 0, because no tour below could open this one again");
                lastTrophies = tour.MinTrophies;
                if (tour.UnlockReward) CheckReward(*tour.UnlockReward);
            });
        }
    }

    void CheckItems() const {
        for (const auto& [id, card] : configs.ItemsConfig.Items()) {
            Within(id, [&] {
                const Metagame::ItemInfo& info = card.MetagameInfo();
                CheckTour(info.UnlockTourId);
                Demand(static_cast<size_t>(info.Type) < Metagame::DeckSlotCount, "unknown type");
                CheckRarity(info.Rarity);
                for (int32_t level = 0; level <= card.GetMaxLevel(); ++level) card.GetPhysics(level);
                if (card.IsCharacter()) CheckBody(card);
                for (const Metagame::ItemUpgradeInfo& upgrade : info.Upgrades)
                    DemandNoDebt({upgrade.Quantity, upgrade.SoftCurrencyCost});
            });
        }
    }

    // Checks the sizes and speeds of a character, because nobody could play if one of them were 0.
    static void CheckBody(const Metagame::ItemConfig& character) {
        const Metagame::ConstantPhysicsItemInfo& body = character.GetConstantPhysics();
        for (const float size : {body.Height, body.Reach, body.VerticalReachFactor, body.MaxShotSpeed,
                                 body.ForwardSpeedMultiplier, body.BackwardSpeedMultiplier})
            Demand(size > 0.0f, "non_upgradable_physics: sizes and speeds must be above 0");
        for (int32_t level = 0; level <= character.GetMaxLevel(); ++level)
            Demand(character.GetPhysics(level).Speed > 0.0f, "physics: the speed must be above 0");
    }

    void CheckSkins() const {
        for (const auto* skin : configs.SkinsConfig.GetAllCosmeticsList())
            Within(skin->Id, [&] { CheckCharacter(skin->EquippableItemId); });
    }

    // Checks the values from which screens calculate the attributes of cards. The factory's constructor throws if one
    // is invalid.
    void CheckAttributes() const {
        const Marrowvale::Localization texts;
        Metagame::UIItemAttributeFactory(configs.ItemsConfig, configs.AttributesConfig, configs.SkinsConfig, texts);
    }

    void CheckLeagues() const {
        const auto& leagues = configs.LeaguesConfig.LeaguesInfo();
        Demand(!leagues.empty(), "there are no leagues");
        Demand(configs.LeaguesConfig.Duration() > Marrowvale::TimeSpan(), "duration: must be above 0");
        DemandDifferent(leagues, &Metagame::LeagueInfoHolder::Type);
        for (const auto& league : leagues) {
            Within(league.Type, [&] {
                Demand(league.FullLeagueSize > 0, "its size must be above 0");
                Demand(!configs.EventsConfig.GetLeagueInfoBySubleague(league.Type).LeagueType.empty(),
                       "no \"subLeagues\" in Events.json contain it");
                for (const auto& reward : league.RewardInfos) DemandNoDebt({reward.HardCurrency});
            });
        }
    }

    void CheckEvents() const {
        CheckTour(configs.EventsConfig.MinBullseyeTourId);
        CheckTour(configs.EventsConfig.MinTournamentTourId);
    }

    void CheckPacks() const {
        Demand(configs.coinsPerGem > 0.0, "goldPerGem: must be above 0");
        Within("nameChange", [&] {
            const auto& change = configs.PacksConfig.GetNameChangeConfig();
            DemandNoDebt({change.NameChangeCost});
            Demand(change.FreeNameChangeCount > 0 || change.IsNameChangeFree(),
                   "freeQuantity: new players would have to pay for their first name");
        });
        std::set<std::string> products;
        for (const auto& [id, pack] : configs.packs) {
            Within(id, [&] {
                Demand(pack.data.Id == id, "packId: must be the same as the key of the pack");
                if (!pack.data.MinTour.empty()) CheckTour(pack.data.MinTour);
                CheckReward(pack.data.Reward);
                CheckSale(pack);
                const std::string& sku = pack.data.BuyInfo.Sku;
                Demand(sku.empty() || products.insert(sku).second, "another pack has the same product id, " + sku);
            });
        }
    }
    // Checks that a pack has a price and contains something.
    static void CheckSale(const ShopPack& pack) {
        const Metagame::BuyInfo& price = pack.data.BuyInfo;
        const PackRewardInfo& reward = pack.data.Reward;
        const auto type = std::ranges::find(PackTypes, pack.type, &PackType::name);
        Demand(type != std::end(PackTypes), "type: unknown type \"" + pack.type + "\"");
        DemandNoDebt({price.SoftCurrency, price.HardCurrency});
        const std::string notFor = "buyInfo: packs of the type \"" + pack.type + "\" cannot be sold for ";
        Demand(type->forGems || price.HardCurrency == 0, notFor + "gems");
        Demand(type->forCoins || price.SoftCurrency == 0, notFor + "coins");
        Demand(type->forMoney || price.Sku.empty(), notFor + "money");
        if (pack.type == "items") return CheckDeal(pack);
        const bool isPaid = pack.type == "skins" ||  // outfits may be free, because nobody can take one twice
                            price.SoftCurrency > 0 || !price.Sku.empty() || (!type->forCoins && price.HardCurrency > 0);
        Demand(isPaid, "buyInfo: must contain a price");
        const bool isGiven =
            pack.type == "skins" ? reward.HasSkins() : pack.type == "passCards" || reward != PackRewardInfo();
        Demand(isGiven, "reward: must not be empty");
    }
    // Checks a daily deal, which is either a gift or a card that is sold one copy at a time.
    static void CheckDeal(const ShopPack& pack) {
        const auto deal = Metagame::PlayerStoreDeal::FromJson({{"packInfo", pack.json}});
        const PackRewardInfo& reward = deal.Reward;
        Demand(deal.PurchaseLimit > 0, "purchaseCountLimit: must be above 0");
        if (deal.IsGift())
            return Demand(reward.HasCurrency() || reward.HasItems(),
                          "reward: a gift must contain coins, gems or a card");
        Demand(deal.PurchaseInitialPrice > 0, "initialPurchasePrice: must be above 0");
        Demand(deal.PriceDelta >= 0, "priceDeltaPerPurchase: must not be negative");
        Demand(deal.LockedMultiplier > 0, "lockedMultiplier: must be above 0, otherwise new cards are free");
        const std::string card = reward.ItemReward().first;
        Demand(reward == PackRewardInfo{.Items = {{card, 1}}}, "reward: must be one copy of one card");
    }

    void CheckPasses() const {
        using enum Metagame::PassCardType;
        for (const auto type : {LOGIN, QUESTS}) {
            const auto* pass = configs.PassCardConfig.GetPassCardConfigByType(type);
            Demand(pass != nullptr, "there is no pass of the category " + std::to_string(static_cast<int32_t>(type)));
            Within(type == LOGIN ? "newLoginPassCard" : "newQuestPassCard", [&] {
                Within("config", [&] { CheckPassRules(*pass); });
                const auto& cycles = pass->GetPassCardRewards(pass->IsNewConfig);
                Within(pass->IsNewConfig ? "newContents" : "contents", [&] {
                    Demand(!cycles.empty(), "must not be empty");
                    for (size_t i = 0; i < cycles.size(); ++i)
                        Within(i, [&] { CheckSteps(cycles[i], pass->TotalLimit); });
                });
            });
        }
    }
    void CheckPassRules(const Metagame::PassCardConfigInfo& pass) const {
        DemandNoDebt({pass.ConverRate, pass.ConvertLimitDays});
        Demand(pass.DailyLimit > 0, "dailyLimit: must be above 0");
        Demand(pass.Type == Metagame::PassCardType::LOGIN || pass.BattlePointReward > 0,
               "battlePointReward: must be above 0");
        CheckProduct(pass.GetBuyInfo(pass.IsNewConfig).Sku, "passCards");
    }
    void CheckSteps(const Metagame::PassCardConfigInfo::Cycle& steps, int32_t mostPoints) const {
        Demand(!steps.empty(), "there are no steps");
        DemandDifferent(steps, &Metagame::PassCardRewardInfo::Target);
        for (const auto& step : steps) {
            Within("target " + std::to_string(step.Target), [&] {
                Demand(step.Target <= mostPoints, "players cannot get this many points (totalLimit)");
                CheckReward(step.Reward);
                CheckReward(step.ExtraReward);
                if (step.Reward.HasSoftCurrency()) CheckCoinsMap(&Metagame::PassCardCoinsMapInfo::Reward);
                if (step.ExtraReward.HasSoftCurrency()) CheckCoinsMap(&Metagame::PassCardCoinsMapInfo::ExtraReward);
            });
        }
    }
    // Checks that "coinsMap" has an amount of coins for each tour. The steps of a pass only say that they give coins,
    // and this map says how many.
    void CheckCoinsMap(int32_t Metagame::PassCardCoinsMapInfo::* amount) const {
        for (const auto& tour : configs.TourConfig.GetTours()) {
            const bool isThere = configs.PassCardConfig.GetCoinsMapDataByTourId(tour.TourId).*amount > 0;
            Demand(tour.IsPractice || isThere, "\"coinsMap\" has no coins for " + tour.TourId);
        }
    }

    // Checks that the shop sells this product, because another configuration file offers it.
    void CheckProduct(const std::string& sku, const char* type) const {
        const bool isSold = !sku.empty() && std::ranges::any_of(configs.packs, [&](const auto& entry) {
            return entry.second.type == type && entry.second.data.BuyInfo.Sku == sku;
        });
        Demand(isSold, "Packs.json has no product \"" + sku + "\" of the type \"" + type + "\"");
    }

    void CheckRecharge() const {
        const auto& steps = configs.PlayerRechargePromotionConfig.Steps();
        Demand(!steps.empty(), "steps: must not be empty");
        DemandDifferent(steps, &Metagame::RechargeStepData::Target);
        for (const auto& step : steps) {
            Within("target " + Utils::FormatNumber(step.Target), [&] {
                CheckReward(step.Reward);
                Demand(step.Reward != PackRewardInfo(), "rewards: must not be empty");
            });
        }
    }

    void CheckTourRanks() const {
        for (const auto& ranking : configs.TourRankConfig.TourRanksInfo()) {
            Within(ranking.Type, [&] {
                CheckTour(ranking.Type);
                Demand(ranking.FullRankSize > 0, "its size must be above 0");
                CheckRanks(ranking);
            });
        }
    }

    void CheckBots() const {
        for (const auto level : Gameplay::AllBotSkillLevels) {
            const char* skill = Gameplay::BotSkillText(level);
            Within(skill, [&] { Metagame::BotProfile::FromSpec("", configs.BotsConfig.GetBotSpec(skill)); });
        }
    }

    void CheckBotPeople() const {
        configs.botPeople.Check();
        for (const std::string& id : configs.botPeople.CharactersFor("")) CheckCharacter(id);  // all characters
    }

    void CheckNewPlayer() const {
        DemandNoDebt({configs.newPlayer.softCurrency, configs.newPlayer.hardCurrency});
        CheckCards(configs.newPlayer.items);
        std::set<Metagame::ItemType> types;
        for (const auto& [id, count] : configs.newPlayer.items)
            types.insert(configs.ItemsConfig.GetItemConfig(id).Type());
        Demand(types.size() == Metagame::DeckSlotCount, "each type of card needs at least one card");
    }

    void CheckRewards() const {
        const RewardsConfig& rewards = configs.rewards;
        for (const auto& [id, steps] : rewards.tutorials) {
            for (const auto& [step, reward] : steps)
                Within(id, [&] { DemandNoDebt({reward.trophies, reward.softCurrency, reward.hardCurrency}); });
        }
        // Check that no step of the first tutorial is missing. Otherwise, players couldn't finish it.
        Within("tutorials", [&] {
            Within("gameplay_startup_tutorial", [&] {
                const auto* steps = rewards.tutorials.Find("gameplay_startup_tutorial");
                for (const char* step : {"1", "2", "3"})
                    Demand(steps && steps->contains(step), std::string("there is no step ") + step);
            });
        });
        Within("initialCharacters", [&] {
            for (const std::string& character : rewards.initialCharacters) CheckCharacter(character);
            if (!configs.remote.EnableCharacterSelection) return;
            for (const char* offered : Metagame::FirstCharacters)
                Demand(std::ranges::count(rewards.initialCharacters, offered) > 0,
                       offered + std::string(" is missing, but new players can choose it (EnableCharacterSelection)"));
        });
        Within("defeatOffer", [&] {
            DemandNoDebt({rewards.defeatOffer.losses, rewards.defeatOffer.fees});
            Demand(rewards.defeatOffer.losses == 0 || rewards.defeatOffer.fees > 0, "fees: must be above 0");
            CheckDiscount(rewards.defeatOffer.discount);
        });
        Within("freeVideos", [&] {
            const RewardsConfig::FreeVideos& videos = rewards.freeVideos;
            if (videos.limit > 0) CheckCard(videos.item);
            DemandNoDebt({videos.limit, videos.softCurrency, videos.quantity});
        });
        Within("mails", [&] {
            DemandDifferent(rewards.mails, &RewardsConfig::Mail::id);
            for (const auto& mail : rewards.mails) {
                Within(mail.id, [&] {
                    CheckReward(mail.reward);
                    // Messages can't give outfits or tickets, because the reply to a player who claims the reward has
                    // no fields for them.
                    Demand(!mail.reward.HasSkins() && mail.reward.BullseyeTickets == 0,
                           "reward: messages can only give coins, gems and cards");
                });
            }
        });
    }

    static void CheckDiscount(float share) { Demand(share >= 0.0f && share <= 1.0f, "discount: must be from 0 to 1"); }

    void CheckPromotions() const {
        const PromotionsConfig& promotions = configs.promotions;
        if (promotions.upgrades) Within("upgradePromotion", [&] { CheckDiscount(promotions.upgrades->Discount); });
        Within("shopDiscountPromotions", [&] {
            for (const auto& promotion : promotions.discounts) CheckDiscount(promotion.Discount);
            for (const auto& promotion : promotions.getMore)
                Demand(promotion.Multiple >= 1.0f, "multiple: must be at least 1");
        });
        if (promotions.currency) {
            Within("currencyPromotion", [&] {
                Demand(promotions.currency->RewardMultiplier >= 0.0f, "rewardMultiplier: must not be negative");
                for (const std::string& pack : promotions.currency->Packs)
                    Demand(configs.packs.contains(pack), "packs: there is no pack \"" + pack + "\"");
            });
        }
    }

    // Checks the weekly Bullseye event. Usually, all its dates move on every week. If the first date is fixed instead,
    // there is no event before it, and if the last date is fixed, there is none after it. In weeks without an event,
    // the opening is later than the end. This isn't an error.
    void CheckBullseye() const {
        const BullseyeConfig& event = configs.bullseye;
        Demand(!event.info.Id.empty(), "it has no id");
        DemandNoDebt({event.info.TicketsFree});
        const int64_t opening = std::max(event.info.StartTime, event.info.OpenTime);
        Demand(opening >= event.info.EndTime || opening < event.info.CloseTime, DisorderedDates);
        Within("ticketPacks", [&] {
            for (const auto& pack : event.ticketPacks) CheckProduct(pack.SKU, "bullseyeTickets");
        });
        Demand(!event.modes.empty(), "gameMode: must not be empty");
        for (const auto& mode : event.modes) {
            Within("gameMode", [&] {
                Demand(!mode.Rewards.empty(), "reward: must not be empty");
                DemandDifferent(mode.Rewards, &Metagame::BullseyeRewards::Score);
                for (const auto& reward : mode.Rewards) {
                    Within("score " + std::to_string(reward.Score), [&] {
                        CheckPrize(reward);
                        Demand(reward.SoftCurrency + reward.HardCurrency > 0 || !reward.Items.empty() ||
                                   !reward.FixedItems.empty(),
                               "the reward must not be empty");
                    });
                }
            });
        }
    }

    void CheckTournament() const {
        const Metagame::TournamentInfo& tournament = configs.tournament->info;
        Demand(!tournament.Id.empty(), "it has no id");
        Demand(!tournament.NameKey.empty(), "metadata: nameKey: must not be empty");
        CheckTour(tournament.TourId);
        Within("rounds", [&] { CheckRounds(tournament.Rounds); });
        const int64_t start = tournament.Rounds.front().StartTime, end = tournament.Rounds.back().LimitTime;
        const bool isThisWeek = tournament.TeaserTime < end && start < tournament.RemovalTime;
        Demand(!isThisWeek || (tournament.TeaserTime <= start && end <= tournament.RemovalTime),
               "teaserDate, removalDate: all rounds must be between these dates");
        Within("leagues", [&] {
            Demand(!tournament.EnabledLeagues().empty(), "players cannot sign up for any league");
            DemandDifferent(tournament.Leagues, &Metagame::TournamentLeagueInfo::Type);
            for (const auto& league : tournament.Leagues) {
                Within(league.Type, [&] {
                    const Metagame::LeagueInfo& level = configs.EventsConfig.GetLeagueInfo(league.Type);
                    Demand(level.LeagueType == league.Type, "Events.json has no such league");
                    Demand(level.CapLevel > 0, "capLevel in Events.json: must be above 0");
                    Demand(level.SlowdownFactor > 0.0f, "slowdownFactor in Events.json: must be above 0");
                    DemandNoDebt(
                        {league.EntryCost, league.MatchRegistrationFee, league.MatchReward, league.BurnBaseCost});
                    Demand(league.BurnCostMultiplier >= 0.0f, "burnCost: multiplier: must not be negative");
                    CheckRanks(league);
                });
            }
        });
    }
    static void CheckRounds(const std::vector<Metagame::TournamentRoundInfo>& rounds) {
        Demand(rounds.size() > 1, "there must be a round before the final");
        for (const auto& round : rounds) {
            Within(Marrowvale::FormatSortable(round.StartDate()), [&] {
                Demand(round.StartTime < round.EndTime && round.EndTime <= round.LimitTime, DisorderedDates);
                Demand(round.MaxMatches > 0, "maxMatches: must be above 0");
                Demand(round.MinMatches <= round.MaxMatches, "minMatches: must not be above maxMatches");
                const bool isLast = &round == &rounds.back();
                Demand(isLast == (round.RoundType() == Metagame::TournamentRoundType::Final),
                       isLast ? "qualifiedPercentage: must be 0 in the last round"
                              : "qualifiedPercentage: must be above 0, except in the last round");
            });
        }
    }

    // Checks the settings for the connection, for videos and for the inbox popup.
    void CheckRemoteConfigs() const {
        const Utils::RemoteConfigurationUtil& remote = configs.remote;
        Demand(remote.PitayaConnectionTimeout > 0, "PitayaConnectionTimeout: must be above 0");
        const auto checkVideo = [](const Utils::StoreCurrencyAds& video) {
            const int32_t coins = video.SoftReward(), gems = video.HardReward();
            DemandNoDebt({coins, gems});
            if (!video.Enabled) return;
            Demand(coins + gems > 0, "Rewards: a video must give coins or gems");
            Demand(video.AdsLimit > 0, "AdsLimit: must be above 0, or Enabled must be false");
            Demand(video.AdsIntervalSeconds > 0, "AdsIntervalSeconds: must be above 0");
        };
        Within("StoreSoftAds", [&] { checkVideo(remote.StoreSoftAds); });
        Within("StoreHardAds", [&] { checkVideo(remote.StoreHardAds); });
        Within("LoseMatchAds", [&] {
            Demand(!remote.LoseMatchAds.Enabled || remote.LoseMatchAds.RewardMultiplier > 0.0f,
                   "RewardMultiplier: must be above 0");
        });
        for (const auto& [name, popup] :
             {std::pair("AndroidInboxPopup", &remote.AndroidInboxPopup), {"iOSInboxPopup", &remote.iOSInboxPopup}}) {
            if (!popup->Enabled) continue;
            Within(name, [&] {
                Demand(!popup->MessageId.empty(), "MessageId: must not be empty");
                if (!popup->MinTourId.empty()) CheckTour(popup->MinTourId);
                for (const std::string& date : {popup->Starts, popup->Ends})
                    Demand(date.empty() || Marrowvale::ParseDateTime(date), "\"" + date + "\" is not a date");
            });
        }
    }

    const DailyConfigs& configs;
};

}  // namespace

void CheckRules(const DailyConfigs& configs) {
    const Utils::OnlyKnownFields strictness;
    Rules(configs).Check();
}

void CheckReward(const PackRewardInfo& reward, const DailyConfigs& configs) { Rules(configs).CheckReward(reward); }

}  // namespace Backend
