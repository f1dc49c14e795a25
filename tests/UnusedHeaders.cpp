// Compiles headers that no other file includes yet, so that they keep up with changes elsewhere. They contain only
// constants, plain values and no-op implementations, so there's nothing to test.

#include "core/debug/DebugMenu.h"
#include "core/toolbox/EditorStubUtil.h"
#include "core/util/ConstUtil.h"
#include "court/presentation/surroundings/TennisCourtDrawController.h"
#include "gameplay/rules/loop/FixedTimeClockInfo.h"
#include "gameplay/simulation/IntExtensionUtil.h"
