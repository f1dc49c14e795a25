// Includes the headers that no other file uses yet, so that the compiler reports when a change breaks them. They
// contain only constants, plain values and no-op implementations, so there's nothing to test.

#include "core/debug/DebugMenu.h"
#include "core/toolbox/EditorStubUtil.h"
#include "core/util/ConstUtil.h"
#include "court/presentation/surroundings/TennisCourtDrawController.h"
#include "gameplay/rules/loop/FixedTimeClockInfo.h"
#include "gameplay/simulation/IntExtensionUtil.h"
