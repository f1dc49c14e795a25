#include "screens/tutorial/UINewCharacterTutorialViewController.h"

#include "platform/loop/Engine.h"
#include "scene/art/ItemAssetsManager.h"

using namespace Marrowvale;
using namespace Platform;

void UINewCharacterTutorialView::OnStart() {
    constexpr float Seconds = 1.0f, Smallest = 0.2f;
    const Vector3 from = card->transform.Position(), to = target->transform.Position();
    const auto fly = [this, from, to](float share) {
        const float scale = Mathf::Lerp(1.0f, Smallest, share);
        card->transform.localScale = {scale, scale, 1.0f};
        card->transform.SetPosition(from + (to - from) * share);
    };
    GetEngine().tweens.FromTo(0.0f, 1.0f, Seconds, fly).SetObject(*this).OnComplete([this] {
        if (closeAction) closeAction();
    });
}

UINewCharacterTutorialViewController::UINewCharacterTutorialViewController(UINewCharacterTutorialView& view,
                                                                           const std::string& characterId)
    : ViewControllerImplementation(view) {
    const auto& art = Metagame::ItemAssetsManager::Of(GetEngine());
    view.iconImg->SetSprite(art.GetFullBodySprite(characterId));
    view.nameText->SetText(art.GetItemName(characterId));
    view.closeAction = [this] { Close(); };
}
