#include "backend/ConfigFiles.h"

#include "core/security/CryptoUtil.h"
#include "core/security/Digest.h"
#include "core/util/SimpleJson.h"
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

ConfigFiles::ConfigFiles(const std::filesystem::path& assetsFolder) {
    const object tourFile = ReadAsset(assetsFolder / "metagame/Tours.json");
    tours.UpdateConfig(tourFile);
    Add("tours", Utils::Get<object>(tourFile, "content"));

    const object itemFile = ReadAsset(assetsFolder / "metagame/Items.json");
    items.UpdateConfig(itemFile);
    std::map<std::string, object> byType;
    for (int32_t type = 0; type < static_cast<int32_t>(Metagame::ItemType::Skin); ++type) {
        byType[NameOf(static_cast<Metagame::ItemType>(type))];  // there is a file even for no cards
    }
    for (const auto& item : Utils::Get<object>(itemFile, "content")) {
        byType[NameOf(items.GetItemConfig(item.key()).Type())][item.key()] = item.value();
    }
    for (const auto& [name, content] : byType) Add(name, content);

    Add("bots", Utils::Get<object>(ReadAsset(assetsFolder / "metagame/Bots.json"), "content"));
}

void ConfigFiles::Add(const std::string& name, const boost::json::value& content) {
    std::string text = Platform::Json::Write(content);
    std::string hash = Utils::CryptoUtil::ByteToHex(Marrowvale::Sha256(text));
    files[name] = {std::move(text), std::move(hash)};
}

const ConfigFiles::File* ConfigFiles::Find(const std::string& name) const {
    const auto found = files.find(name);
    return found == files.end() ? nullptr : &found->second;
}

}  // namespace Backend
