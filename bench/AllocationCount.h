#pragma once

// How often this program has asked for memory.
long AllocationCount();
