#include "core/Ask.h"
#include "core/Widgets.h"
#include "engine/tween/Tween.h"
#include "protocol/NewReturnCalls.h"
#include "rules/account/AccountRows.h"
#include "rules/events/ActivityAdd.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/explores/ExploreRows.h"
#include "state/managers/ActivityAddManager.h"
#include "state/managers/BannerManager.h"
#include "ui/home/EntryTips.h"
#include "ui/home/ExploreTagObj.h"
#include "ui/home/MainWnd.h"
#include "ui/home/events/Passes.h"
#include "ui/home/offers/MainIAPLimitTimeBtn.h"
#include "ui/home/offers/Offers.h"
#include "ui/shop/offers/IAPBuyConfirmSelectWnd.h"
#include "ui/widgets/layout/ShowOnly.h"
#include "ui/widgets/progress/UnlockSystemWnd.h"

namespace game {

namespace {

constexpr uint32_t kExploreBonus = 2042, kDailyQuestBonus = 2058, kSkillExpBonus = 2060;

ActivityAddStageAdd Bonuses() {
    return Service<ActivityAddManager>().GetActivityAddStageAdd();
}

/// True when there is a bonus to tell of.
bool ShowBonus(SceneObject& tag, Label& label, uint32_t text, float ratio) {
    tag.Show(ratio > 1);
    if (ratio > 1) label.text = FormatString(text, ratio);
    return ratio > 1;
}

/// What runs on and on has no time left to show.
void ShowTimeLeft(Label& text, DateTime end) {
    text.Object().Parent()->Show(end != DateTime());
    text.text = EntryTips::TimeLeft(end);
}

bool IsExploreEventOn() {
    return std::ranges::any_of(Tables().Explore.All(), [](Row<ExploreSetting> mission) {
        return mission->IsOpen(GData::ServerTime()) && mission->StartTime != DateTime() && mission->EndTime != DateTime();
    });
}

}  // namespace

COMPONENT_FIELDS(MainWnd::ExploreTagObj, _exploreTagAni, _exploreAwardTags, _exploreAwardTexts, _exploreOpenTag)

void MainWnd::ExploreTagObj::OnCreated() {
    _exploreTagAni->Finished.Add({this, &ExploreTagObj::AniSet});
}

void MainWnd::ExploreTagObj::UpdateTag(bool isLock) {
    _showObjs.Clear();
    for (const Handle<SceneObject>& tag : _exploreAwardTags) tag->Hide();
    _exploreOpenTag->Hide();
    if (isLock) return;
    const ActivityAddStageAdd bonuses = Bonuses();
    const std::pair<uint32_t, float> awards[] {{kExploreBonus, bonuses.Explore_Award_Add_Ratio(0)},
                                               {kSkillExpBonus, bonuses.Hero_Stage_SkillExp_Ratio(0)}};
    for (size_t i = 0; i < std::size(awards); ++i) {
        if (ShowBonus(*_exploreAwardTags[i], *_exploreAwardTexts[i], awards[i].first, awards[i].second))
            _showObjs.Add(_exploreAwardTags[i]);
    }
    if (IsExploreEventOn()) _showObjs.Add(_exploreOpenTag);
    ShowTag(0);
    if (HaveTag()) return _exploreTagAni->Restart();
    _exploreTagAni->Stop();
    _exploreTagAni->SetValue(1);
}

void MainWnd::ExploreTagObj::AniSet(Tween&) {
    if (_showObjs.IsEmpty()) return;
    ShowTag((_showIndex + 1) % _showObjs.Count());
    _exploreTagAni->Restart();
}

void MainWnd::ExploreTagObj::ShowTag(uint32_t index) {
    _showIndex = index;
    ShowOnly(_showObjs, index);
}

void MainWnd::UpdateQuestTip() {
    const int32_t count = EntryTips::Quests();
    _questBtnTip->Show(count > 0);
    _questBtnTipNum->text = Format("{0}", count);
    ShowBonus(*_questAwardTag, *_questAwardText, kDailyQuestBonus, Bonuses().QuestDaily_Award_Add_Ratio());
}

void MainWnd::UpdateExploreTip() {
    _exploreTagObj->UpdateTag(!UnlockSystemWnd::IsWndOpen(WndOpenType::探索));
    TagHeightControlSet();
    _exploreBtnTip->Show(EntryTips::Explore());
}

void MainWnd::UpdateGuildTip() {
    _guildBtnTag->Show(EntryTips::GuildWar());
    TagHeightControlSet();
    _guildBtnTip->Show(EntryTips::Guild());
}

void MainWnd::TagHeightControlSet() {
    if (_tagHeightControl) _tagHeightControl->Show(_guildBtnTag->IsShown() || _exploreTagObj->HaveTag());
}

void MainWnd::UpdateGiftBoxTip() {
    _giftBoxBtnTip->Show(EntryTips::GiftBox());
}

void MainWnd::UpdateGetAPTip() {
    const EntryTips::FreeStamina stamina = EntryTips::GetAP();
    ShowOnly(_getApBtns, stamina.ShowTag);
    for (const Handle<SceneObject>& tip : _getApBtnTips) tip->Show(stamina.CanGet);
}

void MainWnd::UpdateNoviceSprintQuestTip() {
    if (!_noviceSprintQuestBtn->IsShown() || !EntryTips::ActiveNoviceSprintQuestBtn()) return;
    _noviceSprintQuestText->text = EntryTips::NoviceSprintTime();
    _noviceSprintQuestTip->Show(EntryTips::NoviceSprint());
}

void MainWnd::UpdateVeteranReturnsTip() {
    if (!_veteranReturnsBtn->IsShown()) return;
    ShowTimeLeft(*_veteranReturnsTimeText, Tables().VeteranReturns.EndTime);
    _veteranReturnsTip->Show(EntryTips::VeteranReturns());
}

void MainWnd::UpdateNewReturnCallTip() {
    if (!_newReturnCallBtn->IsShown()) return;
    ShowTimeLeft(*_newReturnCallTimeText, _newReturnCallXml->EndTime);
    _newReturnCallTip->Hide();
    NetworkExtension::SendProtocol(New<C2M_LoadNewReturnCallHelp>({.ActivityId = _newReturnCallXml->Id}),
                                   {this, [this](Ref<M2C_LoadNewReturnCallHelp> reply) { _newReturnCallTip->Show(reply->Hint); }},
                                   Action<>(&PermanentControl::OpenTimeOutAlert));
    // Nobody waits for a badge: while the server is silent, the overlay would lie over all that the player is told.
    GData::PermanentControl->CloseConnecting();
}

void MainWnd::UpdateAnnouncementBtnTip() {
    _announcementBtnTip->Show(Service<BannerManager>().AnnouncementTip());
}

void MainWnd::UpdateActivityListBtnTip() {
    _activityListTip->Show(Service<BannerManager>().ActivityListTip());
}

void MainWnd::UpdateBattlePassBtnTip() {
    _monthlyActivityXml = Passes::Chosen(GData::ServerTime());
    Passes::ShowOn(*_battlePassBtn, *_battlePassTip, _monthlyActivityXml, _monthlyActivityAtlas);
}

void MainWnd::UpdateResidentTip() {
    _residentBtnTip->Show(EntryTips::Resident());
}

void MainWnd::UpdateRaidTip() {
    ShowBonus(*_raidAwardTag, *_raidAwardText, kSkillExpBonus, Bonuses().Hero_Stage_SkillExp_Ratio(0));
}

void MainWnd::UpdateFunUpDownBtnTip() {
    const std::array tips {_announcementBtnTip, _questBtnTip, _exploreBtnTip, _guildBtnTip, _giftBoxBtnTip};
    _funUpDownBtnTip->Show(std::ranges::any_of(tips, [](const Handle<SceneObject>& tip) { return tip->IsShown(); }));
}

void MainWnd::CheckCreate_MainIAPLimitTimeBtn() {
    for (const Handle<MainIAPLimitTimeBtn>& button : std::exchange(_mainIAPLimitTimeBtns, {})) button->Object().Destroy();
    for (const Array<Ref<IAPShopTimeOpenData>>& offers : Offers::ForButtons()) {
        auto button = _mainIAPLimitTimeBtns.Emplace(Duplicate(_mainIAPLimitTimeBtn, _mainIAPLimitTimeBtn->Object().Parent()));
        button->Show();
        button->SetData(offers, {this, [this](MainIAPLimitTimeBtn::ActionType action, Ref<IAPShopTimeOpenData> record) {
                                     MainIAPLimitTimeBtnBack(action == MainIAPLimitTimeBtn::ActionType::Click, record);
                                 }});
    }
}

void MainWnd::MainIAPLimitTimeBtnBack(bool isClick, const Ref<IAPShopTimeOpenData>& record) {
    if (!isClick) return CheckCreate_MainIAPLimitTimeBtn();
    IAPBuyConfirmSelectWnd::Create({this, &MainWnd::CheckCreate_MainIAPLimitTimeBtn},
                                   Offers::IsGrowthFund(record->IAPId) ? Array {record} : Offers::Timed());
}

}  // namespace game
