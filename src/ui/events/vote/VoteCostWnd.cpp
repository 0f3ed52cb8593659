#include "ui/events/vote/VoteCostWnd.h"

#include "core/Widgets.h"
#include "ui/events/vote/VoteTargetPic.h"
#include "ui/widgets/counters/Currency.h"

namespace game {

COMPONENT_FIELDS(VoteCostWnd, _pic, _nameText, _pointLine, _usePointBtn, _usePointTag)
const WindowSetup VoteCostWnd::Setup {.Template = "Assets/Bundles/GUI/VoteWnd/VoteCostWnd"};

void VoteCostWnd::Create(Row<VoteTargetSetting> voteTargetXml, UseItemAction useItemAction) {
    Open<VoteCostWnd>(Action<int32_t>(), voteTargetXml, useItemAction);
}

void VoteCostWnd::SetData(Row<VoteTargetSetting> target, const UseItemAction& useItemAction) {
    _target = target;
    _useItemAction = useItemAction;
    _pic->SetData(target);
    _nameText->text = VoteTargetPic::SubTitleOf(target);
    const Row<VoteSetSetting> set = Tables().VoteSetSettings.Find(target->VoteSetId);
    _pointsEach = set ? set->VoteAddUsePoint : 0;
    _usePointBtn->Click.Add({this, &VoteCostWnd::UsePointBtnClick});
    _usePointTag->Hide();

    Terms terms {.AllowsShortage = true};
    if (set) {
        terms.ItemId = set->VoteItemId;
        terms.Each = set->VoteItemNum;
    }
    if (terms.Each == 0) terms.Most = 1;
    AmountQuestion::SetData(terms);
}

void VoteCostWnd::OnAmountChanged() {
    _pointLine->SetData(FreePointItemId(), HeldAmount(FreePointItemId()), _isUsePointAdd ? _pointsEach * Amount() : 0);
    _pointLine->SetName(GetString(TextId("Profile.Points")));  // free and charged ones
}

void VoteCostWnd::UsePointBtnClick() {
    _isUsePointAdd = !_isUsePointAdd;
    _usePointTag->Show(_isUsePointAdd);
    OnAmountChanged();
}

void VoteCostWnd::SureBtnClick() {
    const auto [use, target, amount, addsPoints] = std::tuple(_useItemAction, _target, Amount(), _isUsePointAdd);
    Close();
    use(target, amount, addsPoints);
}

}  // namespace game
