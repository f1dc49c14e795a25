#pragma once

#include <functional>
#include <string>

namespace Metagame {

// The device's user, as known to a platform such as Google Play.
struct SocialUser {
    std::string id;
    std::string userName;
    bool authenticated = false;
};

// Sign-in with a platform's account. Callbacks run once, on the main thread.
class ISocialPlatform {
public:
    virtual ~ISocialPlatform() = default;

    virtual bool CanSignIn() const { return true; }
    virtual SocialUser LocalUser() const = 0;
    // Asks the player to sign in. The status is empty on success; otherwise it names the reason, such as "Canceled".
    virtual void Authenticate(std::function<void(const std::string& status)> done) = 0;
    // Requests a token that proves the user's identity to the back-end. The token is empty if there is none.
    virtual void RequestToken(std::function<void(const std::string& token)> done) = 0;
};

// For devices without a platform to sign in to.
class NullSocialPlatform final : public ISocialPlatform {
public:
    bool CanSignIn() const override { return false; }
    SocialUser LocalUser() const override { return {}; }
    void Authenticate(std::function<void(const std::string&)> done) override { done("NotSupported"); }
    void RequestToken(std::function<void(const std::string&)> done) override { done(""); }
};

}  // namespace Metagame
