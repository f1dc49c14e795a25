#include "metagame/clients/BackendClient.h"

#include "core/logging/ExceptionReports.h"
#include "core/logging/Logger.h"
#include "metagame/connection/IPitayaClient.h"

namespace Metagame {

using boost::json::object;

ClientQueue::RequestOptions BackendClient::UntilAnswered(ErrorHandlingStrategy otherwise) {
    return {.CustomErrorHandlingStrategy = [otherwise](const std::string&, const std::string& code, const object&) {
        return code == PitayaError::Reset ? ErrorHandlingStrategy::Retry : otherwise;
    }};
}

Failure BackendClient::IfFinal(Failure failure) {
    return [failure = std::move(failure)](const std::string& code, const object& reply) {
        if (failure && code != PitayaError::Reset) failure(code, reply);
    };
}

Failure BackendClient::OrReload(Failure failure) const {
    return [&connection = services->connection, failure = std::move(failure)](const std::string& code,
                                                                              const object& reply) {
        if (code == PitayaError::TimeOut) connection.ForceDisconnect();
        if (failure) failure(code, reply);
    };
}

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
