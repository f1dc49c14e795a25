#pragma once

#include <functional>
#include <string>

namespace Marrowvale::UI {

// A short text on a match's screen. It disappears automatically.
class IGameplayShortLivedMessageViewController {
public:
    virtual ~IGameplayShortLivedMessageViewController() = default;
    virtual float AnimationTime() const = 0;  // in seconds; call Setup() first
    virtual void Setup(const std::string& message, std::function<void()> onGone) = 0;
    virtual void DestroyView() = 0;
};

}  // namespace Marrowvale::UI
