#pragma once

#include <string>

#include "core/device/Preferences.h"

// The device's store for secrets. Here they are in the preferences, whose file is encrypted.
namespace Marrowvale::Keychain {

inline void Clear() {}  // nothing to do: all secrets are in the preferences

}  // namespace Marrowvale::Keychain

namespace Utils {

// A single secret, stored under the name of its service.
class KeychainItemWrapper {
public:
    KeychainItemWrapper(Marrowvale::Preferences& preferences, std::string service)
        : preferences(preferences), service(std::move(service)) {}

    std::string GetValue() const { return preferences.GetString(service); }
    void SetValue(const std::string& value) {
        preferences.SetString(service, value);
        preferences.Save();
    }
    void Reset() {
        preferences.DeleteKey(service);
        preferences.Save();
    }

private:
    Marrowvale::Preferences& preferences;
    std::string service;
};

}  // namespace Utils
