#pragma once

#include <functional>
#include <string>

namespace Metagame {

// Who uses the device, as a platform knows him.
struct SocialUser {
    std::string id;
    std::string userName;
    bool authenticated = false;
};

// A platform's own sign-in. It calls back on the main thread, once.
class ISocialPlatform {
public:
    virtual ~ISocialPlatform() = default;

    virtual bool CanSignIn() const { return true; }
    virtual SocialUser LocalUser() const = 0;
    // Asks the player. An empty status is a success; any other tells what became of it, such as "Canceled".
    virtual void Authenticate(std::function<void(const std::string& status)> done) = 0;
    // By which the back-end can make sure who he is. Empty when there is none.
    virtual void RequestToken(std::function<void(const std::string& token)> done) = 0;
};

// For a device on which nobody can sign in.
class NullSocialPlatform final : public ISocialPlatform {
public:
    bool CanSignIn() const override { return false; }
    SocialUser LocalUser() const override { return {}; }
    void Authenticate(std::function<void(const std::string&)> done) override { done("NotSupported"); }
    void RequestToken(std::function<void(const std::string&)> done) override { done(""); }
};

}  // namespace Metagame
