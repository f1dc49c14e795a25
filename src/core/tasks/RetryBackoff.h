#pragma once

#include <cstdint>
#include <random>

namespace Utils {

// How long to wait before a retry, counted from 1: twice as long each time up to the longest delay, of which chance
// takes off up to half, so that many clients do not all come back at once.
int32_t CalculateRetryBackoffInMs(std::mt19937& random, int retry, int32_t delay, int32_t maxDelay);
float CalculateRetryBackoff(std::mt19937& random, int retry, float delay, float maxDelay);  // seconds

}  // namespace Utils
