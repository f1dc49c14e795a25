#pragma once

#include "core/config/BuildSettings.h"

// Sets fixed keys and salts for encryption and for hashed names, which are random by default. Call this at the start of
// tests whose results depend on them.
inline void UseTestSettings() {
    Marrowvale::BuildSettings settings = Marrowvale::BuildSettings::MakeDevelopmentSet();
    settings.passPhrase = "test-pass-phrase";
    settings.cipherSalt = "5be2913cd740a61f";
    settings.nameSalt = "test-name-salt";
    settings.scrambleByte = 0x5a;
    settings.preferencesKey = "test-preferences";
    Marrowvale::BuildSettings::SetCurrent(settings);
}
