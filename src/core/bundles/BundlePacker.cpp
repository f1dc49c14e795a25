#include "core/bundles/BundlePacker.h"

#include <minizip/zip.h>
#include <unicode/locid.h>
#include <zlib.h>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <map>
#include <set>

#include "core/bundles/AssetBundle.h"
#include "core/config/Defines.h"
#include "core/security/HashedNames.h"
#include "platform/data/DataAsset.h"

namespace fs = std::filesystem;
using Platform::DataError;

namespace Gameplay {

namespace {

constexpr const char* PlanFile = "bundles.json";
constexpr const char* ResourceFolder = "resources";
constexpr const char* TextFolder = "texts";
constexpr const char* ShippedTextFolder = "Localization";

// The content of localization_metadata.json.
struct TextMetadata {
    std::vector<std::string> build_time_languages;
    std::string vexmor_i18n_version;
    bool using_keep_file = false;

    FIELDS(build_time_languages, vexmor_i18n_version, using_keep_file)
};

// Throws a DataError if the list of languages or the file of a listed language has a mistake. Without this check, the
// game would only show English texts.
void CheckTexts(const fs::path& texts) {
    const fs::path list = texts / "localization_metadata.json";
    for (const std::string& language : Platform::LoadDataAsset<TextMetadata>(list).build_time_languages) {
        if (!*icu::Locale(language.c_str()).getISO3Language())
            throw DataError(list.string() + ": \"" + language + "\" is not the code of a language");
        Platform::LoadDataAsset<std::map<std::string, std::string>>(texts / (language + ".json"));
    }
}

// Returns true for file formats that are already compressed.
bool IsCompressed(const fs::path& file) {
    const std::string extension = file.extension();
    return extension == ".png" || extension == ".jpg" || extension == ".ogg" || extension == ".mp3";
}

// Returns the length of the part of the file's path that matches the folder, or 0 if the file isn't in the folder. A
// folder can end with an asterisk: "models/Dario*" matches all paths that start with "models/Dario".
size_t Match(const std::string& folder, const std::string& file) {
    const std::string beginning = folder.ends_with('*') ? folder.substr(0, folder.size() - 1) : folder + "/";
    return file.starts_with(beginning) ? beginning.size() : 0;
}

// Compresses only the bundles that players download one by one. The others are in the archive for players, which
// compresses them much better itself.
void WriteBundle(const BundlePacker::Plan& plan, const fs::path& target, const fs::path& assets,
                 const std::vector<fs::path>& files) {
    const fs::path beside = target.string() + ".part";
    fs::create_directories(target.parent_path());
    const zipFile zip = zipOpen64(beside.c_str(), APPEND_STATUS_CREATE);
    bool good = zip != nullptr;
    const auto add = [&](const fs::path& file, const std::string& bytes) {
        const bool isStored = plan.IncludedInBuild || IsCompressed(file);
        zip_fileinfo info{};
        info.tmz_date = {0, 0, 0, 1, 0, 1980};  // fixed, so that the same files give identical bundles
        good = good && zipOpenNewFileInZip(zip, file.c_str(), &info, nullptr, 0, nullptr, 0, nullptr,
                                           isStored ? 0 : Z_DEFLATED, 6) == ZIP_OK;
        good = good && zipWriteInFileInZip(zip, bytes.data(), static_cast<unsigned>(bytes.size())) == ZIP_OK;
        good = good && zipCloseFileInZip(zip) == ZIP_OK;
    };
    add("bundle", plan.Name);  // adds a file to every bundle, because an empty archive can't be opened
    for (const fs::path& file : files) add(file, Platform::ReadFile(assets / file));
    good = zip && zipClose(zip, nullptr) == ZIP_OK && good;
    if (!good) throw DataError(target.string() + ": the bundle cannot be written: " + std::strerror(errno));
    fs::rename(beside, target);
}

// Replaces the files in the folder one by one. Deleting the whole folder first could break a running program that reads
// it.
void Replace(const fs::path& folder, const fs::path& by) {
    fs::create_directories(folder);
    for (const auto& entry : fs::directory_iterator(folder)) {
        if (!fs::exists(by / entry.path().filename())) fs::remove_all(entry);
    }
    for (const auto& entry : fs::directory_iterator(by)) fs::rename(entry, folder / entry.path().filename());
    fs::remove(by);
}

}  // namespace

std::vector<std::vector<fs::path>> BundlePacker::Distribute(const std::vector<Plan>& plans) const {
    std::vector<fs::path> files;
    for (const auto& entry : fs::recursive_directory_iterator(assets)) {
        const bool isHidden = entry.path().filename().string().starts_with('.');
        if (entry.is_regular_file() && !isHidden) files.push_back(entry.path().lexically_relative(assets));
    }
    std::ranges::sort(files);
    std::vector<std::vector<fs::path>> bundles(plans.size());
    std::vector<std::set<std::string>> names(plans.size());
    for (const fs::path& file : files) {
        // Report a missing comma now. Otherwise, the game would fail when it reads the file.
        if (file.extension() == ".json") Platform::LoadDataAsset<boost::json::value>(assets / file);
        if (file == PlanFile || *file.begin() == ResourceFolder || *file.begin() == TextFolder) continue;
        // Put the file into the bundle whose folder matches the longest part of its path, or into the first bundle if
        // no folder matches.
        size_t bundle = 0, depth = 0;
        for (size_t i = 0; i < plans.size(); ++i) {
            for (const std::string& folder : plans[i].Folders) {
                const size_t match = Match(folder, file.string());
                if (match <= depth) continue;
                bundle = i;
                depth = match;
            }
        }
        if (!names[bundle].insert(file.filename()).second) {
            throw DataError("the bundle " + plans[bundle].Name + " has two files named " + file.filename().string());
        }
        bundles[bundle].push_back(file);
    }
    return bundles;
}

AssetBundleCollection BundlePacker::Pack() const {
    using Marrowvale::MyBundleStream::GetHashedName;
    if (fs::exists(assets / TextFolder)) CheckTexts(assets / TextFolder);
    const auto plans = Platform::LoadDataAsset<std::vector<Plan>>(assets / PlanFile);
    const auto files = Distribute(plans);
    const fs::path shippedBundles = shipped / AssetBundleCollection::DefaultPath;
    const fs::path publishedBundles = published / Marrowvale::Defines::platform / version;

    AssetBundleCollection collection;
    std::set<fs::path> written;
    for (size_t i = 0; i < plans.size(); ++i) {
        const fs::path target =
            (plans[i].IncludedInBuild ? shippedBundles : publishedBundles) / GetHashedName(plans[i].Name, ".bytes");
        WriteBundle(plans[i], target, assets, files[i]);
        written.insert(target);
        const std::string bytes = Platform::ReadFile(target);
        AssetBundleCollection::AssetBundleInfo& info = collection.assetBundlesInfo.emplace_back();
        info.Name = plans[i].Name;
        info.HashString = Marrowvale::AssetBundle::DigestOf(target);
        info.Crc = static_cast<uint32_t>(crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
        info.Size = bytes.size();
        info.IncludedInBuild = plans[i].IncludedInBuild;
    }
    const std::string manifest = collection.Write();
    for (const fs::path& folder : {shippedBundles, publishedBundles}) {
        const fs::path target = folder / GetHashedName(AssetBundleCollection::DefaultFilename, ".bytes");
        Platform::WriteFile(target, manifest, Platform::Readers::Everybody);
        written.insert(target);
        for (const auto& entry : fs::directory_iterator(folder)) {
            if (!written.contains(entry.path())) fs::remove(entry.path());
        }
    }
    const fs::path beside = shipped / "beside";
    fs::remove_all(beside);
    if (fs::exists(assets / ResourceFolder)) {
        fs::copy(assets / ResourceFolder, beside);
        Replace(shipped / ResourceFolder, beside);
    }
    if (fs::exists(assets / TextFolder)) {
        fs::copy(assets / TextFolder, beside);
        Marrowvale::MyBundleStream::HashLocalization(beside, published / "localization.txt");
        Replace(shipped / ShippedTextFolder, beside);
    }
    return collection;
}

}  // namespace Gameplay
