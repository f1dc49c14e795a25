#include "backend/ConfigFiles.h"

#include "core/security/CryptoUtil.h"
#include "core/security/Digest.h"
#include "core/util/SimpleJson.h"
#include "metagame/model/download/RelativeDates.h"
#include "platform/data/Files.h"
#include "platform/data/JsonText.h"

namespace Backend {

using boost::json::object;

namespace {

// The cards come in a file for each type.
constexpr const char* NameOf(Metagame::ItemType type) {
    using enum Metagame::ItemType;
    switch (type) {
        case Character: return "characters";
        case Racket: return "racquets";
        case Shoes: return "shoes";
        case Grip: return "grips";
        case Wristband: return "coaches";
        case Trainer: return "trainers";
        case Workout: return "exercises";
        case String: return "strings";
        case Skin: return "skins";
    }
    return "";
}

object ReadAsset(const std::filesystem::path& path) {
    try {
        return Platform::Json::ParseDataFile(Platform::ReadFile(path)).as_object();
    } catch (const std::exception& error) {
        throw Platform::DataError(path.string() + ": " + error.what());
    }
}

}  // namespace

ConfigFiles::ConfigFiles(const std::filesystem::path& assetsFolder) : folder(assetsFolder / "metagame") {
    const object tourFile = ReadAsset(folder / "Tours.json");
    tours.UpdateConfig(tourFile);
    Add("tours", Utils::Get<object>(tourFile, "content"));

    const object itemFile = ReadAsset(folder / "Items.json");
    items.UpdateConfig(itemFile);
    std::map<std::string, object> byType;
    for (int32_t type = 0; type < static_cast<int32_t>(Metagame::ItemType::Skin); ++type) {
        byType[NameOf(static_cast<Metagame::ItemType>(type))];  // there is a file even for no cards
    }
    for (const auto& item : Utils::Get<object>(itemFile, "content")) {
        byType[NameOf(items.GetItemConfig(item.key()).Type())][item.key()] = item.value();
    }
    for (const auto& [name, content] : byType) Add(name, content);

    AddDatedFiles(Marrowvale::DeviceUtcNow());
}

void ConfigFiles::AddDatedFiles(Marrowvale::DateTime now) const {
    constexpr std::pair<const char*, const char*> Files[] = {
        {"skins", "Skins.json"},
        {"leagues", "Leagues.json"},
        {"packs", "Packs.json"},
        {"bots", "Bots.json"},
        {"events", "Events.json"},
        {"attributes", "Attributes.json"},
        {"passCards", "PassCards.json"},
        {"rechargePromotion", "RechargePromotion.json"},
        {"tourRanks", "TourRanks.json"},
    };
    day = Marrowvale::ToOffsetDay(now);
    for (const auto& [name, file] : Files) {
        Add(name, Metagame::WithDates(Utils::Get<object>(ReadAsset(folder / file), "content"), now));
    }
}

void ConfigFiles::Add(const std::string& name, const boost::json::value& content) const {
    std::string text = Platform::Json::Write(content);
    std::string hash = Utils::CryptoUtil::ByteToHex(Marrowvale::Sha256(text));
    files[name] = std::make_shared<const File>(std::move(text), std::move(hash));
}

std::shared_ptr<const ConfigFiles::File> ConfigFiles::Find(const std::string& name) const {
    const std::lock_guard lock(mutex);
    const Marrowvale::DateTime now = Marrowvale::DeviceUtcNow();
    if (Marrowvale::ToOffsetDay(now) != day) AddDatedFiles(now);
    const auto found = files.find(name);
    return found == files.end() ? nullptr : found->second;
}

}  // namespace Backend
