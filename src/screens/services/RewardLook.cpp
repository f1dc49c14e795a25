#include "screens/services/RewardLook.h"

#include "core/util/Localization.h"
#include "core/util/NumberText.h"
#include "model/download/ConfigCollection.h"
#include "scene/art/ItemAssetsManager.h"
#include "stage/ui/Ui.h"

namespace Marrowvale {

std::vector<RewardLook> DescribeReward(const ScreenServices& services, const Metagame::PackRewardInfo& reward) {
    using enum RewardLook::Kind;
    const auto& art = Metagame::ItemAssetsManager::Of(services.engine);
    std::vector<RewardLook> things;
    const auto add = [&](RewardLook::Kind kind, int32_t count, std::string name, auto picture, std::string id = "") {
        if (count <= 0) return;
        const std::string number = "x" + Utils::FormatNumber(static_cast<double>(count), {.isGrouped = true});
        things.push_back({kind, number, std::move(name), std::move(picture), std::move(id), count});
    };
    const auto plain = [&](const char* picture) { return Platform::Ui::Of(services.engine).sprites.Load(picture); };
    add(Gems, reward.HardCurrency, services.texts.GetLocalizedString("prize_gems"), plain("gem"));
    add(Coins, reward.SoftCurrency, services.texts.GetLocalizedString("ranking_column_coins"), plain("coin"));
    for (const auto& [id, count] : reward.Items) {
        if (services.configs.ItemsConfig.HasItem(id)) add(Item, count, art.GetItemName(id), art.GetItemSprite(id), id);
    }
    for (const std::string& id : reward.Skins) {
        const Metagame::SkinConfigInfo& skin = services.configs.SkinsConfig.GetSkinConfig(id);
        const std::string& character = skin.EquippableItemId;
        const std::string wearer = art.GetItemName(character);
        things.push_back({Skin, wearer, services.texts.GetName(skin.SkinLocalizationKey, {wearer}),
                          art.GetCharacterSpriteBySkin(character, id, Metagame::ItemAssetsManager::CharacterPose::Face),
                          id});
    }
    add(Tickets, reward.BullseyeTickets, services.texts.GetLocalizedString("prize_tickets"), plain("ticket"));
    return things;
}

}  // namespace Marrowvale
