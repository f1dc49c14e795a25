#include "backend/ConfigFiles.h"

#include "core/net/PitayaCodes.h"
#include "core/security/CryptoUtil.h"
#include "core/security/Digest.h"
#include "core/util/SimpleJson.h"
#include "model/download/LocalConfigClient.h"
#include "platform/data/DataAsset.h"
#include "platform/data/JsonRecord.h"

namespace Backend {

using boost::json::object;
using Utils::Get;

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
        const object& json = Utils::Convert<object>(member.value());
        configs.packs[member.key()] = {Get<std::string>(json, "type"), json,
                                       Metagame::PurchasePackData::FromJson(json)};
    }
}

}  // namespace

ConfigFiles::ConfigFiles(const std::filesystem::path& assetsFolder, Clock clock)
    : folder(assetsFolder / "metagame"), clock(std::move(clock)), day(Read(this->clock())) {}

ConfigFiles::Day ConfigFiles::Read(Marrowvale::DateTime now) const {
    const Metagame::LocalConfigClient shipped(
        [&](const std::string& name) { return Platform::LoadDataAsset<boost::json::value>(folder / (name + ".json")); },
        now);
    Day result;
    result.number = Marrowvale::ToOffsetDay(now);
    const auto configs = std::make_shared<DailyConfigs>();

    const auto take = [&](const char* name, const char* file, Metagame::MetagameConfig& config) {
        const object json = shipped.Read(file);
        config.UpdateConfig(json);
        const object& content = Get<object>(json, "content");
        if (&config == &configs->PacksConfig) ReadPacks(content, *configs);
        result.files[name] = FileOf(content);
    };
    Metagame::LocalConfigClient::ForEach(*configs, take);

    const object items = shipped.Read("Items");
    configs->ItemsConfig.UpdateConfig(items);
    std::map<std::string, object> byType;
    for (size_t type = 0; type < Metagame::DeckPlaces; ++type) {
        byType[Metagame::ItemTypes[type].file];  // there is a file even for no cards
    }
    for (const auto& item : Get<object>(items, "content")) {
        byType[Metagame::TraitsOf(configs->ItemsConfig.GetItemConfig(item.key()).Type()).file][item.key()] =
            item.value();
    }
    for (const auto& [name, content] : byType) result.files[name] = FileOf(content);

    configs->newPlayer = Utils::Convert<NewPlayerConfig>(shipped.Read("NewPlayer"));
    configs->promotions = shipped.Read("Promotions");
    configs->bullseye = shipped.Read("Bullseye");
    configs->tournament = shipped.Read("Tournament");
    configs->rewards = Utils::Convert<RewardsConfig>(shipped.Read("Rewards"));
    configs->botPeople = Utils::Convert<BotPeople>(shipped.Read("BotPeople"));
    configs->remoteConfigs = shipped.Read("RemoteConfigs");
    configs->remote = Utils::RemoteConfigurationUtil::FromJson(configs->remoteConfigs).value();
    result.configs = configs;
    return result;
}

const ConfigFiles::Day& ConfigFiles::Refresh() const {
    const Marrowvale::DateTime now = clock();
    if (Marrowvale::ToOffsetDay(now) != day.number) earlier = std::exchange(day, Read(now));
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
    if (earlier.number != number) earlier = Read(date);
    return earlier.configs;
}

}  // namespace Backend
