/*
 * Shows the award for coming back and claims it with a single request. `Init` fills the icons
 * once, while `UpdatePage` changes just their tags. One flag in the account's state decides the
 * tags, the badge and the button.
 */
#include "ui/passes/sprint/VeteranReturnsComeBackAwardPage.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/Account.h"
#include "settings/ParameterSetting.h"
#include "state/managers/AccountExtensionManager.h"
#include "ui/shared/rewards/ShowGrant.h"
#include "ui/widgets/icons/SuperIcon.h"

namespace game {

COMPONENT_FIELDS(AwardObj, Icon, ClearTag, CanGetTag)
COMPONENT_FIELDS(VeteranReturnsComeBackAwardPage, _showIcons)

using ComeBackResult = M2C_GetVeteranReturnsAward::ResultType;
static const ResultTexts<M2C_GetVeteranReturnsAward> kAward {Run(ComeBackResult::Load_Db_Fail, 18401, 4)};

bool VeteranReturnsComeBackAwardPage::IsAwardGet() {
    return Service<AccountExtensionManager>().VeteranReturns_ComeBack_Get();
}

void VeteranReturnsComeBackAwardPage::Init() {
    const auto award = Tables().Treasures.Find(GetParameter<uint32_t>(ParameterDefine::VeteranReturns_ComeBackTreasure));
    for (uint32_t i = 0; i < _showIcons.Count(); ++i) {
        // The icon is filled before the next line reads its `Xml`. It stays hidden if the treasure
        // has no entry at this place or if the entry left `Xml` empty.
        if (i < award.Count()) _showIcons[i]->Icon->SetData(award[i]);
        _showIcons[i]->Show(i < award.Count() && _showIcons[i]->Icon->Xml);
    }
}

void VeteranReturnsComeBackAwardPage::UpdatePage() {
    for (const Handle<AwardObj>& icon : _showIcons) {
        // One flag covers the whole award, so the icons change from claimable to claimed together.
        icon->ClearTag->Show(IsAwardGet());
        icon->CanGetTag->Show(!IsAwardGet());
    }
}

void VeteranReturnsComeBackAwardPage::AllGetBtnClick() {
    // The button's handler can run after the claim too, so a second request is stopped here.
    if (IsAwardGet()) return;
    Ask(this, New<C2M_GetVeteranReturnsAward>(), &VeteranReturnsComeBackAwardPage::GetVeteranReturnsAwardRecv, _busy);
}

void VeteranReturnsComeBackAwardPage::GetVeteranReturnsAwardRecv(Ref<M2C_GetVeteranReturnsAward> reply) {
    if (kAward.ShowError(reply)) return;
    // The tags are redrawn from the account's state, not from the reply, which supplies the
    // rewards to show.
    UpdatePage();
    ShowGrant({.Rewards = reply->ShowResult});
    UpdateWnd();
}

}  // namespace game
