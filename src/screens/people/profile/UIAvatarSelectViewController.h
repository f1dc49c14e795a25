#pragma once

#include "metagame/clients/account/PlayerClient.h"
#include "platform/data/Fields.h"
#include "screens/people/PeopleScreens.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/widgets/Button.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

// One of the pictures that the player can choose.
class UIAvatarRowCellView final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::SceneObject> tile, selectSprite;
    Platform::Ref<Platform::Picture> avatarSprite;

    FIELDS(tile, selectSprite, avatarSprite)
};

class UIAvatarSelectView final : public UI::CanvasView {
public:
    Platform::Ref<UIFxActionPlayer> transitionEnter;
    Platform::Ref<Platform::SceneObject> avatars;
    const Platform::ViewTemplate* cell = nullptr;
    Platform::Ref<Platform::Button> close;

    FIELDS_AFTER(CanvasView, transitionEnter, avatars, cell, close)
};

// Lets the player choose the picture that other players see. The first tap on a picture chooses it and closes the
// screen.
class UIAvatarSelectViewController final : public UI::PopupViewController<UIAvatarSelectView> {
public:
    UIAvatarSelectViewController(UIAvatarSelectView& view, UIViewControllerFactory& screens,
                                 const AvatarSelectRequest& request);

    void Back() override {}

private:
    void AddAvatar(const std::string& name, bool isSelected);

    const AvatarSelectRequest request;
    const std::unique_ptr<Metagame::PlayerClient> player;
    std::vector<Platform::Ref<UIAvatarRowCellView>> cells;
};

}  // namespace Marrowvale
