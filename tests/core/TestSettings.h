#pragma once

#include "core/config/BuildSettings.h"

// Settings that are the same on every run. Put this at the top of a test that touches ciphers or hashed names.
inline void UseTestSettings() {
    Marrowvale::BuildSettings settings = Marrowvale::BuildSettings::MakeDevelopmentSet();
    settings.passPhrase = "test-pass-phrase";
    settings.cipherSalt = "5be2913cd740a61f";
    settings.nameSalt = "test-name-salt";
    settings.scrambleByte = 0x5a;
    settings.preferencesKey = "test-preferences";
    Marrowvale::BuildSettings::SetCurrent(settings);
}
