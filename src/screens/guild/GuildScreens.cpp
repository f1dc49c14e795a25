#include "screens/guild/GuildScreens.h"

#include "court/hud/emoji/UIEmojiAssetsFactory.h"
#include "metagame/caches/CacheCollection.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/guild/GuildLogo.h"
#include "screens/guild/UIGuildViewController.h"
#include "screens/guild/founding/UIGuildCreatePopupViewController.h"
#include "screens/guild/home/GuildChatList.h"
#include "screens/guild/list/UIGuildListViewCell.h"
#include "screens/guild/members/UIGuildInfoMemberViewCell.h"
#include "screens/guild/members/UIGuildInfoPopupViewController.h"
#include "screens/guild/pickers/UIPictureSelectViewController.h"
#include "screens/hub/UILockedPageViewController.h"

namespace Marrowvale {

namespace {

using PageRequest = HubPageRequest<HubTab::Guild>;

// Creates the hub's guild page. It's unlocked together with the shop, and until then, the player gets a locked page
// instead.
PageRequest::Screen& CreatePage(UIViewControllerFactory& screens, const PageRequest& request) {
    auto& framework = UI::Framework::Of(screens.services.engine);
    if (!screens.services.caches.PlayerCache.IsShopUnlocked())
        return framework.Create<UILockedPageViewController>("LockedGuildView", screens, request.hub, "GuildLocked");
    return framework.Create<UIGuildViewController>("GuildView", screens, request);
}

UI::ViewController& CreateEmojiSelect(UIViewControllerFactory& screens, const EmojiSelectRequest& request) {
    auto& engine = screens.services.engine;
    const auto& emojis = ServiceOf<UIEmojiAssetsFactory>(engine);
    UIPictureSelectViewController::Choice choice;
    for (const UIEmojiData& emoji : emojis.GetAllEmojiData()) choice.names.push_back(emoji.emojiId);
    choice.show = [&emojis](UIPictureCellView& cell, const std::string& name) {
        cell.picture->SetSprite(emojis.GetEmojiSprite(name));
    };
    choice.onChosen = request.onChosen;
    return UI::Framework::Of(engine).Create<UIPictureSelectViewController>("GuildEmojiSelectView", std::move(choice));
}

// Creates the popup in which the player chooses a guild's logo. It offers every emblem in every colour.
UI::ViewController& CreateGuildLogoSelect(UIViewControllerFactory& screens, const GuildLogoSelectRequest& request) {
    auto& engine = screens.services.engine;
    const auto& logos = ServiceOf<PeopleArt>(engine).guildLogos;
    UIPictureSelectViewController::Choice choice;
    for (const auto& logo : logos.GuildLogos) {
        for (const auto& color : logos.GuildColors) choice.names.push_back(logos.GetFullName(logo, color));
    }
    choice.current = request.logo;
    choice.show = [](UIPictureCellView& cell, const std::string& name) {
        ShowGuildLogo(*cell.background, *cell.picture, name);
    };
    choice.onChosen = request.onChosen;
    return UI::Framework::Of(engine).Create<UIPictureSelectViewController>("GuildLogoSelectView", std::move(choice));
}

}  // namespace

SharedGuild NewGuild() {
    constexpr int32_t UsualMin = 100;  // default for the number of trophies that players need to join
    return std::make_shared<Metagame::GuildData>(Metagame::GuildData{.Open = true, .Metadata = {.Min = UsualMin}});
}

void AddGuildScreens(UIViewControllerFactory& screens) {
    screens.AddBehaviours<UIGuildViewButton, GuildChatList, GuildChatLeftItemView, GuildChatRightItemView,
                          GuildChatEmoticonItemView, GuildChatNoticeItemView, GuildChatJoinItemView,
                          GuildChatEnergyItemView, GuildChatReqEnergyItemView, UIGuildListViewCell,
                          UIGuildInfoMemberViewCell, UIPictureCellView>();
    screens.Add<PageRequest>(CreatePage);
    screens.Add<GuildInfoRequest, UIGuildInfoPopupViewController>("GuildInfoPopupView");
    screens.Add<GuildCreateRequest, UIGuildCreatePopupViewController>("GuildCreatePopupView");
    screens.Add<EmojiSelectRequest>(CreateEmojiSelect);
    screens.Add<GuildLogoSelectRequest>(CreateGuildLogoSelect);
}

}  // namespace Marrowvale
