#include "backend/ConfigFiles.h"

#include "core/security/CryptoUtil.h"
#include "core/security/Digest.h"
#include "core/util/SimpleJson.h"
#include "metagame/model/download/RelativeDates.h"
#include "platform/data/Files.h"
#include "platform/data/JsonRecord.h"

namespace Backend {

using boost::json::object;
using Utils::Get;

namespace {

// The cards come in a file for each type.
constexpr const char* NameOf(Metagame::ItemType type) {
    using enum Metagame::ItemType;
    switch (type) {
        case Character:
            return "characters";
        case Racket:
            return "racquets";
        case Shoes:
            return "shoes";
        case Grip:
            return "grips";
        case Wristband:
            return "coaches";
        case Trainer:
            return "trainers";
        case Workout:
            return "exercises";
        case String:
            return "strings";
        case Skin:
            return "skins";
    }
    return "";
}

std::shared_ptr<const ConfigFiles::File> FileOf(const boost::json::value& content) {
    std::string text = Platform::Json::Write(content);
    std::string hash = Utils::CryptoUtil::ByteToHex(Marrowvale::Sha256(text));
    return std::make_shared<const ConfigFiles::File>(std::move(text), std::move(hash));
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
    const auto read = [&](const char* file) {
        const auto path = folder / file;
        try {
            const boost::json::value json = Platform::Json::ParseDataFile(Platform::ReadFile(path));
            return Metagame::WithDates(json, now).as_object();
        } catch (const std::exception& error) {
            throw Platform::DataError(path.string() + ": " + error.what());
        }
    };
    Day result;
    result.number = Marrowvale::ToOffsetDay(now);
    const auto configs = std::make_shared<DailyConfigs>();

    const std::tuple<const char*, const char*, Metagame::MetagameConfig*> shared[] = {
        {"tours", "Tours.json", &configs->TourConfig},
        {"skins", "Skins.json", &configs->SkinsConfig},
        {"leagues", "Leagues.json", &configs->LeaguesConfig},
        {"packs", "Packs.json", &configs->PacksConfig},
        {"bots", "Bots.json", &configs->BotsConfig},
        {"events", "Events.json", &configs->EventsConfig},
        {"attributes", "Attributes.json", &configs->AttributesConfig},
        {"passCards", "PassCards.json", &configs->PassCardConfig},
        {"rechargePromotion", "RechargePromotion.json", &configs->PlayerRechargePromotionConfig},
        {"tourRanks", "TourRanks.json", &configs->TourRankConfig},
    };
    for (const auto& [name, file, config] : shared) {
        const object json = read(file);
        config->UpdateConfig(json);
        const object& content = Get<object>(json, "content");
        if (config == &configs->PacksConfig) ReadPacks(content, *configs);
        result.files[name] = FileOf(content);
    }

    const object items = read("Items.json");
    configs->ItemsConfig.UpdateConfig(items);
    std::map<std::string, object> byType;
    for (int32_t type = 0; type < static_cast<int32_t>(Metagame::ItemType::Skin); ++type) {
        byType[NameOf(static_cast<Metagame::ItemType>(type))];  // there is a file even for no cards
    }
    for (const auto& item : Get<object>(items, "content")) {
        byType[NameOf(configs->ItemsConfig.GetItemConfig(item.key()).Type())][item.key()] = item.value();
    }
    for (const auto& [name, content] : byType) result.files[name] = FileOf(content);

    configs->newPlayer = Utils::Convert<NewPlayerConfig>(read("NewPlayer.json"));
    configs->promotions = read("Promotions.json");
    configs->bullseye = read("Bullseye.json");
    configs->tournament = read("Tournament.json");
    configs->rewards = Utils::Convert<RewardsConfig>(read("Rewards.json"));
    configs->remoteConfigs = read("RemoteConfigs.json");
    configs->remote = Utils::RemoteConfigurationUtil::FromJson(configs->remoteConfigs).value();
    result.configs = configs;
    return result;
}

const ConfigFiles::Day& ConfigFiles::Refresh() const {
    const Marrowvale::DateTime now = clock();
    if (Marrowvale::ToOffsetDay(now) != day.number) day = Read(now);
    return day;
}

std::shared_ptr<const ConfigFiles::File> ConfigFiles::Find(const std::string& name) const {
    const std::lock_guard lock(mutex);
    const auto& files = Refresh().files;
    const auto found = files.find(name);
    return found == files.end() ? nullptr : found->second;
}

std::shared_ptr<const DailyConfigs> ConfigFiles::Today() const {
    const std::lock_guard lock(mutex);
    return Refresh().configs;
}

}  // namespace Backend
