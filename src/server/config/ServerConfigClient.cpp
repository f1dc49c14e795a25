/*
 * Updates the cached configuration files from the back-end and builds a ConfigCollection from
 * them. The request carries the hash of each file as the loader knows it; the answers go back
 * through the loader, which then supplies the files.
 */
#include "server/config/ServerConfigClient.h"

#include "core/net/PitayaCodes.h"
#include "model/download/ConfigLoader.h"
#include "platform/data/JsonText.h"
#include "server/tennis-protos/metagame.pb.h"

namespace Metagame {

namespace {

// Converts the file to the JSON that clients receive, because ConfigLoader expects this format.
boost::json::object ToJson(const protos::MetagameGetResponseFile& file) {
    boost::json::object json = {{"code", file.code()}, {"msg", file.msg()}, {"hash", file.hash()}};
    // Without content, the key is left out altogether, since empty text isn't valid JSON to parse.
    if (!file.content().empty()) json["content"] = Platform::Json::Parse(file.content());
    return json;
}

}  // namespace

void ServerConfigClient::GetMetagameConfigs(const std::function<void(ConfigCollection)>& success,
                                            const std::function<void(const std::string&)>& failure) const {
    const std::vector<std::string> names = downloadableConfigs.GetAllConfigs();
    ConfigLoader loader(folder, names);
    protos::MetagameGetArg argument;
    for (const std::string& name : names) (*argument.mutable_files())[name] = loader.GetHash(name);

    // Stays in place if the call fails or an exception interrupts the handling of the reply, as
    // neither case yields a code of its own.
    std::string failed = Server::PitayaCodes::Internal;
    std::optional<ConfigCollection> configs;
    cluster.RPC<protos::MetagameGetResponse>(
        "metagame.metagameRemote.get", argument,
        [&](const protos::MetagameGetResponse& response) {
            boost::json::object answers;
            for (const auto& [name, file] : response.payload().files()) answers[name] = ToJson(file);
            const std::string lastFailure = loader.TakeAnswers(names, answers);
            if (lastFailure.empty()) {
                configs = ConfigCollection::FromFiles(downloadableConfigs, loader);
            } else {
                failed = lastFailure;
            }
        },
        nullptr);
    // Runs the callbacks after the RPC, because RPC would catch and log an exception thrown by
    // `success` inside it.
    if (configs) {
        success(std::move(*configs));
    } else {
        failure(failed);
    }
}

}  // namespace Metagame
