#include "backend/ConfigRules.h"

#include <set>

#include "backend/ConfigFiles.h"
#include "core/util/Localization.h"
#include "core/util/NumberText.h"
#include "core/util/SimpleJson.h"
#include "model/bots/BotManager.h"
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

void DemandNoDebt(std::initializer_list<int64_t> amounts) {
    for (const int64_t amount : amounts) Demand(amount >= 0, "an amount is below 0");
}

// No two may have the same name, by which players ask for them.
template <class List, class Name>
void DemandDifferent(const List& list, Name name) {
    std::set<std::string> names;
    for (const auto& element : list) {
        const std::string text = Platform::Json::Write(Platform::Json::ToJson(std::invoke(name, element)));
        Demand(names.insert(text).second, text + " is there twice");
    }
}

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
        Within("BotPeople.json", [&] { configs.botPeople.Check(); });
        Within("NewPlayer.json", [&] { CheckNewPlayer(); });
        Within("Rewards.json", [&] { CheckRewards(); });
        Within("Promotions.json", [&] { CheckPromotions(); });
        Within("Bullseye.json", [&] { CheckBullseye(); });
        Within("Tournament.json", [&] { CheckTournament(); });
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
        Demand(configs.ItemsConfig.GetItemConfig(id).IsCharacter(), "\"" + id + "\" is no character");
    }
    void CheckCards(const Utils::OrderedMap<std::string, int32_t>& cards) const {
        for (const auto& [id, count] : cards) {
            CheckCard(id);
            Demand(count > 0, "no copies of " + id);
        }
    }
    // Of a rank, or a score.
    template <class Reward>
    void CheckPrize(const Reward& reward) const {
        DemandNoDebt({reward.SoftCurrency, reward.HardCurrency});
        CheckCards(reward.FixedItems);
        for (const auto& [rarity, count] : reward.Items) {
            Demand(rarity < Metagame::ItemRarity::Unknown, "there is no such rarity of cards");
            Demand(count > 0, "no cards of a rarity");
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
               std::string("the first tour is not ") + TourConfig::kFirstNonPracticeTour);
        for (const auto& tour : tours) {
            Within(tour.TourId, [&] {
                DemandNoDebt({tour.Prize, tour.EntryFee, tour.WinTrophies, tour.LossTrophies, tour.WinTrophiesLimit,
                              tour.LossesToRelock});
                if (tour.UnlockReward) CheckReward(*tour.UnlockReward);
            });
        }
    }

    void CheckItems() const {
        for (const auto& [id, card] : configs.ItemsConfig.Items()) {
            Within(id, [&] {
                const Metagame::ItemInfo& info = card.MetagameInfo();
                CheckTour(info.UnlockTourId);
                Demand(static_cast<size_t>(info.Type) < Metagame::DeckPlaces, "there is no such type");
                for (int32_t level = 0; level <= card.GetMaxLevel(); ++level) card.GetPhysics(level);
                if (card.IsCharacter()) CheckBody(card);
                for (const Metagame::ItemUpgradeInfo& upgrade : info.Upgrades)
                    DemandNoDebt({upgrade.Quantity, upgrade.SoftCurrencyCost});
            });
        }
    }

    // Without these nobody can play a match with him.
    static void CheckBody(const Metagame::ItemConfig& character) {
        const Metagame::ConstantPhysicsItemInfo& body = character.GetConstantPhysics();
        for (const float size : {body.Height, body.Reach, body.VerticalReachFactor, body.MaxShotSpeed,
                                 body.ForwardSpeedMultiplier, body.BackwardSpeedMultiplier})
            Demand(size > 0.0f, "non_upgradable_physics: he could not play");
        for (int32_t level = 0; level <= character.GetMaxLevel(); ++level)
            Demand(character.GetPhysics(level).Speed > 0.0f, "physics: he could not move");
    }

    void CheckSkins() const {
        for (const auto* skin : configs.SkinsConfig.GetAllCosmeticsList())
            Within(skin->Id, [&] { CheckCharacter(skin->EquippableItemId); });
    }

    // Screens reckon with all of them.
    void CheckAttributes() const {
        const Marrowvale::Localization texts;
        Metagame::UIItemAttributeFactory(configs.ItemsConfig, configs.AttributesConfig, configs.SkinsConfig, texts);
    }

    void CheckLeagues() const {
        const auto& leagues = configs.LeaguesConfig.LeaguesInfo();
        Demand(!leagues.empty(), "there are no leagues");
        DemandDifferent(leagues, &Metagame::LeagueInfoHolder::Type);
        for (const auto& league : leagues) {
            Within(league.Type, [&] {
                Demand(league.FullLeagueSize > 0, "nobody can be in it");
                Demand(!configs.EventsConfig.GetLeagueInfoBySubleague(league.Type).LeagueType.empty(),
                       "it is among no \"subLeagues\" of Events.json");
                for (const auto& reward : league.RewardInfos) DemandNoDebt({reward.HardCurrency});
            });
        }
    }

    void CheckEvents() const {
        CheckTour(configs.EventsConfig.MinBullseyeTourId);
        CheckTour(configs.EventsConfig.MinTournamentTourId);
    }

    void CheckPacks() const {
        Demand(configs.coinsPerGem > 0.0, "goldPerGem: a gem is worth nothing");
        Within("nameChange", [&] { DemandNoDebt({configs.PacksConfig.GetNameChangeConfig().NameChangeCost}); });
        std::set<std::string> products;
        for (const auto& [id, pack] : configs.packs) {
            Within(id, [&] {
                Demand(pack.data.Id == id, "packId: it has another id");
                if (!pack.data.MinTour.empty()) CheckTour(pack.data.MinTour);
                CheckReward(pack.data.Reward);
                CheckSale(pack);
                const std::string& sku = pack.data.BuyInfo.Sku;
                Demand(sku.empty() || products.insert(sku).second, "another pack is the same product, " + sku);
            });
        }
    }
    // Whoever pays gets something, and who gets something as often as he likes pays.
    void CheckSale(const ShopPack& pack) const {
        const Metagame::BuyInfo& price = pack.data.BuyInfo;
        const PackRewardInfo& reward = pack.data.Reward;
        DemandNoDebt({price.SoftCurrency, price.HardCurrency});
        bool isPaid = price != Metagame::BuyInfo();
        if (pack.type == "consumables") isPaid = price.SoftCurrency > 0;  // that in gems is only told
        if (pack.type == "skins") isPaid = true;                          // nobody gets an outfit twice
        if (pack.type == "items") {
            const auto deal = Metagame::PlayerStoreDeal::FromJson({{"packInfo", pack.json}});
            isPaid =
                deal.IsGift() || (deal.PurchaseInitialPrice > 0 && deal.PriceDelta >= 0 && deal.LockedMultiplier > 0);
        }
        Demand(isPaid, "buyInfo: it costs nothing");
        const bool isGiven = pack.type == "items"   ? reward.HasItems()
                             : pack.type == "skins" ? reward.HasSkins()
                                                    : pack.type == "passCards" || reward != PackRewardInfo();
        Demand(isGiven, "reward: it gives nothing");
    }

    void CheckPasses() const {
        using enum Metagame::PassCardType;
        for (const auto type : {LOGIN, QUESTS}) {
            const auto* pass = configs.PassCardConfig.GetPassCardConfigByType(type);
            Demand(pass != nullptr, "there is no pass of the category " + std::to_string(static_cast<int32_t>(type)));
            Within(type == LOGIN ? "newLoginPassCard" : "newQuestPassCard", [&] {
                for (const auto* cycles : {&pass->PassCardRewardDatas, &pass->NewPassCardRewardDatas}) {
                    for (size_t i = 0; i < cycles->size(); ++i) Within(i, [&] { CheckSteps((*cycles)[i]); });
                }
            });
        }
    }
    void CheckSteps(const Metagame::PassCardConfigInfo::Cycle& steps) const {
        DemandDifferent(steps, &Metagame::PassCardRewardInfo::Target);
        for (const auto& step : steps) {
            Within("target " + std::to_string(step.Target), [&] {
                CheckReward(step.Reward);
                CheckReward(step.ExtraReward);
            });
        }
    }

    void CheckRecharge() const {
        const auto& steps = configs.PlayerRechargePromotionConfig.Steps();
        DemandDifferent(steps, &Metagame::RechargeStepData::Target);
        for (const auto& step : steps)
            Within("target " + Utils::FormatNumber(step.Target), [&] { CheckReward(step.Reward); });
    }

    void CheckTourRanks() const {
        for (const auto& ranking : configs.TourRankConfig.TourRanksInfo()) {
            Within(ranking.Type, [&] {
                CheckTour(ranking.Type);
                Demand(ranking.FullRankSize > 0, "nobody can be in it");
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

    void CheckNewPlayer() const {
        DemandNoDebt({configs.newPlayer.softCurrency, configs.newPlayer.hardCurrency});
        CheckCards(configs.newPlayer.items);
        std::set<Metagame::ItemType> types;
        for (const auto& [id, count] : configs.newPlayer.items)
            types.insert(configs.ItemsConfig.GetItemConfig(id).Type());
        Demand(types.size() == Metagame::DeckPlaces, "a place of the deck has no card");
    }

    void CheckRewards() const {
        const RewardsConfig& rewards = configs.rewards;
        for (const auto& [id, steps] : rewards.tutorials) {
            for (const auto& [step, reward] : steps)
                Within(id, [&] { DemandNoDebt({reward.trophies, reward.softCurrency, reward.hardCurrency}); });
        }
        Within("initialCharacters", [&] {
            for (const std::string& character : rewards.initialCharacters) CheckCharacter(character);
        });
        Within("defeatOffer", [&] { DemandNoDebt({rewards.defeatOffer.losses, rewards.defeatOffer.fees}); });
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
                    // Games hear of nothing else when they open one.
                    Demand(!mail.reward.HasSkins() && mail.reward.BullseyeTickets == 0,
                           "reward: a letter brings coins, gems and cards");
                });
            }
        });
    }

    void CheckPromotions() const {
        const PromotionsConfig& promotions = configs.promotions;
        const auto checkDiscount = [](float share) {
            Demand(share >= 0.0f && share <= 1.0f, "discount: it is no share");
        };
        if (promotions.upgrades) Within("upgradePromotion", [&] { checkDiscount(promotions.upgrades->Discount); });
        Within("shopDiscountPromotions", [&] {
            for (const auto& promotion : promotions.discounts) checkDiscount(promotion.Discount);
            for (const auto& promotion : promotions.getMore)
                Demand(promotion.Multiple >= 1.0f, "multiple: it gives less, not more");
        });
        if (promotions.currency) {
            Within("currencyPromotion", [&] {
                Demand(promotions.currency->RewardMultiplier >= 0.0f, "rewardMultiplier: it gives less, not more");
            });
        }
    }

    void CheckBullseye() const {
        const BullseyeConfig& event = configs.bullseye;
        Demand(!event.info.Id.empty(), "it has no id");
        DemandNoDebt({event.info.TicketsFree});
        Demand(!event.modes.empty(), "gameMode: there is none");
        for (const auto& mode : event.modes) {
            Within("gameMode", [&] {
                Demand(!mode.Rewards.empty(), "reward: there is none");
                DemandDifferent(mode.Rewards, &Metagame::BullseyeRewards::Score);
                for (const auto& reward : mode.Rewards)
                    Within("score " + std::to_string(reward.Score), [&] { CheckPrize(reward); });
            });
        }
    }

    void CheckTournament() const {
        const Metagame::TournamentInfo& tournament = configs.tournament->info;
        Demand(!tournament.Id.empty(), "it has no id");
        CheckTour(tournament.TourId);
        Within("rounds", [&] { CheckRounds(tournament.Rounds); });
        Within("leagues", [&] {
            Demand(!tournament.EnabledLeagues().empty(), "nobody can sign up");
            DemandDifferent(tournament.Leagues, &Metagame::TournamentLeagueInfo::Type);
            for (const auto& league : tournament.Leagues) {
                Within(league.Type, [&] {
                    const Metagame::LeagueInfo& level = configs.EventsConfig.GetLeagueInfo(league.Type);
                    Demand(!level.LeagueType.empty(), "Events.json has no such league");
                    Demand(level.SlowdownFactor > 0.0f, "slowdownFactor in Events.json: nobody can play");
                    DemandNoDebt(
                        {league.EntryCost, league.MatchRegistrationFee, league.MatchReward, league.BurnBaseCost});
                    CheckRanks(league);
                });
            }
        });
    }
    static void CheckRounds(const std::vector<Metagame::TournamentRoundInfo>& rounds) {
        Demand(!rounds.empty(), "there are none");
        for (const auto& round : rounds) {
            Within(Marrowvale::FormatSortable(round.StartDate()), [&] {
                Demand(round.StartTime < round.EndTime && round.EndTime <= round.LimitTime,
                       "its dates don't follow each other");
                Demand(round.MaxMatches > 0, "maxMatches: nobody can play");
                const bool isLast = &round == &rounds.back();
                Demand(isLast == (round.RoundType() == Metagame::TournamentRoundType::Final),
                       isLast ? "qualifiedPercentage: there is nothing to qualify for"
                              : "qualifiedPercentage: nobody goes on from it");
            });
        }
    }

    const DailyConfigs& configs;
};

}  // namespace

void CheckRules(const DailyConfigs& configs) { Rules(configs).Check(); }

void CheckReward(const PackRewardInfo& reward, const DailyConfigs& configs) { Rules(configs).CheckReward(reward); }

}  // namespace Backend
