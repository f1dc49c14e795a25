#pragma once

namespace Audio {

// The sound that a button plays when it's clicked.
enum class ButtonAudioType {
    None = -1,
    Default,
    Back,
    Cancel,
    Confirm,
    Blocked,
    Play,
    Select,
    ShopConfirm,
    ShopSelect,
    Equip,
    EquipString,
};

}  // namespace Audio
