#include "core/security/HashedNames.h"

#include <algorithm>
#include <vector>

#include "core/config/BuildSettings.h"
#include "core/security/CryptoUtil.h"
#include "core/security/Digest.h"
#include "platform/data/Files.h"

namespace fs = std::filesystem;

namespace Marrowvale {

std::string MD5Util::Hash(std::string_view bytes) {
    return Utils::CryptoUtil::ByteToHex(Md5(std::string(bytes) + BuildSettings::Current().nameSalt));
}

namespace MyBundleStream {

namespace {

std::vector<fs::path> FilesIn(const fs::path& folder) {
    std::vector<fs::path> files;
    for (const auto& entry : fs::directory_iterator(folder)) {
        if (entry.is_regular_file()) files.push_back(entry.path());
    }
    std::ranges::sort(files);
    return files;
}

std::string JoinLines(const std::vector<std::string>& lines) {
    std::string text;
    for (const std::string& line : lines) text += (text.empty() ? "" : "\n") + line;
    return text;
}

}  // namespace

std::string GetHashedName(std::string_view name, std::string_view extension) {
    return MD5Util::Hash(name) + std::string(extension);
}

std::string EncryptData(std::string_view bytes) {
    const auto key = static_cast<char>(BuildSettings::Current().scrambleByte);
    std::string scrambled(bytes);
    for (char& byte : scrambled) byte = static_cast<char>(byte ^ key);
    return scrambled;
}

void HashDir(const fs::path& folder, const fs::path& hashedNames) {
    std::vector<fs::path> newFiles, oldFiles;
    for (const fs::path& file : FilesIn(folder)) {
        const bool isOld = file.extension() == ".manifest" || file.extension() == ".bytes";
        (isOld ? oldFiles : newFiles).push_back(file);
    }
    if (newFiles.empty()) return;
    for (const fs::path& file : oldFiles) fs::remove(file);
    std::vector<std::string> lines;
    for (const fs::path& file : newFiles) {
        const std::string name = file.filename(), hashed = GetHashedName(name, ".bytes");
        fs::rename(file, folder / hashed);
        lines.push_back(hashed + " \t=> " + name);
    }
    Platform::WriteFile(hashedNames, JoinLines(lines));
}

void HashLocalization(const fs::path& folder, const fs::path& hashedNames) {
    std::vector<std::string> lines;
    for (const fs::path& file : FilesIn(folder)) {
        if (file.extension() != ".json") continue;
        const std::string name = file.filename(), hashed = GetHashedName(name, ".bytes");
        Platform::WriteFile(folder / hashed, EncryptData(Platform::ReadFile(file)));
        fs::remove(file);
        lines.push_back(hashed + " \t=> " + name);
    }
    if (!lines.empty()) Platform::WriteFile(hashedNames, JoinLines(lines));
}

void HashAudio(const fs::path& folder) {
    for (const fs::path& file : FilesIn(folder)) {
        if (file.extension() != ".bnk") fs::remove(file);
    }
}

}  // namespace MyBundleStream

}  // namespace Marrowvale
