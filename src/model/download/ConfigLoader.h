#pragma once

#include <boost/json.hpp>
#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace Metagame {

// Stores the configuration files that the game has downloaded from the back-end. The files are encrypted, and their
// file names are hashed. Each one contains a JSON object with "code", "msg", "content" and "hash".
class ConfigLoader {
public:
    // Reads the hashes of all stored files. Ignores damaged files.
    ConfigLoader(std::filesystem::path folder, const std::vector<std::string>& names);

    // Returns the hash of the stored copy, or an empty string if there is none. The back-end compares this hash with
    // its own file to find out whether the copy is up to date.
    const std::string& GetHash(const std::string& name) const { return hashes.at(name); }

    // Processes the back-end's response for each file: either a new file, or a message that the stored copy is up to
    // date. Returns the error code of the last file that is missing, or an empty string if no file is missing.
    std::string TakeAnswers(const std::vector<std::string>& names, const boost::json::object& answers);

    // Keeps a new file in memory, and stores a copy of it on the disk. If the copy can't be written, returns false, and
    // the file is downloaded again when the game needs it next time.
    bool SaveConfig(const std::string& name, const boost::json::object& file);
    // Loads the stored copy of a file. If it can't be read, forgets the copy and returns false.
    bool LoadLocalConfig(const std::string& name);
    // Forgets the stored copies of all loaded files, so that they are downloaded again. Call this if the content of a
    // file is invalid.
    void ForgetCopies();
    // Returns true if a stored copy seemed to be valid, but couldn't be read or used. In this case, request the files
    // from the back-end again. The damaged copy's hash is now empty, so the back-end sends the whole file.
    bool HasForgotten() const { return hasForgotten; }

    // Returns a file that is in memory, because it has been downloaded or loaded from its stored copy. Throws a
    // std::out_of_range if there is no such file.
    const boost::json::object& GetConfig(const std::string& name) const { return files.at(name); }
    // Merges several files into one. If a key occurs in several files, its last value is used.
    boost::json::object MergeConfigs(const std::vector<std::string>& names) const;

    // Returns a hash of all files that contain cards. It identifies the version of the cards with which a match or
    // replay was played.
    std::string GetLocalHash() const;

private:
    std::string TakeAnswer(const std::string& name, const boost::json::object* answer);
    std::string ReadHash(const std::string& name) const;
    void Forget(const std::string& name);
    std::filesystem::path PathOf(const std::string& name, const char* suffix) const;

    const std::filesystem::path folder;
    std::map<std::string, std::string> hashes;
    std::map<std::string, boost::json::object> files;
    std::map<std::string, std::string> unsaved;  // the texts of the files that couldn't be stored
    bool hasForgotten = false;
};

}  // namespace Metagame
