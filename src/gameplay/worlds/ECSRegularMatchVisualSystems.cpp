#include "gameplay/worlds/ECSRegularMatchVisualSystems.h"

namespace Gameplay {

ECSRegularMatchVisualSystems::ECSRegularMatchVisualSystems(RowSystems& handedIn)
    : RootSystems("Regular Match Visual Systems", handedIn) {
    AddRow("ECSRefereeMessageSystem");
    AddRow("ECSLineRefereeAnimationSystem");
    AddRow("ECSRefereeOfficialReviewMessageSystem");
    AddRow("ECSGameplayMessageSystem");
    AddRow("ECSGameplayShortLivedMessageRequestSystem");
    AddRow("ECSGameplayShortLivedMessageShowSystem");
    AddRow("ECSGameplayShortLivedMessageRequestCleanupSystem");
    AddRow("ECSTutorialProgressUpdateSystem");
    AddRow("ECSGameplayScoresSystem");
    AddRow("ECSServeCountdownVisualSystem");
    AddRow("ECSOfficialReviewVisualSystem");
    AddRow("ECSCourtLinesVisualSystem");
    AddRow("ECSServeTeleportCameraSystem");
}

}  // namespace Gameplay
