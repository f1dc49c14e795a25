#pragma once

#include <cstdint>
#include <random>

namespace Utils {

// Returns how long to wait before the given retry, counted from 1. The delay doubles with each retry until it reaches
// maxDelay. Then, up to half of the delay is subtracted at random, so that many clients don't reconnect at the same
// moment.
int32_t CalculateRetryBackoffInMs(std::mt19937& random, int retry, int32_t delay, int32_t maxDelay);
float CalculateRetryBackoff(std::mt19937& random, int retry, float delay, float maxDelay);  // in seconds

}  // namespace Utils
