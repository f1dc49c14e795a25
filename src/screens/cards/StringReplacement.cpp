#include "screens/cards/StringReplacement.h"

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "scene/art/ItemAssetsManager.h"
#include "ui/widgets/TouchBlock.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

StringReplacement StringReplacement::Make(const ScreenServices& services, const std::string& location) {
    const auto& inventory = services.caches.PlayerInventoryCache;
    const auto active = inventory.ActiveString();
    if (!active || !inventory.CannotConsume(*active)) return {};
    StringReplacement change{active->ItemId, ""};
    if (const auto replacement = inventory.GetReplacementString(services.caches.PlayerShopCache)) {
        change.replacement = replacement->ItemId;
        services.clients.CreateMetagamePlayerClient()->EquipItem(change.replacement, inventory.ActiveDeckId(),
                                                                 location);
    }
    return change;
}

std::string StringReplacement::Message(const ScreenServices& services) const {
    const std::string name = Metagame::ItemAssetsManager::Of(services.engine).GetItemName(replacement);
    return services.texts.GetLocalizedString("string_out_message", {name});
}

void StringReplacement::Tell(const ScreenServices& services, std::function<void()> goOn) const {
    services.wireframe.ShowMessage(Message(services),
                                   [goOn = std::move(goOn), block = BlockTouches(services.engine)] { goOn(); });
}

}  // namespace Marrowvale
