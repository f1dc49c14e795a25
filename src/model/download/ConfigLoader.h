#pragma once

#include <boost/json.hpp>
#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace Metagame {

// Stores the configuration files that were downloaded from the back-end. They are encrypted, and their names are
// hashed. Each file is a JSON object with "code", "msg", "content" and "hash".
class ConfigLoader {
public:
    // Reads the hashes of all stored files that are undamaged.
    ConfigLoader(std::filesystem::path folder, const std::vector<std::string>& names);

    // Returns the hash of the stored copy, from which the back-end knows whether the copy is up to date. Empty if there
    // is no copy.
    const std::string& GetHash(const std::string& name) const { return hashes.at(name); }

    // Processes the back-end's response for each file, which is either a new file or the news that the copy is up to
    // date. Returns the error code of the last file that is missing, or an empty string if none is missing.
    std::string TakeAnswers(const std::vector<std::string>& names, const boost::json::object& answers);

    // Takes a new file and stores a copy. Returns false if the copy can't be written; the file is then downloaded again
    // next time.
    bool SaveConfig(const std::string& name, const boost::json::object& file);
    // Loads the stored copy. If it can't be read, forgets it and returns false.
    bool LoadLocalConfig(const std::string& name);
    // Forgets the copies of all loaded files, so that they are downloaded again. Call this if their content is invalid.
    void ForgetCopies();
    // Returns true if a copy had to be forgotten after its hash had been read. Then ask the back-end again, because it
    // will send the whole file this time.
    bool HasForgotten() const { return hasForgotten; }

    // Returns a file that was received or loaded. Throws a std::out_of_range if there is none.
    const boost::json::object& GetConfig(const std::string& name) const { return files.at(name); }
    // Merges these files into one. If several have the same key, the last one is used.
    boost::json::object MergeConfigs(const std::vector<std::string>& names) const;

    // Returns a hash of the stored files with cards. It identifies the version with which matches and replays were
    // played.
    std::string GetLocalHash() const;

private:
    std::string TakeAnswer(const std::string& name, const boost::json::object* answer);
    std::string ReadHash(const std::string& name) const;
    void Forget(const std::string& name);
    std::filesystem::path PathOf(const std::string& name, const char* suffix) const;

    const std::filesystem::path folder;
    std::map<std::string, std::string> hashes;
    std::map<std::string, boost::json::object> files;
    bool hasForgotten = false;
};

}  // namespace Metagame
