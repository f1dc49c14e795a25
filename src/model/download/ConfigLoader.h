#pragma once

#include <boost/json.hpp>
#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace Metagame {

// Keeps downloaded configuration files in a folder, encrypted and under names that do not tell what they are. A file is
// a JSON object with "code", "msg", "content" and "hash".
class ConfigLoader {
public:
    // Learns the hashes of the files that are there, and as they were written.
    ConfigLoader(std::filesystem::path folder, const std::vector<std::string>& names);

    // By which the back-end tells whether the copy is still good; empty without one.
    const std::string& GetHash(const std::string& name) const { return hashes.at(name); }

    // Takes what the back-end answers for each file: a new one, or that the copy is still good. Tells the code of the
    // last one that is missing; it is empty when there are all.
    std::string TakeAnswers(const std::vector<std::string>& names, const boost::json::object& answers);

    // Takes a new file. False when it could not be written, and will have to be downloaded again.
    bool SaveConfig(const std::string& name, const boost::json::object& file);
    // Takes the copy. False, and the copy is forgotten, when it cannot be read.
    bool LoadLocalConfig(const std::string& name);
    // So that everything is downloaded anew: what was taken makes no sense.
    void ForgetCopies();
    // Whether it counted on a copy that it had to forget. Without that copy the back-end's answer may be another.
    bool HasForgotten() const { return hasForgotten; }

    // A file that was taken. Throws a std::out_of_range when it was not.
    const boost::json::object& GetConfig(const std::string& name) const { return files.at(name); }
    // All of these as one; where two have the same key, the later counts.
    boost::json::object MergeConfigs(const std::vector<std::string>& names) const;

    // Of the stored item files: the version that matches and replays were played with.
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
