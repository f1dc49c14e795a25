#include "stage/ui/widgets/Toggle.h"

namespace Platform {

void Toggle::SetOn(bool value) {
    if (value == isOn) return;
    isOn = value;
    ShowState();
    onChanged(isOn);
}

}  // namespace Platform
