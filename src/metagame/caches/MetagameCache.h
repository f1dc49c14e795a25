#pragma once

#include <boost/json/fwd.hpp>
#include <functional>

#include "platform/loop/Event.h"

namespace Metagame {

// Lets screens follow a cache. T is the cache as they see it.
//
//   observation = caches->PlayerCache.AddCacheObserverCallback([this](auto& player) {
//   Show(player.SoftCurrency()); });
template <class T>
class ICacheDelegate {
public:
    using CacheChanged = std::function<void(T& cache)>;

    virtual ~ICacheDelegate() = default;
    // Calls back at every change, and, unless addOnly, at once. Ends with the subscription.
    virtual Platform::Subscription AddCacheObserverCallback(CacheChanged cacheChanged, bool addOnly = false) = 0;
};

// What a player owns, as the back-end last told it. Filled from JSON, changed by the clients of the back-end,
// and read through the interface T.
template <class T>
class MetagameCache : public T {
public:
    // Takes a payload over, or null where there was none. Throws a DataError for one that is not as it should
    // be; what was read before stays then, and nobody is notified.
    virtual void UpdateCache(const boost::json::value& data) = 0;

    Platform::Subscription AddCacheObserverCallback(typename T::CacheChanged cacheChanged,
                                                    bool addOnly = false) override {
        if (!addOnly) cacheChanged(*this);
        return changed.Add([this, cacheChanged = std::move(cacheChanged)] { cacheChanged(*this); });
    }

protected:
    void NotifyObservers() { changed(); }

private:
    Platform::Event<> changed;  // one kind for all caches: each would be compiled wherever caches are read
};

}  // namespace Metagame
