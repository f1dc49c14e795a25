#include "backend/ConfigFiles.h"

#include "backend/ConfigRules.h"
#include "backend/EventIds.h"
#include "core/logging/ExceptionReports.h"
#include "core/logging/Logger.h"
#include "core/net/PitayaCodes.h"
#include "core/security/CryptoUtil.h"
#include "core/security/Digest.h"
#include "core/util/SimpleJson.h"
#include "model/download/LocalConfigClient.h"
#include "platform/data/DataAsset.h"
#include "platform/data/JsonRecord.h"

namespace Backend {

using boost::json::object;
using boost::json::value;
using Utils::Get;
using Utils::GetWithDefault;

namespace {

std::shared_ptr<const ConfigFiles::File> FileOf(const boost::json::value& content) {
    std::string text = Platform::Json::Write(content);
    std::string hash = Utils::CryptoUtil::ByteToHex(Marrowvale::Sha256(text));
    std::string answer = Platform::Json::Write(
        object{{"code", Server::PitayaCodes::OK}, {"msg", ""}, {"content", content}, {"hash", hash}});
    return std::make_shared<const ConfigFiles::File>(std::move(text), std::move(hash), std::move(answer));
}

void ReadPacks(const object& content, DailyConfigs& configs) {
    configs.coinsPerGem = Get<double>(content, "goldPerGem");
    for (const auto& member : Get<object>(content, "byPackId")) {
        Utils::Within(member.key(), [&] {
            const object& json = Utils::Convert<object>(member.value());
            configs.packs[member.key()] = {Get<std::string>(json, "type"), json,
                                           Metagame::PurchasePackData::FromJson(json)};
        });
    }
}

void TakeOffSale(DailyConfigs& configs) {
    std::vector<std::string> sold;
    for (const auto& [id, pack] : configs.packs)
        if (!pack.data.BuyInfo.Sku.empty()) sold.push_back(id);
    for (const std::string& id : sold) configs.packs.erase(id);
    configs.bullseye.json.erase("ticketPacks");
    configs.bullseye.ticketPacks.clear();
    configs.promotions.json.erase("currencyPromotion");
    configs.promotions.currency.reset();
}

}  // namespace

ConfigFiles::ConfigFiles(const std::filesystem::path& assetsFolder, Clock clock, bool hasStore)
    : folder(assetsFolder / "metagame"),
      clock(std::make_shared<ServerClock>(std::move(clock))),
      hasStore(hasStore),
      day(Make(Now(), assets)) {}

ConfigFiles::Day ConfigFiles::Make(Marrowvale::DateTime now, Assets& assets) const {
    const bool areNew = assets.empty();
    const auto readFile = [&](const std::string& name) {
        const auto known = assets.find(name);
        if (known != assets.end()) return known->second;
        return assets.emplace(name, Platform::LoadDataAsset<value>(folder / (name + ".json"))).first->second;
    };
    const Metagame::LocalConfigClient shipped(readFile, now);
    Day result;
    result.number = Marrowvale::ToOffsetDay(now);
    const auto configs = std::make_shared<DailyConfigs>();
    configs->clock = clock;
    const Utils::OnlyKnownFields strictness;
    const auto read = [&](const std::string& file, auto take) {
        const object json = shipped.Read(file);
        Utils::Within(file + ".json", [&] { take(json); });
    };

    const auto update = [&](const char* name, const char* file, Metagame::MetagameConfig& config) {
        read(file, [&](const object& json) {
            config.UpdateConfig(json);
            const object& content = Get<object>(json, "content");
            if (&config == &configs->PacksConfig) ReadPacks(content, *configs);
            result.files[name] = FileOf(content);
        });
    };
    Metagame::LocalConfigClient::ForEach(*configs, update);

    read("Items", [&](const object& json) {
        configs->ItemsConfig.UpdateConfig(json);
        std::map<std::string, object> byType;
        for (size_t type = 0; type < Metagame::DeckSlotCount; ++type) {
            byType[Metagame::ItemTypes[type].file];  // creates an empty file if there are no cards of this type
        }
        for (const auto& item : Get<object>(json, "content")) {
            byType[Metagame::TraitsOf(configs->ItemsConfig.GetItemConfig(item.key()).Type()).file][item.key()] =
                item.value();
        }
        for (const auto& [name, content] : byType) result.files[name] = FileOf(content);
    });

    const auto convert = [&]<class Record>(const char* file, Record& record) {
        read(file, [&](const object& json) { record = Utils::Convert<Record>(json); });
    };
    convert("NewPlayer", configs->newPlayer);
    convert("Rewards", configs->rewards);
    convert("BotPeople", configs->botPeople);
    read("Promotions", [&](const object& json) { configs->promotions = PromotionsConfig(json); });
    read("Bullseye", [&](const object& json) { configs->bullseye = BullseyeConfig(json); });
    read("Tournament", [&](const object& json) { configs->tournament.emplace(json, *clock); });
    read("RemoteConfigs", [&](const object& json) {
        configs->remoteConfigs = json;
        // Ignore unknown settings, because they may be for clients of other versions.
        Utils::RemoteConfigurationUtil::Describe(
            configs->remote, [&](const char* name, auto& field) { field = GetWithDefault(json, name, field); });
    });
    if (areNew) {
        CheckRules(*configs);
        CheckEventIds(readFile, now, *clock);
    }
    if (!hasStore) TakeOffSale(*configs);
    result.configs = configs;
    return result;
}

const ConfigFiles::Day& ConfigFiles::Refresh() const {
    const Marrowvale::DateTime now = Now();
    if (Marrowvale::ToOffsetDay(now) == day.number) return day;
    Day next;
    try {
        Assets newer;
        next = Make(now, newer);
        assets = std::move(newer);
    } catch (const std::exception& error) {
        Marrowvale::LogException(
            error, "The configuration files have an error, so the back-end keeps the previous configuration");
        next = Make(now, assets);
    }
    earlier = std::exchange(day, std::move(next));
    return day;
}

std::shared_ptr<const ConfigFiles::File> ConfigFiles::Find(const std::string& name) const {
    const std::lock_guard lock(mutex);
    const auto& files = Refresh().files;
    const auto found = files.find(name);
    return found == files.end() ? nullptr : found->second;
}

std::shared_ptr<const DailyConfigs> ConfigFiles::On(Marrowvale::DateTime date) const {
    const std::lock_guard lock(mutex);
    const int64_t number = Marrowvale::ToOffsetDay(date);
    if (Refresh().number == number) return day.configs;
    if (earlier.number != number) earlier = Make(date, assets);
    return earlier.configs;
}

Metagame::UITourInfoHolder ConfigFiles::FindTour(const std::string& id) const {
    const Metagame::UITourInfoHolder tour = Today()->TourConfig.GetTourById(id);
    return tour.TourId.empty() ? On(Now() - std::chrono::days(1))->TourConfig.GetTourById(id) : tour;
}

}  // namespace Backend
