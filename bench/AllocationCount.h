#pragma once

// Returns how many times this program has allocated memory with operator new. Always 0 with the address sanitizer.
long AllocationCount();
