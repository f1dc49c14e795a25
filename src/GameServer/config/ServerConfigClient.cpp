#include "GameServer/config/ServerConfigClient.h"

#include "GameServer/tennis-protos/PitayaCodes.h"
#include "GameServer/tennis-protos/metagame.pb.h"
#include "metagame/model/download/ConfigLoader.h"
#include "platform/data/JsonText.h"

namespace Metagame {

namespace {

using Files = google::protobuf::Map<std::string, protos::MetagameGetResponseFile>;

// The code of the failure; nothing when the loader has the file.
std::string Take(const std::string& name, const Files& files, ConfigLoader& loader) {
    const auto found = files.find(name);
    if (found == files.end()) return Server::PitayaCodes::NotFound;
    const protos::MetagameGetResponseFile& file = found->second;
    if (file.code().find("200") != std::string::npos) {
        const boost::json::value content = Platform::Json::Parse(file.content());
        loader.SaveConfig(name, {{"code", file.code()}, {"msg", file.msg()}, {"content", content}, {"hash", file.hash()}});
        return {};
    }
    if (file.code().find("304") == std::string::npos) return file.code();
    return loader.LoadLocalConfig(name) ? "" : Server::PitayaCodes::Internal;
}

}  // namespace

void ServerConfigClient::GetMetagameConfigs(const std::function<void(ConfigCollection)>& success,
                                            const std::function<void(const std::string&)>& failure) const {
    const std::vector<std::string> names = downloadableConfigs.GetAllConfigs();
    ConfigLoader loader(folder, names);
    protos::MetagameGetArg argument;
    for (const std::string& name : names) (*argument.mutable_files())[name] = loader.GetHash(name);

    std::string failed = Server::PitayaCodes::Internal;
    std::optional<ConfigCollection> configs;
    cluster.RPC<protos::MetagameGetResponse>(
        "metagame.metagameRemote.get", argument,
        [&](const protos::MetagameGetResponse& response) {
            std::string lastFailure;
            for (const std::string& name : names) {
                const std::string code = Take(name, response.payload().files(), loader);
                if (!code.empty()) lastFailure = code;
            }
            if (lastFailure.empty()) {
                configs = ConfigCollection::FromFiles(downloadableConfigs, loader);
            } else {
                failed = lastFailure;
            }
        },
        nullptr);
    if (configs) {
        success(std::move(*configs));
    } else {
        failure(failed);
    }
}

}  // namespace Metagame
