#pragma once

#include "metagame/connection/ClientQueue.h"
#include "metagame/connection/IPitayaClient.h"

namespace Metagame {

// Returns options for a request that changes the caches only when the reply arrives. If the back-end refuses the
// request, the game continues, because there is nothing to undo. If there is no reply, the default strategy (Abort)
// applies, because the back-end might have carried out the request.
inline ClientQueue::RequestOptions ContinueIfRefused() {
    return {.CustomErrorHandlingStrategy = [](const std::string&, const std::string& code, const boost::json::object&) {
        return PitayaError::IsCode(code) ? ErrorHandlingStrategy::Abort : ErrorHandlingStrategy::None;
    }};
}

}  // namespace Metagame
