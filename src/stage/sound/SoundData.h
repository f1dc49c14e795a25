#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Platform {

// A short sound, whole in memory.
struct SoundData {
    static constexpr int Rate = 44100;

    int channels = 1;
    std::vector<int16_t> samples;  // interleaved

    size_t Frames() const { return samples.size() / static_cast<size_t>(channels); }

    // What a WAV or Ogg Vorbis file holds; throws a DataError. A loop's end flows into its beginning.
    static std::shared_ptr<const SoundData> Decode(std::string_view bytes, bool isLoop = false);
    // As a WAV file.
    std::string Encode() const;
};

// A long sound, read while it plays, over and over.
class SoundStream {
public:
    explicit SoundStream(std::string file);  // what an Ogg Vorbis file holds; throws a DataError
    SoundStream(const SoundStream&) = delete;
    ~SoundStream();

    // Fills the next stereo frames.
    void Read(int16_t* frames, int count);

private:
    const std::string bytes;
    void* decoder;
};

}  // namespace Platform
