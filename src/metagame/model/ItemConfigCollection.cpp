#include "metagame/model/ItemConfigCollection.h"

#include "core/logging/Logger.h"
#include "core/util/SimpleJson.h"
#include "platform/data/DataAsset.h"

namespace Metagame {

ItemConfigCollection ItemConfigCollection::Load(const std::filesystem::path& path) {
    ItemConfigCollection items;
    items.UpdateConfig(Platform::LoadDataAsset<boost::json::value>(path).as_object());
    return items;
}

void ItemConfigCollection::UpdateConfig(const boost::json::object& data) {
    std::string newHash = Utils::Get<std::string>(data, "hash");
    Utils::OrderedMap<std::string, ItemConfig> newItems;
    const auto& content = Utils::Get<boost::json::object>(data, "content");
    for (const auto& member : content) {
        const std::string id = member.key();
        try {
            newItems[id] = ItemConfig::FromJson(id, Utils::Get<boost::json::object>(content, id));
        } catch (const Platform::DataError& error) {
            throw Platform::DataError("the item " + id + ": " + error.what());
        }
    }
    hash = std::move(newHash);
    items = std::move(newItems);
}

const ItemConfig& ItemConfigCollection::GetItemConfig(const std::string& id) const {
    if (const ItemConfig* item = items.Find(id)) return *item;
    Logger::LogError("Error while getting info on card id = {cardId}", id);
    throw Platform::DataError("there is no item " + id);
}

}  // namespace Metagame
