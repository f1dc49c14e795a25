#include "model/download/ConfigLoader.h"

#include "core/logging/ExceptionReports.h"
#include "core/logging/Logger.h"
#include "core/net/PitayaCodes.h"
#include "core/security/CryptoUtil.h"
#include "core/security/Digest.h"
#include "core/security/HashedNames.h"
#include "core/util/SimpleJson.h"
#include "platform/data/Files.h"
#include "platform/data/JsonText.h"

namespace Metagame {

namespace Codes = Server::PitayaCodes;

namespace {

std::string ReadEncrypted(const std::filesystem::path& path) {
    return Utils::CryptoUtil::DecryptString(Platform::ReadFile(path));
}

// Encrypts a text and writes it to a file. Doesn't use a random salt, so equal texts give equal files.
void WriteEncrypted(const std::filesystem::path& path, std::string_view text) {
    Platform::WriteFile(path, Utils::CryptoUtil::Encrypt(text, {}, false));
}

// Returns the content of the "-hash" file: the back-end's hash and a digest of the stored data. The digest is needed to
// detect damaged data that can still be decrypted and parsed.
std::string WithDigest(const std::string& hash, std::string_view text) {
    return hash + " " + Utils::CryptoUtil::ByteToHex(Marrowvale::Sha256(text));
}

}  // namespace

ConfigLoader::ConfigLoader(std::filesystem::path folder, const std::vector<std::string>& names)
    : folder(std::move(folder)) {
    for (const std::string& name : names) hashes[name] = ReadHash(name);
}

std::string ConfigLoader::ReadHash(const std::string& name) const {
    const std::filesystem::path path = PathOf(name, "-hash");
    try {
        if (!std::filesystem::exists(path) || !std::filesystem::exists(PathOf(name, "-data"))) return {};
        const std::string text = ReadEncrypted(PathOf(name, "-data"));
        std::string hash = Utils::Get<std::string>(Platform::Json::Parse(text).as_object(), "hash");
        if (ReadEncrypted(path) == WithDigest(hash, text)) return hash;
        Logger::LogWarning("The stored copy of the configuration {Name} is damaged: its digest does not match", name);
    } catch (const std::exception& error) {
        Marrowvale::LogException(error, "TryReadFile " + path.string());
    }
    return {};
}

std::filesystem::path ConfigLoader::PathOf(const std::string& name, const char* suffix) const {
    return folder / Marrowvale::MD5Util::Hash(name + suffix);
}

std::string ConfigLoader::TakeAnswers(const std::vector<std::string>& names, const boost::json::object& answers) {
    std::string lastFailure;
    for (const std::string& name : names) {
        const std::string code = TakeAnswer(name, Utils::FindObject(answers, name));
        if (!code.empty()) lastFailure = code;
    }
    return lastFailure;
}

std::string ConfigLoader::TakeAnswer(const std::string& name, const boost::json::object* answer) {
    const std::string code = answer ? Utils::GetWithDefault(*answer, "code", "") : Codes::NotFound;
    if (Codes::Is(code, 200)) {
        // Always store exactly these keys in this order. Otherwise, GetLocalHash would return different hashes on
        // clients and servers.
        boost::json::object file;
        for (const char* key : {"code", "msg", "content", "hash"})
            file[key] = Utils::Get<boost::json::value>(*answer, key);
        SaveConfig(name, file);
        return {};
    }
    if (Codes::Is(code, 304)) return !GetHash(name).empty() && LoadLocalConfig(name) ? "" : Codes::Internal;
    Marrowvale::ReportError("configName: " + name + " not found");
    return code.empty() ? Codes::Internal : code;
}

bool ConfigLoader::SaveConfig(const std::string& name, const boost::json::object& file) {
    files[name] = file;
    const std::string& text = unsaved[name] = Platform::Json::Write(file);
    try {
        // Delete the old hash before writing the data, and write the new hash last. This way, there is never a hash for
        // missing or incomplete data.
        std::filesystem::remove(PathOf(name, "-hash"));
        WriteEncrypted(PathOf(name, "-data"), text);
        WriteEncrypted(PathOf(name, "-hash"), WithDigest(Utils::Get<std::string>(file, "hash"), text));
        unsaved.erase(name);
        return true;
    } catch (const std::exception& error) {
        Marrowvale::LogException(error, "SaveConfig " + name);
        return false;
    }
}

bool ConfigLoader::LoadLocalConfig(const std::string& name) {
    const std::filesystem::path path = PathOf(name, "-data");
    try {
        files[name] = Platform::Json::Parse(ReadEncrypted(path)).as_object();
        return true;
    } catch (const std::exception& error) {
        Marrowvale::LogException(error, "LoadLocalConfig " + path.string());
        Forget(name);
        return false;
    }
}

void ConfigLoader::Forget(const std::string& name) {
    std::error_code failure;
    std::filesystem::remove(PathOf(name, "-hash"), failure);
    hasForgotten |= !std::exchange(hashes[name], "").empty() && !failure;
}

void ConfigLoader::ForgetCopies() {
    for (const auto& file : files) Forget(file.first);
}

boost::json::object ConfigLoader::MergeConfigs(const std::vector<std::string>& names) const {
    boost::json::object merged, content;
    for (const std::string& name : names) {
        const boost::json::object& file = GetConfig(name);
        for (const auto& member : Utils::Get<boost::json::object>(file, "content"))
            content[member.key()] = member.value();
        for (const char* key : {"code", "msg", "hash"}) {
            if (const auto* value = file.if_contains(key)) merged[key] = *value;
        }
    }
    merged["content"] = std::move(content);
    return merged;
}

std::string ConfigLoader::GetLocalHash() const {
    std::string all;
    for (const char* name :
         {"characters", "racquets", "coaches", "exercises", "grips", "shoes", "trainers", "strings"}) {
        if (const auto text = unsaved.find(name); text != unsaved.end()) {
            all += text->second;
            continue;
        }
        const std::filesystem::path path = PathOf(name, "-data");
        try {
            if (std::filesystem::exists(path)) all += ReadEncrypted(path);
        } catch (const std::exception& error) {
            Marrowvale::LogException(error, "TryReadFile " + path.string());
        }
    }
    return Utils::CryptoUtil::ByteToHex(Marrowvale::Md5(all));
}

}  // namespace Metagame
