#pragma once

#include <string>

#include "core/util/NumberText.h"
#include "platform/math/Mathf.h"

// Formatters for the values of attributes on the screens. They have no state, so DisplayerOf shares one of each.
namespace Metagame {

class IUIAttributeDisplayer {
public:
    virtual ~IUIAttributeDisplayer() = default;
    virtual std::string GetDisplayFormatted(float value) const = 0;
};

// Rounds to a whole number, like "5".
class UISpeedDisplayFormatter : public IUIAttributeDisplayer {
public:
    std::string GetDisplayFormatted(float value) const override { return Utils::FormatNumber(value); }
};
class UIResponseAndRecoverDisplayFormatter final : public UISpeedDisplayFormatter {};

// Formats metres like "1.80m".
class UIDistanceDisplayFormatter final : public IUIAttributeDisplayer {
public:
    std::string GetDisplayFormatted(float value) const override {
        return Utils::FormatNumber(value, {.leastDecimals = 2, .mostDecimals = 2, .hasOwnSigns = true}) + "m";
    }
};

// Formats seconds as milliseconds, like "250 ms".
class UIMillisecondsDisplayFormatter final : public IUIAttributeDisplayer {
public:
    std::string GetDisplayFormatted(float value) const override { return Utils::FormatNumber(value * 1000.0f) + " ms"; }
};

// Formats a number like "1.5".
class UIFloatDisplayFormatter final : public IUIAttributeDisplayer {
public:
    std::string GetDisplayFormatted(float value) const override { return Utils::FormatFixed(value, 1); }
};

// Cuts off the decimals.
class UIIntegerDisplayFormatter final : public IUIAttributeDisplayer {
public:
    std::string GetDisplayFormatted(float value) const override {
        return std::to_string(Platform::Mathf::TruncateToInt(value));
    }
};

// Formats a large number like "12,345".
class UIIntegerThousandSeparatorFormatter final : public IUIAttributeDisplayer {
public:
    std::string GetDisplayFormatted(float value) const override {
        return Utils::FormatNumber(value, {.isGrouped = true});
    }
};

// Formats a fraction like "25%".
class UIPercentageDisplayFormatter final : public IUIAttributeDisplayer {
public:
    std::string GetDisplayFormatted(float value) const override {
        return std::to_string(Platform::Mathf::TruncateToInt(value * 100.0f)) + "%";
    }
};

// Formats an increase like "+3".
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
