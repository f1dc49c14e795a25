#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/math/AnimationCurve.h"
#include "platform/math/Gradient.h"
#include "platform/math/Rect.h"
#include "platform/math/Vector3.h"
#include "stage/ui/layout/Padding.h"

// The values that templates are written with. Each function throws an InvalidValue that tells what it expected.
namespace Platform::Values {

struct InvalidValue {
    std::string expected;
};

// Split at the commas.
std::vector<std::string_view> Parts(std::string_view text);

void Read(std::string_view text, float& value);
void Read(std::string_view text, int& value);
void Read(std::string_view text, bool& value);  // yes, no; a name alone is a yes
void Read(std::string_view text, std::string& value);
void Read(std::string_view text, Color& value);           // see ColorNames
void Read(std::string_view text, Vector2& value);         // "3,4", or one number for both
void Read(std::string_view text, Vector3& value);         // "1,0,2", or one number for all
void Read(std::string_view text, Rect& value);            // "X,Y,WIDTH,HEIGHT"
void Read(std::string_view text, Gradient& value);        // "white>ball@0.3>white/0": colours, and where they are
void Read(std::string_view text, AnimationCurve& value);  // "0:1,0.5:2": times and values
void Read(std::string_view text, Padding& value);         // all; sides, top and bottom; left, top, right, bottom

template <class T>
T As(std::string_view text) {
    T value{};
    Read(text, value);
    return value;
}

// "12,navy"
void ReadPair(std::string_view text, float& number, Color& color, const char* expected);
// "400x120", or one number for both.
Vector2 Size(std::string_view text);
// "left", "top-left", "center": 0 is left and up, 1 right and down.
Vector2 Alignment(std::string_view text);

}  // namespace Platform::Values
