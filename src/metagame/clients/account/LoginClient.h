#pragma once

#include "core/util/OrderedMap.h"
#include "metagame/clients/BackendClient.h"

namespace Metagame {

// The requests by which a player comes in. The remote configuration that the replies bring holds for this
// session.
class LoginClient final : public BackendClient {
public:
    using Object = boost::json::object;
    // What the program tells of itself, so that the back-end can choose its configuration.
    using QueryParameters = std::function<Utils::OrderedMap<std::string, std::string>()>;

    LoginClient(Services services, QueryParameters remoteConfigParameters)
        : BackendClient(std::move(services)), remoteConfigParameters(std::move(remoteConfigParameters)) {}

    // Times are Unix milliseconds.
    void CreatePlayer(Success<const std::string& /*accessToken*/, const std::string& /*publicId*/,
                              const Object& /*remoteConfigs*/, int64_t /*time*/>
                          success,
                      Failure failure);
    void AuthenticatePlayer(const std::string& accessToken,
                            Success<const Object& /*remoteConfigs*/, int64_t /*time*/> success, Failure failure);
    void AskMaintenance(const std::string& publicId, Success<> success, Failure failure);
    void UpdatePlayer(const std::string& accessToken,
                      Success<const Object& /*player*/, const Object& /*match*/, const std::string& /*stack*/> success,
                      Failure failure);
    // While he plays on.
    void RefreshPlayer();

private:
    Object Introduction() const;

    const QueryParameters remoteConfigParameters;
};

}  // namespace Metagame
