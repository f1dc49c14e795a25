#include "modules/monitoring/GameMonitors.h"
#include "tests/modules/DeviceTest.h"

using namespace Monitoring;

namespace {

TEST(GameMonitorsTest, MeasuresFrameRatesForThirtySeconds) {
    auto* clock = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clock)};
    Platform::CoroutineUtil coroutines(engine, "monitors");
    std::vector<float> rates;
    HistogramMonitor::Histogram frames;
    PerformanceMonitor monitor(
        std::make_unique<GameplayFramerateMonitor>(
            engine, coroutines, [&](const std::string&, const std::vector<float>& samples) { rates = samples; }),
        std::make_unique<HistogramMonitor>(engine, coroutines,
                                           [&](const std::string&, const auto& result) { frames = result; }));
    const auto pass = [&](double seconds, double frame) {
        for (double passed = 0; passed < seconds; passed += frame) {
            clock->Advance(frame);
            engine.RunFrame();
        }
    };
    monitor.Complete();
    pass(0.02, 0.02);
    monitor.Start("Home");
    pass(10, 0.02);
    EXPECT_NEAR(monitor.LastMeasure(), 50, 1);
    pass(40, 0.04);
    EXPECT_NEAR(monitor.LastMeasure(), 25, 1);
    monitor.Complete();
    EXPECT_EQ(monitor.LastMeasure(), 0);
    EXPECT_NEAR(static_cast<double>(rates.size()), 150, 10);
    EXPECT_EQ(frames.Min, 20);
    EXPECT_EQ(frames.Max, 40);
    EXPECT_NEAR(frames.Bucket[20], 500, 3);
    EXPECT_NEAR(frames.Bucket[40], 500, 3);
}

}  // namespace
