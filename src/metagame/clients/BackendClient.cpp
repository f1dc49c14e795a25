#include "metagame/clients/BackendClient.h"

#include "core/logging/ExceptionReports.h"
#include "core/logging/Logger.h"

namespace Metagame {

using boost::json::object;

Failure BackendClient::Logged(std::string messageTemplate, Failure failure) {
    return [messageTemplate = std::move(messageTemplate), failure = std::move(failure)](const std::string& code,
                                                                                        const object& reply) {
        Logger::LogError(messageTemplate, code);
        if (failure) failure(code, reply);
    };
}

bool BackendClient::Understand(const std::string& route, const object& payload, const Failure& failure,
                               const std::function<void()>& work) {
    try {
        work();
        return true;
    } catch (const std::exception& error) {
        Marrowvale::LogException(error, "The reply to " + route + " cannot be understood");
        if (failure) failure(Malformed, {{"code", Malformed}, {"msg", error.what()}, {"payload", payload}});
        return false;
    }
}

}  // namespace Metagame
