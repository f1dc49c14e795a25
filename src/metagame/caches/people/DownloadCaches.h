#pragma once

#include <map>
#include <memory>
#include <string>

#include "match/replay/ReplayInfo.h"

namespace Platform {
class Texture;
}

namespace Metagame {

// Keeps downloaded objects in memory by URL, and never removes any.
template <class T>
class DownloadCache {
public:
    // Returns the object, or null if its URL hasn't been downloaded yet.
    std::shared_ptr<const T> Get(const std::string& url) const {
        const auto found = cache.find(url);
        return found == cache.end() ? nullptr : found->second;
    }
    void UpdateCache(const std::string& url, std::shared_ptr<const T> download) { cache[url] = std::move(download); }

private:
    std::map<std::string, std::shared_ptr<const T>> cache;
};

// The profile pictures of players.
class PictureCache : public DownloadCache<Platform::Texture> {
public:
    bool HasPicture(const std::string& url) const { return Get(url) != nullptr; }
    std::shared_ptr<const Platform::Texture> GetPicture(const std::string& url) const { return Get(url); }
};

class ReplayCache : public DownloadCache<Gameplay::ReplayInfo> {
public:
    bool HasReplay(const std::string& url) const { return Get(url) != nullptr; }
    std::shared_ptr<const Gameplay::ReplayInfo> GetReplay(const std::string& url) const { return Get(url); }
};

}  // namespace Metagame
