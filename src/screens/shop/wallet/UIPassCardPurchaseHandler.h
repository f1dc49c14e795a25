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

// Sells the part of a pass that is paid for, and tells those who offer it what comes of it. Who changes his mind is
// heard of no more; he may be asked again.
class UIPassCardPurchaseHandler final : public Platform::Tracked {
public:
    // The screens must outlive it.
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
