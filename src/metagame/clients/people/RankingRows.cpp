#include "metagame/clients/people/RankingRows.h"

#include "core/util/SimpleJson.h"
#include "metagame/caches/CacheCollection.h"

namespace Metagame {

using boost::json::object;

std::vector<UIRankingEntry> ReadRankingRows(const ClientServices& at, const object& payload) {
    std::vector<UIRankingEntry> rows;
    for (const auto& row : Utils::Get<boost::json::array>(payload, "players")) {
        if (row.is_null()) continue;
        rows.push_back(UIRankingEntry::FromJson(Utils::Convert<object>(row), at.account->PublicId(), at.caches->Stack));
    }
    return rows;
}

}  // namespace Metagame
