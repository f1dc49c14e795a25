#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Platform {

// A short sound, whose decoded samples are kept in memory.
struct SoundData {
    static constexpr int Rate = 44100;

    int channels = 1;
    std::vector<int16_t> samples;  // the samples of the channels are interleaved

    size_t Frames() const { return samples.size() / static_cast<size_t>(channels); }

    // Decodes a WAV or Ogg Vorbis file. Throws a DataError if it can't be read. If isLoop is set, the end of an Ogg
    // Vorbis file is changed so that it leads smoothly back to the start.
    static std::shared_ptr<const SoundData> Decode(std::string_view bytes, bool isLoop = false);
    // Converts the sound to a WAV file.
    std::string Encode() const;
};

// A long sound, such as music, that is decoded while it is played. It repeats forever.
class SoundStream {
public:
    // `file` is the content of an Ogg Vorbis file. Throws a DataError if the file can't be read, or if its sample rate
    // isn't 44100 Hz.
    explicit SoundStream(std::string file);
    SoundStream(const SoundStream&) = delete;
    ~SoundStream();

    // Decodes the next `count` stereo frames, and writes them to `frames`.
    void Read(int16_t* frames, int count);

private:
    const std::string bytes;
    void* decoder;
};

}  // namespace Platform
