#pragma once

#include <memory>
#include <string>

#include "platform/loop/Event.h"
#include "platform/scene/Ref.h"

namespace Metagame {
class ShopClient;
}

namespace Marrowvale {

class UIViewControllerFactory;

// Sells the paid part of a pass. Events report the result. If the player cancels the purchase, neither Succeeded nor
// Failed is raised, and RequestPurchase() can be called again.
class UIPassCardPurchaseHandler final : public Platform::Tracked {
public:
    // `screens` must outlive this object.
    UIPassCardPurchaseHandler(UIViewControllerFactory& screens, std::string productId);
    ~UIPassCardPurchaseHandler() override;

    Platform::Event<> Requested, Succeeded, Failed;

    void RequestPurchase();
    void ShowPurchaseError() const;

private:
    UIViewControllerFactory& screens;
    const std::unique_ptr<Metagame::ShopClient> shop;
    const std::string productId;
};

}  // namespace Marrowvale
