#pragma once

#include "core/util/OrderedMap.h"
#include "metagame/clients/BackendClient.h"

namespace Metagame {

// Sends the requests that log a player in. The replies contain the remote configuration: the settings with which the
// back-end controls the game until the next login.
class LoginClient final : public BackendClient {
public:
    using Object = boost::json::object;
    // Returns parameters that describe the program. The back-end uses them to choose the remote configuration.
    using QueryParameters = std::function<Utils::OrderedMap<std::string, std::string>()>;

    LoginClient(Services services, QueryParameters remoteConfigParameters)
        : BackendClient(std::move(services)), remoteConfigParameters(std::move(remoteConfigParameters)) {}

    // `time` is the back-end's time in Unix milliseconds.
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
    // Reloads the player's data into the caches while the game is running.
    void RefreshPlayer();

private:
    Object Introduction() const;

    const QueryParameters remoteConfigParameters;
};

}  // namespace Metagame
