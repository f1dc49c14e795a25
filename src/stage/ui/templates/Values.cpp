/*
 * Converts attribute texts into numbers, colours, vectors, curves and other typed values. The
 * compound formats are cut at their separators, and each piece goes to the `Read` overload for its
 * simpler type, so the innermost reader that rejects a piece decides what the error says. An
 * `InvalidValue` carries no file or line, so callers have to add the place. Compound values are
 * partly written in place: if a later piece is invalid, the fields before it have already changed.
 */
#include "stage/ui/templates/Values.h"

#include "platform/data/ParseNumber.h"
#include "stage/ui/drawing/ColorNames.h"

namespace Platform::Values {

namespace {

// Assigns only after the parse has succeeded, so `value` keeps its old content if the text is
// invalid.
template <class T>
void ReadNumber(std::string_view text, T& value, const char* expected) {
    const auto number = ParseNumber<T>(text);
    if (!number) throw InvalidValue{expected};
    value = *number;
}

}  // namespace

// The result always has at least one part, so callers can use front() and back() without a check.
// An empty text gives one empty part, and "3," gives "3" and an empty part. The parts point into
// the caller's text and must not outlive it.
std::vector<std::string_view> Parts(std::string_view text) {
    std::vector<std::string_view> parts;
    while (true) {
        const size_t comma = text.find(',');
        parts.push_back(text.substr(0, comma));
        if (comma == std::string_view::npos) return parts;
        text.remove_prefix(comma + 1);
    }
}

void Read(std::string_view text, float& value) { ReadNumber(text, value, "a number"); }
void Read(std::string_view text, int& value) { ReadNumber(text, value, "a whole number"); }

void Read(std::string_view text, bool& value) {
    if (text != "yes" && text != "no") throw InvalidValue{"yes or no"};
    value = text == "yes";
}

void Read(std::string_view text, std::string& value) { value = text; }

void Read(std::string_view text, Color& value) {
    const std::optional<Color> color = ColorNames::Find(text);
    if (!color) throw InvalidValue{"a colour's name or #RRGGBB"};
    value = *color;
}

void Read(std::string_view text, Vector2& value) {
    const auto parts = Parts(text);
    if (parts.size() > 2) throw InvalidValue{"two numbers"};
    // With a single number, front() and back() are the same part, so both fields get it.
    Read(parts.front(), value.x);
    Read(parts.back(), value.y);
}

void Read(std::string_view text, Vector3& value) {
    const auto parts = Parts(text);
    if (parts.size() != 1 && parts.size() != 3) throw InvalidValue{"one or three numbers"};
    Read(parts.front(), value.x);
    // The index is 1 / 2 = 0 for one part and 3 / 2 = 1 for three, so a single number also fills
    // the middle field.
    Read(parts[parts.size() / 2], value.y);
    Read(parts.back(), value.z);
}

void Read(std::string_view text, Rect& value) {
    const auto parts = Parts(text);
    if (parts.size() != 4) throw InvalidValue{"four numbers"};
    float* const fields[] = {&value.x, &value.y, &value.width, &value.height};
    for (size_t i = 0; i < 4; ++i) Read(parts[i], *fields[i]);
}

void Read(std::string_view text, Gradient& value) {
    std::vector<std::string_view> stops;
    while (true) {
        const size_t next = text.find('>');
        stops.push_back(text.substr(0, next));
        if (next == std::string_view::npos) break;
        text.remove_prefix(next + 1);
    }
    std::vector<Gradient::ColorKey> colors;
    std::vector<Gradient::AlphaKey> alphas;
    for (size_t i = 0; i < stops.size(); ++i) {
        const size_t at = stops[i].find('@');
        // Stops are spread evenly by default: three of them get the times 0, 0.5 and 1. A single
        // stop gets 0, because the formula would divide by zero. A position after "@" replaces the
        // default for its own stop only and doesn't shift the others.
        float time = stops.size() > 1 ? static_cast<float>(i) / static_cast<float>(stops.size() - 1) : 0.0f;
        if (at != std::string_view::npos) Read(stops[i].substr(at + 1), time);
        const auto color = As<Color>(stops[i].substr(0, at));
        colors.push_back({time, color});
        // Colour and opacity are separate key lists in a gradient, so each stop adds one key to
        // both, at the same time.
        alphas.push_back({time, color.a});
    }
    value = Gradient(std::move(colors), std::move(alphas));
}

void Read(std::string_view text, AnimationCurve& value) {
    std::vector<AnimationCurve::Key> keys;
    for (const std::string_view part : Parts(text)) {
        const size_t colon = part.find(':');
        if (colon == std::string_view::npos) throw InvalidValue{"TIME:VALUE,TIME:VALUE..."};
        AnimationCurve::Key& key = keys.emplace_back();
        Read(part.substr(0, colon), key.time);
        Read(part.substr(colon + 1), key.value);
    }
    value = AnimationCurve::Linear(keys);
}

void Read(std::string_view text, Padding& value) {
    const auto parts = Parts(text);
    if (parts.size() == 3 || parts.size() > 4) throw InvalidValue{"one, two or four numbers"};
    // `last` is the distance from a side to the following end, and `sides` the distance from the
    // first pair to the second. "10" reads part 0 four times. "10,4" reads the parts 0, 1, 0, 1,
    // so left and right are 10, and top and bottom are 4. Four numbers are read in their order.
    const size_t sides = parts.size() == 4 ? 2 : 0, last = parts.size() == 1 ? 0 : 1;
    Read(parts[0], value.left);
    Read(parts[last], value.top);
    Read(parts[sides], value.right);
    Read(parts[sides + last], value.bottom);
}

void ReadPair(std::string_view text, float& number, Color& color, const char* expected) {
    const auto parts = Parts(text);
    if (parts.size() != 2) throw InvalidValue{expected};
    Read(parts[0], number);
    Read(parts[1], color);
}

Vector2 Size(std::string_view text) {
    Vector2 size;
    const size_t cross = text.find('x');
    Read(text.substr(0, cross), size.x);
    // Set the height first, so that it stays equal to the width if there is no "x": "80" gives 80
    // by 80.
    size.y = size.x;
    if (cross != std::string_view::npos) Read(text.substr(cross + 1), size.y);
    return size;
}

Vector2 Alignment(std::string_view text) {
    // Each word changes only its own axis, so the other one stays centred: "top" gives 0.5,0 and
    // "top-left" gives 0,0, in either word order. "center" changes nothing, and an empty text
    // gives the centre.
    Vector2 alignment{0.5f, 0.5f};
    while (!text.empty()) {
        const size_t dash = text.find('-');
        const std::string_view word = text.substr(0, dash);
        text.remove_prefix(dash == std::string_view::npos ? text.size() : dash + 1);
        if (word == "left" || word == "right") {
            alignment.x = word == "left" ? 0.0f : 1.0f;
        } else if (word == "top" || word == "bottom") {
            alignment.y = word == "top" ? 0.0f : 1.0f;
        } else if (word != "center") {
            throw InvalidValue{"left, right, top, bottom, center, or two of them as in top-left"};
        }
    }
    return alignment;
}

}  // namespace Platform::Values
