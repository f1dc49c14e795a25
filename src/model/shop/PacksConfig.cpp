#include "model/shop/PacksConfig.h"

#include "core/logging/Logger.h"
#include "core/util/SimpleJson.h"

namespace Metagame {

using boost::json::object;
using Utils::Get;

void PacksConfig::UpdateConfig(const object& data) {
    packs.clear();
    const object* content = ReadHashAndContent(data);
    if (!content) return;
    const object& byPackId = Get<object>(*content, "byPackId");
    for (const auto& entry : byPackId) {
        const object& pack = Get<object>(byPackId, entry.key());
        Utils::Within(entry.key(), [&] {
            const std::string type = Utils::GetWithDefault(pack, "type", "");
            if (type != "consumables" && type != "bullseyeTickets") return;
            packs[entry.key()] = {entry.key(), Get<BuyInfo>(pack, "buyInfo"), Get<PackRewardInfo>(pack, "reward")};
        });
    }
    const object* change = Utils::FindObject(*content, "nameChange");
    nameChange = change ? Utils::GetRecord<NameChangeConfig>(*change) : NameChangeConfig();
}

const PackConfig& PacksConfig::GetPackConfig(const std::string& packId) const {
    if (const PackConfig* pack = packs.Find(packId)) return *pack;
    Logger::LogError("Error while getting pack id = {packId}", packId);
    throw Platform::DataError("there is no pack " + packId);
}

HookInfo HookInfo::FromJson(const object& json) {
    const std::string type = Utils::GetWithDefault(json, "type", "");
    if (type == "Home") return {HookType::Home};
    if (type == "Store") return {HookType::Store};
    if (type == "Automatic") return {HookType::Automatic};
    return {};
}

}  // namespace Metagame
