#include "screens/tutorial/LocalMatchServices.h"

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "screens/ScreenServices.h"

namespace Marrowvale {

LocalMatchServices::LocalMatchServices(const ScreenServices& services)
    : Tutorials(services.clients.CreateTutorialClient()),
      dialogs(services.texts),
      Worlds({.match = services.match,
              .practice = {services.analytics, services.texts, dialogs},
              .player = services.caches.PlayerCache,
              .inventory = services.caches.PlayerInventoryCache,
              .tutorials = *Tutorials,
              .parts = services.practiceParts}),
      Matches({.match = services.match,
               .player = services.caches.PlayerCache,
               .inventory = services.caches.PlayerInventoryCache,
               .texts = services.texts,
               .finishStep = [&client = *Tutorials](const std::string& tutorial, int32_t step, auto success) {
                   client.FinishTutorialStepWithReply(tutorial, step, std::move(success));
               }}) {}

LocalMatchServices::~LocalMatchServices() = default;

}  // namespace Marrowvale
