#pragma once

#include "metagame/connection/ClientQueue.h"
#include "metagame/connection/IPitayaClient.h"

namespace Metagame {

// Options for requests that change the caches only when the reply arrives. If the back-end refuses such a request, the
// game simply continues, because there is nothing to undo. Only a missing reply is a serious error, because the
// back-end may have carried out the request.
inline ClientQueue::RequestOptions Refusable() {
    return {.CustomErrorHandlingStrategy = [](const std::string&, const std::string& code, const boost::json::object&) {
        return PitayaError::IsCode(code) ? ErrorHandlingStrategy::Abort : ErrorHandlingStrategy::None;
    }};
}

}  // namespace Metagame
