#include "core/logging/LimitedLog.h"

namespace Marrowvale {

bool LimitedLog::MayWrite() {
    if (time.unscaledTime >= begin + 1.0) {
        if (lines > LinesASecond) log.LogWarning("Left out {count} more lines like these", lines - LinesASecond);
        begin = time.unscaledTime;
        lines = 0;
    }
    return ++lines <= LinesASecond;
}

}  // namespace Marrowvale
