#include "stage/rendering/Shader.h"

#include <algorithm>
#include <sstream>

#include "platform/data/DataError.h"

namespace Platform {

namespace {

template <class E>
E Choose(const std::string& value, std::initializer_list<std::pair<const char*, E>> names) {
    for (const auto& [name, choice] : names) {
        if (value == name) return choice;
    }
    throw DataError("unknown setting " + value);
}

bool IsOn(const std::string& value) { return Choose<bool>(value, {{"on", true}, {"off", false}}); }

PassState ReadState(std::istringstream& words) {
    using Blend = PassState::Blend;
    using Cull = PassState::Cull;
    PassState state;
    for (std::string word; words >> word;) {
        const size_t equals = word.find('=');
        const std::string key = word.substr(0, equals);
        const std::string value = equals == std::string::npos ? "" : word.substr(equals + 1);
        if (key == "blend") {
            state.blend = Choose<Blend>(value, {{"off", Blend::Off},
                                                {"alpha", Blend::Alpha},
                                                {"premultiplied", Blend::Premultiplied},
                                                {"additive", Blend::Additive},
                                                {"multiply", Blend::Multiply}});
        } else if (key == "cull") {
            state.cull = Choose<Cull>(value, {{"back", Cull::Back}, {"front", Cull::Front}, {"off", Cull::Off}});
        } else if (key == "depthTest") {
            state.depthTest = IsOn(value);
        } else if (key == "depthWrite") {
            state.depthWrite = IsOn(value);
        } else if (key == "colorWrite") {
            state.colorWrite = IsOn(value);
        } else if (key == "oncePerPixel") {
            state.oncePerPixel = IsOn(value);
        } else {
            throw DataError("unknown setting " + word);
        }
    }
    return state;
}

}  // namespace

Shader::Shader(std::string shaderName, std::string_view text, const Include& include) : name(std::move(shaderName)) {
    std::string common = "#line 1\n";
    std::istringstream lines{std::string(text)};
    int lineNumber = 0;
    for (std::string line; std::getline(lines, line);) {
        ++lineNumber;
        std::string* source = passes.empty() ? &common : &passes.back().source;
        std::istringstream words(line);
        std::string pragma, kind;
        words >> pragma >> kind;
        try {
            if (pragma != "#pragma") {
                *source += line + "\n";
            } else if (kind == "include" && include) {
                std::string file;
                words >> file;
                *source += "#line 1\n" + include(file) + "\n#line " + std::to_string(lineNumber + 1) + "\n";
            } else if (kind == "keywords") {
                for (std::string keyword; words >> keyword;) keywords.push_back(keyword);
            } else if (kind == "queue") {
                words >> queue;
            } else if (kind == "pass") {
                passes.push_back({ReadState(words), common + "#line " + std::to_string(lineNumber + 1) + "\n"});
            } else {
                throw DataError("unknown pragma " + kind);
            }
        } catch (const DataError& error) {
            throw DataError(name + ":" + std::to_string(lineNumber) + ": " + error.what());
        }
    }
    if (passes.empty()) throw DataError(name + ": has no pass");
}

uint32_t Shader::KeywordBit(std::string_view keyword) const {
    const auto known = std::ranges::find(keywords, keyword);
    return known == keywords.end() ? 0 : 1u << (known - keywords.begin());
}

}  // namespace Platform
