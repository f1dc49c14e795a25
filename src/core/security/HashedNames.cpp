#include "core/security/HashedNames.h"

#include <algorithm>
#include <locale>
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

// Scrambles or unscrambles all bytes of a file stream. Implemented as a codecvt, because a stream applies its codecvt
// automatically.
class Scrambler : public std::codecvt<char, char, std::mbstate_t> {
public:
    explicit Scrambler(char key) : key(key) {}

private:
    result do_in(std::mbstate_t&, const char* from, const char* fromEnd, const char*& fromNext, char* to, char* toEnd,
                 char*& toNext) const override {
        return Scramble(from, fromEnd, fromNext, to, toEnd, toNext);
    }
    result do_out(std::mbstate_t&, const char* from, const char* fromEnd, const char*& fromNext, char* to, char* toEnd,
                  char*& toNext) const override {
        return Scramble(from, fromEnd, fromNext, to, toEnd, toNext);
    }
    result Scramble(const char* from, const char* fromEnd, const char*& fromNext, char* to, char* toEnd,
                    char*& toNext) const {
        while (from != fromEnd && to != toEnd) *to++ = static_cast<char>(*from++ ^ key);
        fromNext = from;
        toNext = to;
        return from == fromEnd ? ok : partial;
    }
    bool do_always_noconv() const noexcept override { return false; }
    int do_encoding() const noexcept override { return 1; }
    int do_length(std::mbstate_t&, const char* from, const char* fromEnd, size_t most) const override {
        return static_cast<int>(std::min(static_cast<size_t>(fromEnd - from), most));
    }

    char key;
};

std::string JoinLines(const std::vector<std::string>& lines) {
    std::string text;
    for (const std::string& line : lines) text += (text.empty() ? "" : "\n") + line;
    return text;
}

}  // namespace

std::string GetHashedName(std::string_view name, std::string_view extension) {
    return MD5Util::Hash(name) + std::string(extension);
}

Stream::Stream(const fs::path& path, openmode mode) {
    // The new locale owns the scrambler and deletes it.
    rdbuf()->pubimbue(std::locale(getloc(), new Scrambler(static_cast<char>(BuildSettings::Current().scrambleByte))));
    open(path, mode | binary);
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
