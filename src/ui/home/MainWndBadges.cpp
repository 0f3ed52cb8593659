#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertWnd.h"
#include "engine/tween/Tween.h"
#include "network/Network.h"
#include "protocol/NewReturnCalls.h"
#include "rules/account/AccountRows.h"
#include "rules/events/ActivityAdd.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/explores/ExploreRows.h"
#include "state/managers/ActivityAddManager.h"
#include "state/managers/BannerManager.h"
#include "state/managers/Character.h"
#include "ui/home/EntryTips.h"
#include "ui/home/ExploreTagObj.h"
#include "ui/home/MainWnd.h"
#include "ui/home/PlayerInfoObj.h"
#include "ui/home/events/EventActivityBtnObj.h"
#include "ui/home/events/Passes.h"
#include "ui/home/events/SideButtons.h"
#include "ui/home/offers/MainIAPLimitTimeBtn.h"
#include "ui/home/offers/Offers.h"
#include "ui/shared/banners/BannerCarousel.h"
#include "ui/shop/offers/IAPBuyConfirmSelectWnd.h"
#include "ui/widgets/layout/ShowOnly.h"
#include "ui/widgets/progress/UnlockSystemWnd.h"

namespace game {

namespace {

constexpr uint32_t kExploreBonus = 2042, kDailyQuestBonus = 2058, kSkillExpBonus = 2060;

ActivityAddStageAdd Bonuses() {
    return Service<ActivityAddManager>().GetActivityAddStageAdd();
}

/// Shows the tag for a ratio above 1. Returns whether it does.
bool ShowBonus(SceneObject& tag, Label& label, uint32_t text, float ratio) {
    tag.Show(ratio > 1);
    if (ratio > 1) label.text = FormatString(text, ratio);
    return ratio > 1;
}

/// Hides the label's parent for an event without an end.
void ShowTimeLeft(Label& text, DateTime end) {
    text.Object().Parent()->Show(end != DateTime());
    text.text = EntryTips::TimeLeft(end);
}

/// Shows no alert while another is open, since it would replace that one and its action.
void TellOfTimeOut() {
    if (!AlertWnd::Instance && !Network::IsGivingUp()) AlertWnd::Create(kAlertTimeOut);
}

Array<Ref<BannerActivityListData>> BannersThat(bool (*fit)(const BannerActivityListData&)) {
    Array<Ref<BannerActivityListData>> banners = Service<BannerManager>().GetActivityListDatas();
    banners.RemoveIf([&](const Ref<BannerActivityListData>& banner) { return !fit(*banner); });
    return banners;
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
        const auto [text, ratio] = awards[i];
        const bool hasBonus = ShowBonus(*_exploreAwardTags[i], *_exploreAwardTexts[i], text, ratio);
        if (hasBonus) _showObjs.Add(_exploreAwardTags[i]);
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

void MainWnd::UpdateAll() {
    _playerInfoObj->UpdatePlayerInfo();
    InitializeBanner();
    InitializeFastEntry();
    ShowTimedEntries();
    UpdateQuestTip();
    UpdateExploreTip();
    UpdateGuildTip();
    UpdateGiftBoxTip();
    UpdateGetAPTip();
    UpdateNoviceSprintQuestTip();
    UpdateVeteranReturnsTip();
    UpdateNewReturnCallTip();
    UpdateAnnouncementBtnTip();
    UpdateActivityListBtnTip();
    UpdateBattlePassBtnTip();
    UpdateResidentTip();
    UpdateRaidTip();
    UpdateFunUpDownBtnTip();
    CheckCreate_MainIAPLimitTimeBtn();
}

void MainWnd::InitializeBanner() {
    _mainBannerObj->SetData(Loaded<SpriteAtlas>(BannerCarousel::bannerAtlasPath),
                            BannersThat([](const BannerActivityListData& banner) { return banner.MainWndShow; }));
}

void MainWnd::InitializeFastEntry() {
    _fastEntryObj->SetData(Loaded<SpriteAtlas>(BannerCarousel::arriveLogoAtlasPath),
                           BannersThat([](const BannerActivityListData& banner) { return !banner.FastEntryPic.IsEmpty(); }));
}

void MainWnd::ShowTimedEntries() {
    _noviceSprintQuestBtn->Show(EntryTips::ActiveNoviceSprintQuestBtn());
    _veteranReturnsBtn->Show(EntryTips::ActiveVeteranReturnsBtn());
    _newReturnCallXml = EntryTips::ActiveNewReturnCallBtn();
    _newReturnCallBtn->Show(static_cast<bool>(_newReturnCallXml));
    _問卷跳轉Btn->Show(static_cast<bool>(EntryTips::Questionnaire()));
    _正月猜拳Obj->SetData();
    _累計儲值Obj->SetData();
    _asmrObj->SetData();
    _eventActivityBtnObj->SetData();
    _showAPOffObj->Show(Character::ObjShowCheck::ShowAP(GData::ServerTime()));
    _showBPOffObj->Show(Character::ObjShowCheck::ShowBP(GData::ServerTime()));
}

void MainWnd::UpdateQuestTip() {
    const int32_t count = EntryTips::Quests();
    _questBtnTip->Show(count > 0);
    _questBtnTipNum->text = Format("{0}", count);
    ShowBonus(*_questAwardTag, *_questAwardText, kDailyQuestBonus, Bonuses().QuestDaily_Award_Add_Ratio());
}

void MainWnd::UpdateExploreTip() {
    _exploreLockBtn->Show(!UnlockSystemWnd::IsWndOpen(WndOpenType::探索));
    _exploreTagObj->UpdateTag(_exploreLockBtn->IsShown());
    TagHeightControlSet();
    _exploreBtnTip->Show(EntryTips::Explore());
}

void MainWnd::UpdateGuildTip() {
    _guildLockBtn->Show(!UnlockSystemWnd::IsWndOpen(WndOpenType::公會));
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
    if (!_noviceSprintQuestBtn->IsShown()) return;
    _noviceSprintQuestText->text = EntryTips::NoviceSprintTime();
    _noviceSprintQuestTip->Show(EntryTips::NoviceSprint());
}

void MainWnd::UpdateVeteranReturnsTip() {
    if (!_veteranReturnsBtn->IsShown()) return;
    ShowTimeLeft(*_veteranReturnsTimeText, Tables().VeteranReturns.EndTime);
    _veteranReturnsTip->Show(EntryTips::VeteranReturns());
}

void MainWnd::UpdateNewReturnCallTip() {
    if (_newReturnCallBtn->IsShown()) ShowTimeLeft(*_newReturnCallTimeText, _newReturnCallXml->EndTime);
}

void MainWnd::AskForCallTip() {
    if (!_newReturnCallXml) return;
    // Nobody waits for this. The player is told about a time-out only while this window is open.
    Ask(this, New<C2M_LoadNewReturnCallHelp>({.ActivityId = _newReturnCallXml->Id}), &MainWnd::ShowCallTip, _asksForCallTip,
        {.TimeOut = {this, &TellOfTimeOut}, .ShowsTimeOut = false, .CoversScreen = false});
}

void MainWnd::ShowCallTip(Ref<M2C_LoadNewReturnCallHelp> reply) {
    _newReturnCallTip->Show(reply->Hint);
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
    _residentLockBtn->Show(!UnlockSystemWnd::IsWndOpen(WndOpenType::派駐));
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
    const MainIAPLimitTimeBtn::ActionBack back {this, [this](MainIAPLimitTimeBtn::ActionType action, Ref<IAPShopTimeOpenData> record) {
        MainIAPLimitTimeBtnBack(action == MainIAPLimitTimeBtn::ActionType::Click, record);
    }};
    auto setOffers = [&](const Array<Ref<IAPShopTimeOpenData>>& offers, MainIAPLimitTimeBtn& button) { button.SetData(offers, back); };
    _mainIAPLimitTimeBtns.Fill(Offers::ForButtons(), _mainIAPLimitTimeBtn, _mainIAPLimitTimeBtn->Object().Parent(), setOffers);
}

void MainWnd::MainIAPLimitTimeBtnBack(bool isClick, const Ref<IAPShopTimeOpenData>& record) {
    if (!isClick) return CheckCreate_MainIAPLimitTimeBtn();
    IAPBuyConfirmSelectWnd::Create(Offers::IsGrowthFund(record->IAPId) ? Array {record} : Offers::Timed());
}

}  // namespace game
