#pragma once

#include <string>

#include "core/util/NumberText.h"
#include "platform/math/Mathf.h"

// How screens write the value of an attribute. The formatters have no state, so one serves all.
namespace Metagame {

class IUIAttributeDisplayer {
public:
    virtual ~IUIAttributeDisplayer() = default;
    virtual std::string GetDisplayFormatted(float value) const = 0;
};

// "5"
class UISpeedDisplayFormatter : public IUIAttributeDisplayer {
public:
    std::string GetDisplayFormatted(float value) const override { return Utils::FormatNumber(value); }
};
class UIResponseAndRecoverDisplayFormatter final : public UISpeedDisplayFormatter {};

// Metres: "1.80m"
class UIDistanceDisplayFormatter final : public IUIAttributeDisplayer {
public:
    std::string GetDisplayFormatted(float value) const override {
        return Utils::FormatNumber(value, {.leastDecimals = 2, .mostDecimals = 2, .hasOwnSigns = true}) + "m";
    }
};

// Seconds: "250 ms"
class UIMillisecondsDisplayFormatter final : public IUIAttributeDisplayer {
public:
    std::string GetDisplayFormatted(float value) const override { return Utils::FormatNumber(value * 1000.0f) + " ms"; }
};

// "1.5"
class UIFloatDisplayFormatter final : public IUIAttributeDisplayer {
public:
    std::string GetDisplayFormatted(float value) const override { return Utils::FormatFixed(value, 1); }
};

// Without its decimals.
class UIIntegerDisplayFormatter final : public IUIAttributeDisplayer {
public:
    std::string GetDisplayFormatted(float value) const override {
        return std::to_string(Platform::Mathf::TruncateToInt(value));
    }
};

// "12,345"
class UIIntegerThousandSeparatorFormatter final : public IUIAttributeDisplayer {
public:
    std::string GetDisplayFormatted(float value) const override {
        return Utils::FormatNumber(value, {.isGrouped = true});
    }
};

// Of a share: "25%"
class UIPercentageDisplayFormatter final : public IUIAttributeDisplayer {
public:
    std::string GetDisplayFormatted(float value) const override {
        return std::to_string(Platform::Mathf::TruncateToInt(value * 100.0f)) + "%";
    }
};

// "+3"
class UIPlusDisplayFormatter final : public IUIAttributeDisplayer {
public:
    std::string GetDisplayFormatted(float value) const override {
        return "+" + std::to_string(Platform::Mathf::TruncateToInt(value));
    }
};

// The one formatter of a kind.
template <class Displayer>
const IUIAttributeDisplayer& DisplayerOf() {
    static const Displayer displayer;
    return displayer;
}

}  // namespace Metagame
