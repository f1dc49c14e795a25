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

// Functions that parse the values of attributes in view templates. If a value is invalid, they throw an InvalidValue,
// which contains a description of what they expected.
namespace Platform::Values {

struct InvalidValue {
    std::string expected;
};

// Splits a text at its commas.
std::vector<std::string_view> Parts(std::string_view text);

void Read(std::string_view text, float& value);
void Read(std::string_view text, int& value);
void Read(std::string_view text, bool& value);  // "yes" or "no"; an attribute without a value has the value "yes"
void Read(std::string_view text, std::string& value);
void Read(std::string_view text, Color& value);           // a name or hexadecimal digits; see ColorNames
void Read(std::string_view text, Vector2& value);         // "3,4"; a single number is used for both
void Read(std::string_view text, Vector3& value);         // "1,0,2"; a single number is used for all
void Read(std::string_view text, Rect& value);            // "X,Y,WIDTH,HEIGHT"
void Read(std::string_view text, Gradient& value);        // "white>ball@0.3>white/0": colours, which can have positions
void Read(std::string_view text, AnimationCurve& value);  // "0:1,0.5:2": pairs of a time and a value
void Read(std::string_view text, Padding& value);  // one number for all edges, or SIDES,ENDS, or LEFT,TOP,RIGHT,BOTTOM

template <class T>
T As(std::string_view text) {
    T value{};
    Read(text, value);
    return value;
}

// Parses a number and a colour, such as "12,navy".
void ReadPair(std::string_view text, float& number, Color& color, const char* expected);
// Parses a size such as "400x120". A single number is used for the width and the height.
Vector2 Size(std::string_view text);
// Parses an alignment such as "left", "top-left" or "center". In the result, 0 means left or top, and 1 means right or
// bottom.
Vector2 Alignment(std::string_view text);

}  // namespace Platform::Values
