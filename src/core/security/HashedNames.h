#pragma once

#include <filesystem>
#include <fstream>
#include <string>
#include <string_view>

namespace Marrowvale {

namespace MD5Util {

// Returns a salted MD5 hash as 32 uppercase hexadecimal digits. The salt is in the build settings.
std::string Hash(std::string_view bytes);

}  // namespace MD5Util

// Hides the names of the shipped data files, and scrambles the language files.
namespace MyBundleStream {

std::string GetHashedName(std::string_view name, std::string_view extension);

// Scrambles bytes. Scrambling them again restores them.
std::string EncryptData(std::string_view bytes);
// A stream for a scrambled file. It scrambles what is written, and unscrambles what is read.
class Stream : public std::fstream {
public:
    explicit Stream(const std::filesystem::path& path, openmode mode = in);
};

// Prepares a folder for shipping: renames its files to hashed names, and deletes the files of the previous run. Writes
// a list of the hashed and the original names to the file `hashedNames`. Does nothing if the folder contains no new
// files.
void HashDir(const std::filesystem::path& folder, const std::filesystem::path& hashedNames);
// Scrambles the JSON files in a folder and renames them to hashed names. Doesn't change other files. Writes the same
// kind of list as HashDir.
void HashLocalization(const std::filesystem::path& folder, const std::filesystem::path& hashedNames);
// Prepares a folder of audio files for shipping: deletes all files except sound banks. Unlike the functions above,
// keeps the files' names.
void HashAudio(const std::filesystem::path& folder);

}  // namespace MyBundleStream

}  // namespace Marrowvale
