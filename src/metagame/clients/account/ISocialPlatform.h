#pragma once

#include <functional>
#include <string>

namespace Metagame {

// The user who is signed in to a platform such as Google Play on this device.
struct SocialUser {
    std::string id;
    std::string userName;
    bool authenticated = false;
};

// Lets the player sign in to a platform such as Google Play. Each callback runs once, on the main thread.
class ISocialPlatform {
public:
    virtual ~ISocialPlatform() = default;

    virtual bool CanSignIn() const { return true; }
    virtual SocialUser LocalUser() const = 0;
    // Asks the player to sign in. On success, `status` is empty. Otherwise it names the reason, such as "Canceled".
    virtual void Authenticate(std::function<void(const std::string& status)> done) = 0;
    // Requests a token that proves to the back-end who the user is. Passes an empty token if there is none.
    virtual void RequestToken(std::function<void(const std::string& token)> done) = 0;
};

// Used on devices that have no platform to sign in to.
class NullSocialPlatform final : public ISocialPlatform {
public:
    bool CanSignIn() const override { return false; }
    SocialUser LocalUser() const override { return {}; }
    void Authenticate(std::function<void(const std::string&)> done) override { done("NotSupported"); }
    void RequestToken(std::function<void(const std::string&)> done) override { done(""); }
};

}  // namespace Metagame
