#include "core/bundles/AssetBundleCollection.h"

#include <set>

#include "core/config/Defines.h"
#include "core/net/HttpClientUtil.h"
#include "core/security/CryptoUtil.h"
#include "core/security/HashedNames.h"
#include "core/util/SimpleJson.h"
#include "core/util/ZipUtil.h"
#include "platform/data/JsonRecord.h"

using Marrowvale::MyBundleStream::GetHashedName;

namespace Gameplay {

int AssetBundleCollection::IndexOf(std::string_view name) const {
    for (size_t i = 0; i < assetBundlesInfo.size(); ++i) {
        if (assetBundlesInfo[i].Name == name) return static_cast<int>(i);
    }
    return -1;
}

AssetBundleCollection AssetBundleCollection::ParseAssetBundleCollection(std::string_view text) {
    const std::string compressed = Utils::CryptoUtil::DecryptString(text);
    const auto json = Platform::Json::Parse(Utils::ZipUtil::UncompressGZip(compressed));
    auto collection = Utils::Convert<AssetBundleCollection>(json);
    std::set<std::string_view> names;
    for (const AssetBundleInfo& info : collection.assetBundlesInfo) {
        if (!names.insert(info.Name).second) throw Platform::DataError("the bundle " + info.Name + " is listed twice");
        if (info.HashString.size() != 32 ||
            info.HashString.find_first_not_of("0123456789ABCDEF") != std::string::npos) {
            throw Platform::DataError("the bundle " + info.Name + " has no digest");
        }
    }
    return collection;
}

std::string AssetBundleCollection::Write() const {
    return Utils::CryptoUtil::Encrypt(
        Utils::ZipUtil::CompressGzip(Platform::Json::Write(Platform::Json::ToJson(*this))));
}

std::filesystem::path AssetBundleCollection::GetAssetBundleStreamingPath(const Platform::Application& application,
                                                                         std::string_view name) {
    return application.shippedPath / DefaultPath / GetHashedName(name, ".bytes");
}

std::string AssetBundleCollection::GetAssetBundleUrl(const Marrowvale::EnvironmentData& environment,
                                                     std::string_view name) {
    const std::string path = std::string(Marrowvale::Defines::platform) + "/" + environment.ApplicationVersion + "/";
    return Utils::HttpClientUtil::GetUri(environment.BundlesUrl, path + GetHashedName(name, ".bytes"));
}

}  // namespace Gameplay
