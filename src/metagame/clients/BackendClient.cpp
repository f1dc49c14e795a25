/*
 * Builds the options and wrappers that clients attach to their requests, and runs replies through
 * a reader. The callback from Reader in the header hands its payload to HandlePayload, which ends
 * in the success callback, the failure callback, or a second attempt after a configuration
 * download. The wrappers capture what they need instead of the client, so they still work once the
 * client is destroyed.
 */
#include "metagame/clients/BackendClient.h"

#include "core/logging/ExceptionReports.h"
#include "core/logging/Logger.h"
#include "metagame/connection/IPitayaClient.h"
#include "model/UnknownEntry.h"

namespace Metagame {

using boost::json::object;

ClientQueue::RequestOptions BackendClient::RetryAfterReconnect(ErrorHandlingStrategy otherwise) {
    return {.CustomErrorHandlingStrategy = [otherwise](const std::string&, const std::string& code, const object&) {
        return code == PitayaError::Reset ? ErrorHandlingStrategy::Retry : otherwise;
    }};
}

Failure BackendClient::IgnoreConnectionLoss(Failure failure) {
    return [failure = std::move(failure)](const std::string& code, const object& reply) {
        if (failure && code != PitayaError::Reset) failure(code, reply);
    };
}

Failure BackendClient::ReconnectOnTimeout(Failure failure) const {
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

void BackendClient::HandlePayload(ClientServices& at, const std::string& route, const object& payload,
                                  const std::function<void(const object&)>& read, const Success<>& understood,
                                  const Failure& failure, bool isLastAttempt) {
    const auto fail = [&](const std::exception& error) {
        Marrowvale::LogException(error, "Failed to parse the reply to " + route);
        if (failure) failure(Malformed, {{"code", Malformed}, {"msg", error.what()}, {"payload", payload}});
    };
    try {
        read(payload);
    } catch (const UnknownEntry& error) {
        if (isLastAttempt) return fail(error);
        // The download can finish after this call has returned, so everything except `at` is
        // copied. The reference stays valid because the `read` built by Reader shares ownership of
        // the services.
        const auto again = [=, &at] { HandlePayload(at, route, payload, read, understood, failure, true); };
        // A failed download leads to the second attempt too. That attempt can't start another
        // download, so the caller still gets an answer.
        return at.renewConfigs(again, again);
    } catch (const std::exception& error) {
        return fail(error);
    }
    // This stands outside the try block, so an exception from the success callback isn't reported
    // as an unreadable reply.
    if (understood) understood();
}

}  // namespace Metagame
