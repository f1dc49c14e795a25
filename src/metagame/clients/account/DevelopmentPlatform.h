#pragma once

#include <cstdlib>

#include "core/config/BuildSettings.h"
#include "core/device/Preferences.h"
#include "metagame/clients/account/ISocialPlatform.h"

namespace Metagame {

// Signs in with the name of this machine's current user, without asking the player. Only a back-end in test mode
// accepts this.
class DevelopmentPlatform final : public ISocialPlatform {
public:
    explicit DevelopmentPlatform(Marrowvale::Preferences& preferences) : preferences(preferences) {
        if (const char* user = std::getenv("USER")) userName = user;
    }

    bool CanSignIn() const override { return Marrowvale::BuildSettings::Current().IsBackendOnThisMachine(); }
    SocialUser LocalUser() const override {
        if (!preferences.GetInt(Key)) return {};
        return {.id = userName.empty() ? "player" : userName, .userName = userName, .authenticated = true};
    }
    void Authenticate(std::function<void(const std::string&)> done) override {
        preferences.SetInt(Key, 1);
        preferences.Save();
        done("");
    }
    void RequestToken(std::function<void(const std::string&)> done) override { done("test:" + LocalUser().id); }

private:
    static constexpr const char* Key = "developmentSignIn";
    Marrowvale::Preferences& preferences;
    std::string userName;  // empty if unknown
};

}  // namespace Metagame
