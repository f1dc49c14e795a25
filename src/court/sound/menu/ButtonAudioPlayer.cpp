#include "court/sound/menu/ButtonAudioPlayer.h"

#include "ui/views/Framework.h"

namespace Audio::ButtonAudioPlayer {

void Init(Platform::Engine& engine) {
    auto& framework = Marrowvale::UI::Framework::Of(engine);
    const auto& player = Marrowvale::ServiceOf<MetagamePlayer>(engine);
    framework.playButtonSound = [&player](ButtonAudioType type) { PlaySound(player, type); };
    framework.playErrorMessage = [&player] { player.PlayErrorMessage(); };
}

void PlaySound(const MetagamePlayer& player, ButtonAudioType type) {
    switch (type) {
        case ButtonAudioType::Back: return player.PlayButtonBack();
        case ButtonAudioType::Cancel: return player.PlayButtonCancel();
        case ButtonAudioType::Confirm: return player.PlayButtonConfirm();
        case ButtonAudioType::Blocked: return player.PlayButtonBlocked();
        case ButtonAudioType::Play: return player.PlayButtonPlay();
        case ButtonAudioType::Select: return player.PlayButtonSelect();
        case ButtonAudioType::ShopConfirm: return player.PlayButtonShopConfirm();
        case ButtonAudioType::ShopSelect: return player.PlayButtonShopSelect();
        case ButtonAudioType::Equip: return player.PlayButtonEquip();
        case ButtonAudioType::EquipString: return player.PlayButtonEquipString();
        case ButtonAudioType::None:
        case ButtonAudioType::Default: break;
    }
    player.PlayButtonDefault();
}

}  // namespace Audio::ButtonAudioPlayer
