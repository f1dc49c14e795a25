#pragma once

#include <functional>
#include <string>

namespace Marrowvale::UI {

// A short text on a match's screen that goes by itself.
class IGameplayShortLivedMessageViewController {
public:
    virtual ~IGameplayShortLivedMessageViewController() = default;
    virtual float AnimationTime() const = 0;  // seconds that it is there, once it has its text
    virtual void Setup(const std::string& message, std::function<void()> onGone) = 0;
    virtual void DestroyView() = 0;
};

}  // namespace Marrowvale::UI
