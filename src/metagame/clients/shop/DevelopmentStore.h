#pragma once

#include "core/net/UniqueIdUtil.h"
#include "metagame/clients/shop/IStore.h"

namespace Metagame {

// Sells everything for nothing. Only a back-end for development takes its receipts.
class DevelopmentStore final : public IStore {
public:
    void LoadProducts(const std::vector<std::string>&, std::function<void(const Prices&)> loaded) override {
        loaded({});
    }
    void Buy(const std::string&, std::function<void(const std::string&)> success, std::function<void()>,
             std::function<void(const std::string&)>) override {
        success("test:" + Utils::UniqueIdUtil::Generate().ToString());
    }
};

}  // namespace Metagame
