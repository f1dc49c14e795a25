#pragma once

namespace Audio {

// What a button sounds like when it is clicked.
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
