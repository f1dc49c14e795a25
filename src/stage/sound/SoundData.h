#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Platform {

// A short sound that is completely in memory.
struct SoundData {
    static constexpr int Rate = 44100;

    int channels = 1;
    std::vector<int16_t> samples;  // interleaved

    size_t Frames() const { return samples.size() / static_cast<size_t>(channels); }

    // Decodes a WAV or Ogg Vorbis file. Throws a DataError if it can't be read. In an Ogg Vorbis file, isLoop makes the
    // end lead smoothly back to the start.
    static std::shared_ptr<const SoundData> Decode(std::string_view bytes, bool isLoop = false);
    // Returns the sound as a WAV file.
    std::string Encode() const;
};

// A long sound that is decoded while it plays, and that repeats forever.
class SoundStream {
public:
    // Takes the content of an Ogg Vorbis file. Throws a DataError if it can't be read or doesn't have 44100 Hz.
    explicit SoundStream(std::string file);
    SoundStream(const SoundStream&) = delete;
    ~SoundStream();

    // Writes the next `count` stereo frames.
    void Read(int16_t* frames, int count);

private:
    const std::string bytes;
    void* decoder;
};

}  // namespace Platform
