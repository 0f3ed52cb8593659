#include "ui/events/games/CumulativeStoreAwardWnd.h"

#include "core/Widgets.h"
#include "rules/events/EventBoards.h"
#include "settings/RowSearch.h"
#include "state/managers/CumulativeStoredManager.h"
#include "ui/events/games/EventPieces.h"
#include "ui/heroes/info/HeroInfoWnd.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/loading/PicturePath.h"
#include "ui/widgets/stats/ShareOf.h"
#include "ui/widgets/time/PeriodText.h"

namespace game {

COMPONENT_FIELDS(CumulativeStoreAwardObj, _superIcons, _title, _content, _bar, _completeObj)
COMPONENT_FIELDS(CumulativeStoreAwardWnd, _showHero, _scroller, _cellTemplate, _allGetBtn, _heroInfoBtn, _allGetBtnMask)

const WindowSetup CumulativeStoreAwardWnd::Setup {.Template = "Assets/Bundles/GUI/CumulativeStoreAwardWnd/CumulativeStoreAwardWnd",
                                                  .On = Layer::Main};

namespace {

using TopUpResult = M2C_CumulativeStoredGet::ResultType;

const ResultTexts<M2C_CumulativeStoredGet> kTakeTopUp {Run(TopUpResult::Load_Db_Fail, 19841, 2), Run(TopUpResult::NoXml, 19843, 7)};
constexpr uint32_t kBackToOpener = 19801, kPeriod = 19802, kBackHome = 19806, kTopUpOf = 19821;

void SetReward(SuperIcon& icon, const CumulativeStoredReward& reward) {
    switch (reward.RewardType) {
        case CumulativeStoredRewardType::Hero: return icon.SetHero(reward.RewardId, reward.RewardAmount);
        case CumulativeStoredRewardType::Equip: return icon.SetEquip(reward.RewardId, reward.RewardAmount);
        case CumulativeStoredRewardType::Item: return icon.SetItem(reward.RewardId, reward.RewardAmount);
        default: return icon.SetEmpty();
    }
}

}  // namespace

void CumulativeStoreAwardObj::SetData(Row<CumulativeStoredRewardListSetting> xml, uint32_t have, bool isTaken) {
    for (uint32_t i = 0; i < _superIcons.Count(); ++i) SetReward(*_superIcons[i], EntryAt(xml->Rewards, i));
    const bool isReached = have >= xml->Required;
    _title->text = FormatString(kTopUpOf, xml->Required);
    _content->text = Format("{0}/{1}", have, xml->Required);
    _content->Show(!isReached);
    _bar->fill = isReached ? 1 : ShareOf(have, xml->Required);
    _completeObj->Show(isReached);
    ShowState(isReached, isTaken);
}

void CumulativeStoreAwardWnd::Create(uint32_t cumulativeStoredId, Ref<CallBackWnd> backWndObj) {
    const Row<CumulativeStoredGroupSetting> xml = Tables().CumulativeStoredGroups.Find(cumulativeStoredId);
    if (xml && xml->Open && xml->IsTimeOpen(GData::ServerTime())) Open<CumulativeStoreAwardWnd>(xml, std::move(backWndObj));
}

Array<Text> CumulativeStoreAwardWnd::Assets(Row<CumulativeStoredGroupSetting> xml, const Ref<CallBackWnd>&) {
    return {PicturePath(xml->Bg), PicturePath(xml->TitleBanner)};
}

void CumulativeStoreAwardWnd::SetData(Row<CumulativeStoredGroupSetting> xml, const Ref<CallBackWnd>& backWndObj) {
    _rewardGroupXml = xml;
    ShowHeader({.Name = xml->Name,
                .Bg = xml->Bg,
                .TitleBanner = xml->TitleBanner,
                .HeroBookId = xml->HeroBookId,
                .Period = PeriodText(kPeriod, xml->StartTime, xml->EndTime),
                .BackToOpener = kBackToOpener,
                .BackHome = kBackHome},
               backWndObj);
    _showHero->SetInfo(Tables().HeroBook.Find(xml->HeroBookId));
    _heroInfoBtn->Click.Add({this, [xml] { HeroInfoWnd::Create(xml->HeroBookId); }});
    _allGetBtn->Click.Add({this, &CumulativeStoreAwardWnd::AllGetBtnClick});
    SetShowData();
}

void CumulativeStoreAwardWnd::SetShowData() {
    auto isOwn = [this](Step step) { return step->GroupId == _rewardGroupXml->ListGroupId; };
    _showDatas = SortedById(RowsWhere(Tables().CumulativeStoredRewardLists, isOwn));
    _list.Init(_scroller, _cellTemplate,
               {this, [this](const Step& step, CumulativeStoreAwardObj& cell) { cell.SetData(step, HaveAmount(), IsTaken(step)); }});
    _list.OnClick = {this, [this](const Step& step, CumulativeStoreAwardObj&) { ObjCallBack(step->Id); }};
    _list.Show(_showDatas);
    _list.JumpTo(StepBeforeFirstUntaken(_showDatas, [this](Step step) { return IsTaken(step); }));
    _allGetBtnMask->Show(!CanTakeAny());
}

uint32_t CumulativeStoreAwardWnd::HaveAmount() const {
    return Service<CumulativeStoredManager>().HaveAmount(_rewardGroupXml->Id);
}

bool CumulativeStoreAwardWnd::IsTaken(Step step) const {
    return Service<CumulativeStoredManager>().IsGetAward(_rewardGroupXml->Id, step->Id);
}

bool CumulativeStoreAwardWnd::CanTakeAny() const {
    return std::ranges::any_of(_showDatas, [this](Step step) { return HaveAmount() >= step->Required && !IsTaken(step); });
}

void CumulativeStoreAwardWnd::ObjCallBack(uint32_t rewardListId) {
    _requests.Send(this, New<C2M_CumulativeStoredGet>({.CumulativeStoredId = _rewardGroupXml->Id, .RewardListId = rewardListId}),
                   kTakeTopUp, &CumulativeStoreAwardWnd::ActivityRewardIntegralGetRecv);
}

void CumulativeStoreAwardWnd::AllGetBtnClick() {
    if (CanTakeAny()) ObjCallBack(LadderStep::kAllSteps);
}

void CumulativeStoreAwardWnd::ActivityRewardIntegralGetRecv(Ref<M2C_CumulativeStoredGet> reply) {
    _requests.WinningsOf(reply).Show();
    ShowSteps();
}

void CumulativeStoreAwardWnd::ShowSteps() {
    _list.Refresh();
    _allGetBtnMask->Show(!CanTakeAny());
}

}  // namespace game
