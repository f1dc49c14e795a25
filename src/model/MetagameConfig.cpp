#include "model/MetagameConfig.h"

#include "core/util/SimpleJson.h"

namespace Metagame {

const boost::json::object* MetagameConfig::ReadHashAndContent(const boost::json::object& data) {
    hash = Utils::GetWithDefault(data, "hash", std::move(hash));
    return data.contains("content") ? &Utils::Get<boost::json::object>(data, "content") : nullptr;
}

}  // namespace Metagame
