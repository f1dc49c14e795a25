#pragma once

#include <boost/json/fwd.hpp>
#include <functional>

#include "platform/loop/Event.h"

namespace Metagame {

// Lets screens observe a cache. T is the cache's read-only interface.
//
//   observation = caches->PlayerCache.AddCacheObserverCallback([this](auto& player) {
//       Show(player.SoftCurrency());
//   });
template <class T>
class ICacheDelegate {
public:
    using CacheChanged = std::function<void(T& cache)>;

    virtual ~ICacheDelegate() = default;
    // Calls the callback whenever the cache changes, until the subscription is destroyed. Also calls it once
    // immediately, unless `addOnly` is true.
    virtual Platform::Subscription AddCacheObserverCallback(CacheChanged cacheChanged, bool addOnly = false) = 0;
};

// The base class of caches. A cache holds data that the back-end has sent about the player. It is updated from JSON, or
// by the classes in metagame/clients. Screens read it through the interface T.
template <class T>
class MetagameCache : public T {
public:
    // Updates the cache from JSON that the back-end has sent. `data` is null if the back-end sent nothing for this
    // cache. Throws a DataError if the JSON is invalid. The cache might then be partly updated, but the observers
    // aren't notified.
    virtual void UpdateCache(const boost::json::value& data) = 0;

    Platform::Subscription AddCacheObserverCallback(typename T::CacheChanged cacheChanged,
                                                    bool addOnly = false) override {
        if (!addOnly) cacheChanged(*this);
        return changed.Add([this, cacheChanged = std::move(cacheChanged)] { cacheChanged(*this); });
    }

protected:
    void NotifyObservers() { changed(); }

private:
    Platform::Event<> changed;  // no argument, so that all caches share one template instantiation
};

}  // namespace Metagame
