#pragma once

#include "metagame/connection/ClientQueue.h"
#include "metagame/connection/IPitayaClient.h"

namespace Metagame {

// For requests that change the caches only with their answer: a refusal leaves all as it was. Only without an answer,
// which may have been lost on its way, the game begins anew.
inline ClientQueue::RequestOptions Refusable() {
    return {.CustomErrorHandlingStrategy = [](const std::string&, const std::string& code, const boost::json::object&) {
        return PitayaError::IsCode(code) ? ErrorHandlingStrategy::Abort : ErrorHandlingStrategy::None;
    }};
}

}  // namespace Metagame
