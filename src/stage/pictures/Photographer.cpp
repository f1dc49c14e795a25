#include "stage/pictures/Photographer.h"

#include <cstdlib>
#include <stdexcept>
#include <thread>

#include "platform/data/Files.h"
#include "stage/rendering/ImageFile.h"

namespace Platform {

namespace {

// Joins pictures in a row, and shrinks them so that the whole row fits on a screen.
Image JoinPictures(const std::vector<Image>& pictures) {
    constexpr int WidestRow = 2200;
    const int width = pictures[0].width, height = pictures[0].height;
    const int count = static_cast<int>(pictures.size());
    const int shrink = (width * count + WidestRow - 1) / WidestRow;
    Image row(width / shrink * count, height / shrink);
    for (int x = 0; x < row.width; ++x) {
        for (int y = 0; y < row.height; ++y) {
            const int picture = x / (width / shrink), left = x % (width / shrink) * shrink;
            int sum[3] = {};
            for (int i = 0; i < shrink * shrink; ++i) {
                const auto color =
                    pictures[static_cast<size_t>(picture)].At(left + i % shrink, y * shrink + i / shrink);
                sum[0] += color.r, sum[1] += color.g, sum[2] += color.b;
            }
            const auto mean = [&](int channel) { return static_cast<uint8_t>(sum[channel] / (shrink * shrink)); };
            row.At(x, y) = {mean(0), mean(1), mean(2), 255};
        }
    }
    return row;
}

}  // namespace

Photographer::Photographer(PictureSettings settings) : settings(std::move(settings)) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
}

void Photographer::PassFrame(bool isDrawn) {
    if (Stage* stage = Stage::Of(engine)) stage->isDrawing = isDrawn;
    clock.Advance(1.0 / 60.0);
    engine.RunFrame();
    if (!failure.empty()) throw std::runtime_error(failure);
    if (engine.IsQuitting()) throw std::runtime_error("The program ended before a picture was taken");
}

bool Photographer::PassUntil(const std::function<bool()>& condition, double seconds) {
    for (const double end = engine.time.time + seconds; engine.time.time < end;) {
        if (condition()) return true;
        PassFrame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return condition();
}

void Photographer::TakePictures() {
    const double begin = engine.time.time;
    SoundData heard;
    heard.channels = 2;
    Subscription listening;
    if (const auto& recording = settings.recording) {
        listening = Stage::Of(engine)->audio.onUnplayedSound.Add([&](auto frames) {
            const double now = engine.time.time - begin;
            if (now < recording->from || now >= recording->to) return;
            heard.samples.insert(heard.samples.end(), frames.begin(), frames.end());
        });
    }
    for (const Filmstrip& strip : settings.pictures) Take(strip, begin);
    if (const auto& recording = settings.recording) {
        while (engine.time.time - begin < recording->to) PassFrame();
        WriteFile(recording->file, heard.Encode());
    }
}

void Photographer::Take(const Filmstrip& strip, double begin) {
    std::vector<Image> pictures;
    for (int i = 0; i < strip.count; ++i) {
        const double share = strip.count > 1 ? i / (strip.count - 1.0) : 0.0;
        while (engine.time.time < begin + strip.from + (strip.to - strip.from) * share) PassFrame();
        PassFrame(true);  // draw twice: a popup captures its background first, and appears afterwards
        Stage::Of(engine)->assets.background.Finish();
        PassFrame(true);
        pictures.push_back(Stage::Of(engine)->rendering.Capture());
    }
    WritePng(JoinPictures(pictures), strip.file);
}

}  // namespace Platform
