/*
 * Sends the hashes of the local files to the back-end, lets the loader take in the answers, and
 * builds the collection from the result. Failures of the request, of parsing and of single files
 * all meet in one callback, which either starts over or reports the error.
 */
#include "metagame/clients/account/ConfigClient.h"

#include "core/util/SimpleJson.h"
#include "model/download/ConfigCollection.h"
#include "model/download/ConfigLoader.h"

namespace Metagame {

using boost::json::object;

void ConfigClient::GetMetagameConfigs(Success<const Configs&> success, Failure lastFailed) const {
    const auto loader = std::make_shared<ConfigLoader>(folder, names.GetAllConfigs());
    // Captures a copy of the client, because the original may be gone when the reply arrives.
    // Starting over creates a new loader and computes the hashes again.
    const Failure failure = [self = *this, loader, success, lastFailed](const std::string& code, const object& reply) {
        if (loader->HasForgotten()) return self.GetMetagameConfigs(success, lastFailed);
        lastFailed(code, reply);
    };
    object hashes;
    for (const std::string& name : names.GetAllConfigs()) hashes[name] = loader->GetHash(name);
    Ask(
        "metagame.metagameHandler.get", {{"files", std::move(hashes)}},
        [names = names, loader](ClientServices&, const object& payload) {
            const std::string lastFailure =
                loader->TakeAnswers(names.GetAllConfigs(), Utils::Get<object>(payload, "files"));
            Configs configs;
            if (lastFailure.empty())
                configs = std::make_shared<ConfigCollection>(ConfigCollection::FromFiles(names, *loader));
            return std::tuple(configs, lastFailure);
        },
        Success<const Configs&, const std::string&>(
            [success, failure](const Configs& configs, const std::string& lastFailure) {
                // With an empty `lastFailure`, `configs` is set and goes to `success`. Otherwise
                // it is null, and the error code goes to `failure` with an empty reply.
                configs ? success(configs) : failure(lastFailure, {});
            }),
        failure);
}

}  // namespace Metagame
