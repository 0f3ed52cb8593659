#include "ui/widgets/rewards/AwardOneGet.h"

#include "core/Widgets.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"
#include "ui/widgets/rewards/RewardName.h"

namespace game {

COMPONENT_FIELDS(AwardOneGet, _superIcon, _btn, _comment, _spObj, _waitPlayTime)
const WindowSetup AwardOneGet::Setup {.Template = "Assets/Bundles/GUI/AwardOneGet/AwardOneGet"};

void AwardOneGet::Create(const Ref<ShowGetResult>& showData, bool showSP, Action<> endBack) {
    Open<AwardOneGet>(endBack, showData, showSP);
}

Handle<AwardOneGet> AwardOneGet::Create(const Handle<AwardOneGet>& pattern, const Ref<ShowGetResult>& showData) {
    return OpenFrom(pattern, showData, false);
}

void AwardOneGet::OnCreated() {
    _btn->Click.Add({this, &AwardOneGet::CloseWnd});
}

void AwardOneGet::SetData(const Ref<ShowGetResult>& show, bool showSP) {
    _startTime = Clock::Now();
    _spObj->Show(showSP);
    _superIcon->SetData(show);
    const Text name = RewardName(show->ShowType, show->ShowId);
    _comment->text = IsCounted(show->ShowType) ? WithAmount(name, show->ShowAmount) : name;
    MutiShowInfoWnd::TellOfGiftBox({show});
}

bool AwardOneGet::CanClose() {
    return Clock::HasPassed(_startTime + _waitPlayTime, Clock::Now());
}

}  // namespace game
