#include "ui/stages/StageChallengeAPWnd.h"

#include "core/Widgets.h"
#include "state/WndGroupValueType.h"

namespace game {

COMPONENT_FIELDS(StageChallengeAPWnd)
const WindowSetup StageChallengeAPWnd::Setup {.Template = "Assets/Bundles/GUI/StageChallengeAPWnd/StageChallengeAPWnd", .On = Layer::Main};

void StageChallengeAPWnd::Create(const std::optional<OpenStageMapInfo>& info) {
    Open<StageChallengeAPWnd>(info);
}

void StageChallengeAPWnd::SetData(const std::optional<OpenStageMapInfo>& info) {
    Fill(info, ReturnTo(&OpenAfterBattle));
    ShowHelpOnFirstVisit(WndGroupValueType::StageChallengeAPWnd);
}

}  // namespace game
