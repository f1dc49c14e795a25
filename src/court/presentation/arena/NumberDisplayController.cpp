#include "court/presentation/arena/NumberDisplayController.h"

namespace Gameplay {

namespace {

constexpr int32_t Dark = 12;

void Show(Platform::Renderer& number, int32_t digit) {
    static const Platform::ShaderProperty DisplayNumber("_DisplayNumber");
    number.OwnMaterial().values.Set(DisplayNumber, static_cast<float>(digit));
}

}  // namespace

void NumberDisplayController::SetNumbers(const std::vector<int32_t>& digits) {
    for (size_t place = 0; place < numbers.size(); ++place) {
        if (numbers[place]) Show(*numbers[place], place < digits.size() ? digits[place] : 0);
    }
}

void NumberDisplayController::ClearNumbers() {
    for (const auto& number : numbers) {
        if (number) Show(*number, Dark);
    }
}

}  // namespace Gameplay
