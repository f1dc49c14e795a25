#pragma once

#include <string>

#include "core/util/NumberText.h"
#include "platform/math/Mathf.h"

// Classes that format the values of attributes for the screens. They have no state, so DisplayerOf returns one shared
// object of each class.
namespace Metagame {

class IUIAttributeDisplayer {
public:
    virtual ~IUIAttributeDisplayer() = default;
    virtual std::string GetDisplayFormatted(float value) const = 0;
};

// Rounds the value to a whole number, such as "5".
class UISpeedDisplayFormatter : public IUIAttributeDisplayer {
public:
    std::string GetDisplayFormatted(float value) const override { return Utils::FormatNumber(value); }
};
class UIResponseAndRecoverDisplayFormatter final : public UISpeedDisplayFormatter {};

// Formats a length in metres, such as "1.80m".
class UIDistanceDisplayFormatter final : public IUIAttributeDisplayer {
public:
    std::string GetDisplayFormatted(float value) const override {
        return Utils::FormatNumber(value, {.leastDecimals = 2, .mostDecimals = 2, .usesLocalSeparators = true}) + "m";
    }
};

// Converts seconds to milliseconds, such as "250 ms".
class UIMillisecondsDisplayFormatter final : public IUIAttributeDisplayer {
public:
    std::string GetDisplayFormatted(float value) const override { return Utils::FormatNumber(value * 1000.0f) + " ms"; }
};

// Formats a number with one decimal, such as "1.5".
class UIFloatDisplayFormatter final : public IUIAttributeDisplayer {
public:
    std::string GetDisplayFormatted(float value) const override { return Utils::FormatFixed(value, 1); }
};

// Formats a number without its decimals.
class UIIntegerDisplayFormatter final : public IUIAttributeDisplayer {
public:
    std::string GetDisplayFormatted(float value) const override {
        return std::to_string(Platform::Mathf::TruncateToInt(value));
    }
};

// Formats a large number with separators, such as "12,345".
class UIIntegerThousandSeparatorFormatter final : public IUIAttributeDisplayer {
public:
    std::string GetDisplayFormatted(float value) const override {
        return Utils::FormatNumber(value, {.isGrouped = true});
    }
};

// Formats a fraction as a percentage, such as "25%".
class UIPercentageDisplayFormatter final : public IUIAttributeDisplayer {
public:
    std::string GetDisplayFormatted(float value) const override {
        return std::to_string(Platform::Mathf::TruncateToInt(value * 100.0f)) + "%";
    }
};

// Formats an increase with a plus sign, such as "+3".
class UIPlusDisplayFormatter final : public IUIAttributeDisplayer {
public:
    std::string GetDisplayFormatted(float value) const override {
        return "+" + std::to_string(Platform::Mathf::TruncateToInt(value));
    }
};

// Returns the shared instance of a formatter.
template <class Displayer>
const IUIAttributeDisplayer& DisplayerOf() {
    static const Displayer displayer;
    return displayer;
}

}  // namespace Metagame
