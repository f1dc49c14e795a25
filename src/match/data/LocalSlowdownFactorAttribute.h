#pragma once

#include "core/device/Preferences.h"

namespace Metagame {

// Stores the slowdown factor of the latest match that was found for the player. The screens that show cards scale the
// attribute bars by this factor.
class LocalSlowdownFactorAttribute {
public:
    // The preferences must outlive this object.
    explicit LocalSlowdownFactorAttribute(Marrowvale::Preferences& preferences)
        : preferences(preferences), value(preferences.GetFloat(Key, 1.02f)) {}

    float Value() const { return value; }
    void SetValue(float factor) {
        value = factor;
        preferences.SetFloat(Key, factor);
        preferences.Save();
    }

private:
    static constexpr const char* Key = "local_slowdown_factor";

    Marrowvale::Preferences& preferences;
    float value;
};

}  // namespace Metagame
