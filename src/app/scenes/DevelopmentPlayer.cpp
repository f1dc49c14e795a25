#include "app/scenes/DevelopmentPlayer.h"

#include "metagame/model/StarterDeck.h"
#include "platform/stage/Stage.h"
#include "ui/framework/views/Framework.h"

namespace App {

using Metagame::CacheCollection;

DevelopmentPlayer::DevelopmentPlayer(Platform::Engine& engine, const DeviceServices& device) {
    texts.SetEnglish(
        Marrowvale::LocalizationManager::ReadTable(Platform::Stage::Of(engine)->assets.Read("texts/en-US.json")));
    Marrowvale::UI::Framework::Of(engine).localize = [this](const std::string& key) {
        return texts.GetLocalizedString(key);
    };
    auto& preferences = Marrowvale::Preferences::Of(engine);
    // The device keeps its configurations longer than the player his caches.
    const std::shared_ptr<const Metagame::ConfigCollection> configs(std::shared_ptr<void>(), &device.Configs());
    caches = CacheCollection::MockCaches({clock, preferences, device.Match().configuration, texts}, configs,
                                         std::make_shared<Metagame::Player>(preferences, "dev", "", "development-player"));
    for (const Metagame::ServerItem& card : Metagame::StarterDeck(configs->ItemsConfig)) {
        caches->PlayerInventoryCache.EarnItem(card.Id, 1);
        caches->PlayerInventoryCache.EquipItem(card.Id);
    }
}

}  // namespace App
