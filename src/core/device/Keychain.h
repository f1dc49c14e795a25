#pragma once

#include <string>

#include "core/device/Preferences.h"

// Stores secrets on the device. They are kept in the preferences, whose file is encrypted.
namespace Marrowvale::Keychain {

inline void Clear() {}  // does nothing, because clearing the preferences also deletes the secrets

}  // namespace Marrowvale::Keychain

namespace Utils {

// A single secret, which is identified by the name of the service that it is for.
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
