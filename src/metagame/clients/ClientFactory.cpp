/*
 * Starts the parts that run all the time and routes bullseye pushes into the caches. The push
 * handler copies the caches pointer here, which is why the account must be loaded first.
 */
#include "metagame/clients/ClientFactory.h"

#include "metagame/caches/CacheCollection.h"

namespace Metagame {

ClientFactory::ClientFactory(std::shared_ptr<ClientServices> sharedServices, Platforms given)
    : services(std::move(sharedServices)),
      platforms(std::move(given)),
      coroutines(services->engine, "Clients"),
      purchases(services, platforms.store),
      battleRequestClient(services),
      bullseyeUpdates(services->connection.Subscribe(
          "bullseye.dataupdate",
          [caches = services->caches](const auto& push) { caches->BullseyeCache.UpdateCache(push); })) {}

}  // namespace Metagame
