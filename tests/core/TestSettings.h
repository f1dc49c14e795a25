#pragma once

#include "core/config/BuildSettings.h"

// Uses settings that are the same in every run. Call this at the start of a test that uses ciphers or hashed names.
inline void UseTestSettings() {
    Marrowvale::BuildSettings settings = Marrowvale::BuildSettings::MakeDevelopmentSet();
    settings.passPhrase = "test-pass-phrase";
    settings.cipherSalt = "5be2913cd740a61f";
    settings.nameSalt = "test-name-salt";
    settings.scrambleByte = 0x5a;
    settings.preferencesKey = "test-preferences";
    Marrowvale::BuildSettings::SetCurrent(settings);
}
