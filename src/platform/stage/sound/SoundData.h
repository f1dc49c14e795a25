#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <vector>

namespace Platform {

// A short sound, whole in memory.
struct SoundData {
    static constexpr int Rate = 44100;

    int channels = 1;
    std::vector<int16_t> samples;  // interleaved

    size_t Frames() const { return samples.size() / static_cast<size_t>(channels); }

    // A WAV or Ogg Vorbis file; throws a DataError.
    static std::shared_ptr<const SoundData> Load(const std::filesystem::path& path);
};

// A long sound, read while it plays, over and over.
class SoundStream {
public:
    explicit SoundStream(const std::filesystem::path& path);  // an Ogg Vorbis file; throws a DataError
    SoundStream(const SoundStream&) = delete;
    ~SoundStream();

    // Fills the next stereo frames.
    void Read(int16_t* frames, int count);

private:
    void* decoder;
};

}  // namespace Platform
