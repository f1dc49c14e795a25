// Headers that nothing includes yet, and in which there is nothing to test: constants, plain values, and what is meant
// to do nothing. Here they are compiled, so that they keep up with what they use.

#include "core/debug/DebugMenu.h"
#include "core/toolbox/EditorStubUtil.h"
#include "core/util/ConstUtil.h"
#include "court/presentation/surroundings/TennisCourtDrawController.h"
#include "gameplay/rules/loop/FixedTimeClockInfo.h"
#include "gameplay/simulation/IntExtensionUtil.h"
