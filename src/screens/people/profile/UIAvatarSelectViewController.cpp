#include "screens/people/profile/UIAvatarSelectViewController.h"

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "model/download/ConfigCollection.h"
#include "scene/art/PeopleArt.h"
#include "screens/UIViewControllerFactory.h"

namespace Marrowvale {

UIAvatarSelectViewController::UIAvatarSelectViewController(UIAvatarSelectView& view, UIViewControllerFactory& screens,
                                                           const AvatarSelectRequest& request)
    : PopupViewController(view), request(request), player(screens.services.clients.CreateMetagamePlayerClient()) {
    const std::string& own = screens.services.caches.PlayerCache.AvatarName();
    for (const auto* character :
         screens.services.configs.ItemsConfig.GetAllItemsOfType(Metagame::ItemType::Character)) {
        AddAvatar(character->Id(), character->Id() == own);
    }
    for (const auto& avatar : ServiceOf<PeopleArt>(GetEngine()).avatars.Avatars) {
        // Skip the default picture, because it looks the same as another one.
        if (avatar.AvatarName == Metagame::AvatarsCollection::DEFAULT_AVATAR) continue;
        AddAvatar(avatar.AvatarName, avatar.AvatarName == own);
    }
    Subscribe(view.close->onClick, [this] { Leave(); });
}

void UIAvatarSelectViewController::AddAvatar(const std::string& name, bool isSelected) {
    // Pictures of characters have no background colour of their own, so each one gets the next colour in this list. The
    // list has six colours so that neighbours differ in rows of four pictures.
    constexpr const char* Tiles[] = {"sky", "orange", "pink", "green", "violet", "coral"};
    const PeopleArt& art = ServiceOf<PeopleArt>(GetEngine());
    const auto* animal = art.avatars.Get(name);
    auto& cell = TView().cell->Create<UIAvatarRowCellView>(*TView().avatars);
    UI::Framework::Of(GetEngine())
        .Views()
        .Repaint(*cell.tile, "Avatar." + (animal ? animal->Tile : Tiles[cells.size() % std::size(Tiles)]));
    cell.avatarSprite->SetSprite(art.Avatar(name));
    cell.selectSprite->SetActive(isSelected);
    cells.push_back(&cell);
    Subscribe(cell.Object().Get<Platform::Button>()->onClick, [this, name, &cell] {
        if (!IsReady()) return;
        for (const auto& other : cells) other->selectSprite->SetActive(other.Get() == &cell);
        player->ChangeAvatar(name, request.onChanged);
        Leave();
    });
}

}  // namespace Marrowvale
