#include "backend/topics/shop/Claims.h"

#include <algorithm>
#include <functional>
#include <map>

#include "backend/ConfigRules.h"
#include "backend/players/Dates.h"
#include "core/logging/Logger.h"
#include "core/util/Ascii.h"
#include "core/util/SimpleJson.h"
#include "core/util/TextUtil.h"
#include "model/shop/Promotions.h"
#include "platform/data/Files.h"

namespace Backend {

using boost::json::array;
using boost::json::object;
using Metagame::PackRewardInfo;
using Utils::Get;

namespace {

// How many wrong codes a player may enter in an hour, so that nobody finds a valid code by guessing. The limit per IP
// address also stops players with many accounts. It is higher, because families and schools share an address.
constexpr int32_t MostWrongCodes = 10, MostWrongCodesOfAddress = 200;

constexpr const char* LostMatch = "lostMatch";  // the note's key for videos after a lost match

const Reply Enough{Codes::Conflict, "The player has reached the limit for videos"};

int64_t Midnight(Marrowvale::DateTime now) { return (Marrowvale::ToOffsetDay(now) + 1) * 86400; }

// Returns the rules for a kind of video in the shop, or null if the kind is unknown.
const Utils::StoreCurrencyAds* TermsOf(std::string_view tag, const DailyConfigs& today) {
    return tag == "StoreSoftAds"   ? &today.remote.StoreSoftAds
           : tag == "StoreHardAds" ? &today.remote.StoreHardAds
                                   : nullptr;
}

}  // namespace

Claims::Claims(const Services& services)
    : services(services),
      wrongCodes(MostWrongCodes, std::chrono::hours(1)),
      wrongCodesOfAddress(MostWrongCodesOfAddress, std::chrono::hours(1)) {
    Routes& routes = services.routes;
    // Despite its name, the first request is for a gift to players who return after a long break. The second one is for
    // a reward for inviting a friend. Refuse both, because this back-end has no such rewards.
    routes.Serve("metagame.playerHandler.claimNewbieReward", this, &Claims::RefuseReward);
    routes.Serve("metagame.playerHandler.claimInviteReward", this, &Claims::RefuseReward);
    // Refuse this request, too. It asks to open a bag of rewards earlier, because the player has watched a video. But
    // this back-end gives no bags.
    routes.Serve("metagame.gameAdsHandler.speedUpVideoWatched", this, &Claims::RefuseReward);
    routes.Change("metagame.playerHandler.claimCommonReward", this, &Claims::ClaimVideo);
    routes.Change("metagame.playerHandler.claimLoseMatchAdsReward", this, &Claims::ClaimLostMatchVideo);
    routes.Change("metagame.gameAdsHandler.videoWatched", this, &Claims::WatchFreeVideo);
    routes.Change("metagame.cdKeyHandler.claimCdKey", this, &Claims::ClaimCode);
    routes.Change("metagame.claimsHandler.claimReward", this, &Claims::ClaimMail);
    routes.Change("metagame.gemStoreHandler.buyTemporaryPack", this, &Claims::BuyOffer);
    services.payload.Add("remainingAdVideos", [this](const Player& player) {
        Note note = this->services.players.Recall<Note>(player.publicId);
        const int32_t limit = this->services.configs.Today()->rewards.freeVideos.limit;
        const Marrowvale::DateTime now = this->services.Now();
        return std::max(limit - note.videos["free"].At(Marrowvale::ToEpoch(now), Midnight(now)).count, 0);
    });
}

object Claims::DescribeVideos(const Services& services, const Player& player) {
    Note note = services.players.Recall<Note>(player.publicId);
    const auto today = services.configs.Today();
    const Marrowvale::DateTime now = services.Now();
    object videos;
    for (const char* tag : {"StoreSoftAds", "StoreHardAds", LostMatch}) {
        const auto* terms = TermsOf(tag, *today);
        const int64_t end = terms ? Marrowvale::ToEpoch(now) + terms->AdsIntervalSeconds : Midnight(now);
        videos[tag] = Platform::Json::ToJson(note.videos[tag].At(Marrowvale::ToEpoch(now), end));
    }
    return videos;
}

bool Claims::Note::Claim(const std::string& what) {
    if (std::ranges::find(claimed, what) != claimed.end()) return false;
    claimed.push_back(what);
    return true;
}

bool Claims::Note::Watch(const std::string& tag, int32_t limit, int64_t now, int64_t end) {
    Videos& watched = videos[tag];
    watched = watched.At(now, end);
    if (watched.count == 0) watched.until = end;
    return ++watched.count <= limit;
}

Reply Claims::RefuseReward(const Player&, const Body&) { return {Codes::AlreadyClaimed, "There is no such reward"}; }

Reply Claims::ClaimVideo(Player& player, const Body& body) {
    const std::string tag = Get<std::string>(body, "rewardsTag");
    const auto today = services.configs.Today();
    const Utils::StoreCurrencyAds* terms = TermsOf(tag, *today);
    if (!terms || !terms->Enabled) return {Codes::NotFound, "There is no such reward"};
    Note note = services.players.Recall<Note>(player.publicId);
    const int64_t now = Marrowvale::ToEpoch(services.Now());
    if (!note.Watch(tag, terms->AdsLimit, now, now + terms->AdsIntervalSeconds)) return Enough;
    PackRewardInfo reward;
    reward.SoftCurrency = terms->SoftReward();
    reward.HardCurrency = terms->HardReward();
    return Reward(player, note, reward);
}

Reply Claims::Reward(Player& player, const Note& note, const PackRewardInfo& reward) {
    player.Earn(reward, services.configs.Today()->SkinsConfig);
    services.players.Remember(player.publicId, note);
    return object{{"reward", Platform::Json::ToJson(reward)}, {"storeVideos", DescribeVideos(services, player)}};
}

Reply Claims::ClaimLostMatchVideo(Player& player, const Body&) {
    const auto today = services.configs.Today();
    const Utils::LoseMatchAds& terms = today->remote.LoseMatchAds;
    const auto latest = services.matches.FindEnded(player.publicId, 1);
    if (!terms.Enabled || latest.empty()) return {Codes::Conflict, "There is no lost match"};
    const MatchRecord& match = latest.front();
    Note note = services.players.Recall<Note>(player.publicId);
    if (match.kind != MatchKind::Tour || match.loserId != player.publicId)
        return {Codes::Conflict, "The last match was not a lost tour match"};
    if (note.refundedMatch == match.matchId) return Codes::AlreadyClaimed;
    const Marrowvale::DateTime now = services.Now();
    if (!note.Watch(LostMatch, terms.AdsLimit, Marrowvale::ToEpoch(now), Midnight(now))) return Enough;
    note.refundedMatch = match.matchId;
    PackRewardInfo reward;
    reward.SoftCurrency =
        Metagame::DiscountedPrice(terms.RewardMultiplier, services.configs.FindTour(match.tourId).EntryFee);
    return Reward(player, note, reward);
}

Reply Claims::WatchFreeVideo(Player& player, const Body& body) {
    const auto today = services.configs.Today();
    const RewardsConfig::FreeVideos& terms = today->rewards.freeVideos;
    const std::string placement = Get<std::string>(body, "adsPlacementType");
    const bool isForCoins = placement == "freeCoinsVideoAds";
    if (!isForCoins && placement != "freeStringsVideoAds") return {Codes::NotFound, "There is no such video"};
    Note note = services.players.Recall<Note>(player.publicId);
    const Marrowvale::DateTime now = services.Now();
    if (!note.Watch("free", terms.limit, Marrowvale::ToEpoch(now), Midnight(now))) return Enough;
    services.players.Remember(player.publicId, note);
    const int32_t remaining = terms.limit - note.videos["free"].count;
    if (isForCoins) {
        player.softCurrency += terms.softCurrency;
        return object{{"softCurrencyDelta", terms.softCurrency}, {"remainingVideos", remaining}};
    }
    player.inventory.Earn(terms.item, terms.quantity);
    return object{{"stringId", terms.item}, {"stringQuantity", terms.quantity}, {"remainingVideos", remaining}};
}

// Finds a code, no matter whether the player has typed capital letters. Returns the code as it is spelt in the file,
// and its reward, or nullopt if the code is wrong. The server's owner writes the codes into the file "codes.json" next
// to the database: {"<code>": {"softCurrency": 100}}. If the file has an error, logs it and throws a DataError, so that
// the code isn't used up.
std::optional<std::pair<std::string, PackRewardInfo>> Claims::FindCode(const std::string& code) const try {
    const auto file = services.dataFolder / "codes.json";
    if (!std::filesystem::exists(file)) return std::nullopt;
    return Utils::Within("codes.json", [&]() -> std::optional<std::pair<std::string, PackRewardInfo>> {
        const Utils::OnlyKnownFields strictness;
        const auto rewards = Utils::Convert<Utils::OrderedMap<std::string, PackRewardInfo>>(
            Platform::Json::ParseDataFile(Platform::ReadFile(file)));
        // Two codes can differ only in capital letters, so look for the exact spelling first.
        auto found = std::ranges::find(rewards, code, &std::pair<std::string, PackRewardInfo>::first);
        if (found == rewards.end()) {
            found = std::ranges::find_if(rewards, [&](const auto& entry) {
                return Utils::ToLower(entry.first, "en") == Utils::ToLower(code, "en");
            });
        }
        if (found == rewards.end()) return std::nullopt;
        Utils::Within(found->first, [&] { CheckReward(found->second, *services.configs.Today()); });
        return *found;
    });
} catch (const Platform::DataError& error) {
    Logger::LogError(error, "A code cannot be redeemed, because codes.json has an error");
    throw;
}

Reply Claims::ClaimCode(Player& player, const Body& body) {
    const std::string code(Utils::Trimmed(Get<std::string>(body, "cdkey")));
    const auto session = services.sessions.Find(player.publicId);
    const std::string address = session && !IsThisMachine(session->address) ? session->address : "";
    const Marrowvale::DateTime now = services.Now();
    if (!wrongCodes.HasSome(player.publicId, now) || !wrongCodesOfAddress.HasSome(address, now))
        return {Codes::TooManyRequests, "Too many wrong codes"};
    const auto found = FindCode(code);
    if (!found) {
        wrongCodes.Take(player.publicId, now);
        if (!address.empty()) wrongCodesOfAddress.Take(address, now);
        return {Codes::NotFound, "There is no such code"};
    }
    Note note = services.players.Recall<Note>(player.publicId);
    if (!note.Claim("code " + found->first)) return Codes::AlreadyClaimed;
    const PackRewardInfo reward = player.ReplaceOwnedOutfits(found->second);
    player.Earn(reward, services.configs.Today()->SkinsConfig);
    services.players.Remember(player.publicId, note);
    return object{{"purchaseReward", Platform::Json::ToJson(reward)}};
}

Reply Claims::ClaimMail(Player& player, const Body& body) {
    const std::string id = Get<std::string>(body, "claimId");
    const auto today = services.configs.Today();
    const auto mail = std::ranges::find(today->rewards.mails, id, &RewardsConfig::Mail::id);
    if (mail == today->rewards.mails.end() || mail->sentAt > services.Now())
        return {Codes::NotFound, "There is no such message"};
    Note note = services.players.Recall<Note>(player.publicId);
    if (!note.Claim("mail " + id)) return Codes::AlreadyClaimed;
    player.Earn(mail->reward, today->SkinsConfig);
    services.players.Remember(player.publicId, note);
    array items;
    for (const auto& [itemId, amount] : mail->reward.Items)
        items.push_back(object{{"itemId", itemId}, {"itemAmount", amount}});
    return object{{"softCurrencyDelta", mail->reward.SoftCurrency},
                  {"hardCurrencyDelta", mail->reward.HardCurrency},
                  {"itemsReward", std::move(items)}};
}

array Claims::MailsOf(const std::string& publicId, const std::string& language) {
    const auto player = services.players.FindByPublicId(publicId);
    if (!player) return {};
    const Note note = services.players.Recall<Note>(publicId);
    const auto today = services.configs.Today();
    // Sorted by date, the latest first.
    std::multimap<Marrowvale::DateTime, const RewardsConfig::Mail*, std::greater<>> letters;
    for (const RewardsConfig::Mail& mail : today->rewards.mails) {
        if (mail.sentAt <= services.Now()) letters.emplace(std::max(mail.sentAt, player->createdAt), &mail);
    }
    array mails;
    for (const auto& [receivedAt, letter] : letters) {
        const RewardsConfig::Mail& mail = *letter;
        const std::string* translation = mail.translations.Find(language);
        object resources;
        if (mail.reward.HasSoftCurrency()) resources["soft"] = object{{"amount", mail.reward.SoftCurrency}};
        if (mail.reward.HasHardCurrency()) resources["hard"] = object{{"amount", mail.reward.HardCurrency}};
        if (mail.reward.HasItems()) resources["items"] = Platform::Json::ToJson(mail.reward.Items);
        mails.push_back(object{{"id", mail.id},
                               {"type", resources.empty() ? "claim:message" : "claim:resource"},
                               {"releaseEpoch", Marrowvale::ToEpoch(receivedAt)},
                               {"claimed", std::ranges::find(note.claimed, "mail " + mail.id) != note.claimed.end()},
                               {"createdAt", DateText(receivedAt)},
                               {"message", translation ? *translation : mail.message},
                               {"resources", std::move(resources)}});
    }
    return mails;
}

Reply Claims::BuyOffer(Player& player, const Body& body) {
    const OfferNote offer = services.players.Recall<OfferNote>(player.publicId);
    if (offer.id.empty() || offer.id != Get<std::string>(body, "itemID") || services.Now() > offer.ValidUntil()) {
        return {Codes::Conflict, "The offer has ended"};
    }
    if (!player.Pay(0, offer.gems)) return {Codes::Conflict, "The player cannot afford it"};
    player.softCurrency += offer.coins;
    services.players.Remember(player.publicId, OfferNote());
    return object{{"pack", object{{"buyInfo", Platform::Json::ToJson(Metagame::BuyInfo{"", offer.gems, 0})},
                                  {"reward", object{{"softCurrency", offer.coins}, {"hardCurrency", 0}}}}}};
}

}  // namespace Backend
