/*
 * Shows the guild's figures above one of two subpages, the message board or the donations. SetShow
 * starts at the board and goes through UpdatePage, which refreshes the figures and then opens the
 * subpage named by `_selectPageType`. Renew refreshes the same figures but leaves the open subpage
 * in place. Back, the donate button and the help button decide by `_selectPageType` too, so
 * SetShowPage keeps it in step with what is visible. The figures are read from GuildManager at
 * each refresh and not kept here.
 */
#include "ui/guild/main/GuildMainPage.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "core/extensions/GUIExtensions.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "settings/ParameterSetting.h"
#include "state/managers/Character.h"
#include "state/managers/DesignationManager.h"
#include "state/managers/GuildManager.h"
#include "ui/guild/GuildGetStikerWnd.h"
#include "ui/guild/GuildWnd.h"
#include "ui/guild/board/PageMsg.h"
#include "ui/guild/checkin/GuildCheckInWnd.h"
#include "ui/guild/donation/GuildDonateShowSuccess.h"
#include "ui/guild/donation/GuildDonateVal.h"
#include "ui/guild/donation/PageDonate.h"
#include "ui/guild/main/GuildWarLine.h"
#include "ui/guild/players/GuildPlayer.h"
#include "ui/guild/war/GuildBossMapWnd.h"
#include "ui/ranking/RankingWnd.h"
#include "ui/shared/help/HelpWnd.h"
#include "ui/titles/SelectDesignationWnd.h"
#include "ui/widgets/layout/ShowOnly.h"

namespace game {

COMPONENT_FIELDS(GuildMainPage, _title, _guildName, _todayDonate, _lastRank, _thisRaank, _checkInNum, _warNum, _lastRankIcons,
                 _thisRankIcons, _selectDesignationBtn, _helpBtn, _detailBtn, _memberBtn, _checkInBtn, _donateBtn, _warBtn,
                 _guildDonateInfoBtn, _selectDesignationBtnTip, _checkInTip, _memberTip, _donateTip, _pageAniObj, _guildDonateVal,
                 _guildDonateInfoObj, _pageMsg, _pageDonate)

namespace {

constexpr uint32_t kBoard = 14301, kDonations = 14303, kRank = 14320, kUnranked = 14321;

using TitleResult = M2C_SetGuildDesignation::ResultType;
// Success has a text as well, so the reply handler passes its result on whether or not the change
// worked.
const ResultTexts<M2C_SetGuildDesignation> kSetTitle {Others::Nothing,
                                                      {{TitleResult::Load_Db_Fail, 4831, As::Toast},
                                                       {TitleResult::Account_Not_Find, 4832, As::Toast},
                                                       {TitleResult::NoData, 4822, As::Toast},
                                                       {TitleResult::NoXml, 4823, As::Toast},
                                                       {TitleResult::CondNotComplete, 4825, As::Toast},
                                                       {TitleResult::Success, 4824, As::Toast}}};

}  // namespace

void GuildMainPage::OnCreated() {
    Service<DesignationManager>().UpdateAction.Add({this, &GuildMainPage::ShowTips});
    // Of the calls to ShowDonations, only this one asks for the opening. The tips follow because
    // the donation tip depends on how often the player has donated today.
    _pageDonate->DonateValueUpdate = {this, [this] {
        ShowDonations(/*showsOpening=*/true);
        ShowTips();
    }};
    _memberBtn->Click.Add({this, [this] { OpenMemberObj(); }});
    _checkInBtn->Click.Add({this, [] { GuildCheckInWnd::Create(); }});
    _donateBtn->Click.Add({this, [this] {
        // A press while the donations are open does nothing, so their opening is not played again.
        if (_selectPageType != MainPageType::Donate) SetShowPage(MainPageType::Donate);
    }});
    _warBtn->Click.Add({this, [] { GuildBossMapWnd::Create(); }});
    _detailBtn->Click.Add({this, [] { RankingWnd::Create(RankingWnd::RankingType::Guild, ReturnTo(&GuildWnd::Create)); }});
    _helpBtn->Click.Add({this, &GuildMainPage::HelpBtnClick});
    _selectDesignationBtn->Click.Add({this, &GuildMainPage::SelectDesignationBtnClick});
    _guildDonateInfoBtn->Click.Add({this, [this] {
        // The panel gets today's amount before it appears, so it does not open with an older one.
        ShowDonations(/*showsOpening=*/false);
        _guildDonateInfoObj->Show();
    }});
}

void GuildMainPage::SetShow() {
    // Without a guild nothing changes, not even `_selectPageType`.
    if (!Service<GuildManager>().HaveGuild()) return;
    _selectPageType = MainPageType::Msg;
    UpdatePage();
    HelpWnd::CreateWithDispersionGuideCheck(WndGroupValueType::GuildWnd_Msg, /*noneOpen=*/false);
}

// From the donations a first call returns true and opens the board, and a second call then returns
// false, which tells the caller that there was nothing to go back from here.
bool GuildMainPage::Back() {
    if (_selectPageType == MainPageType::Msg) return false;
    SetShowPage(MainPageType::Msg);
    return true;
}

void GuildMainPage::Renew() {
    ShowStanding();
    // Calls the subpage's own Renew and not SetShowPage, which would hide and show the page again
    // and restart the subpage through its SetShow.
    if (_selectPageType == MainPageType::Msg) return _pageMsg->Renew();
    _pageDonate->Renew();
}

void GuildMainPage::UpdatePage() {
    ShowStanding();
    SetShowPage(_selectPageType);
}

void GuildMainPage::ShowStanding() {
    const auto& guild = Service<GuildManager>();
    const DateTime now = GData::ServerTime();
    // The parameter must be exactly 1. It governs just the two buttons below: the ranks and the
    // war line are filled in either way.
    const bool hasWar = GetParameter(ParameterDefine::GuildWarBtnShow) == 1;
    _guildName->text = guild.GuildName();
    ShowRank(guild.LastGuildWarRank(), *_lastRank, _lastRankIcons);
    ShowRank(guild.ThisGuildWarRank(), *_thisRaank, _thisRankIcons);
    _checkInNum->text = Format("{0}/{1}", guild.CheckInCount(now, ResetTime()), GuildManager::GuildMemberMax());
    _warNum->text = GuildWarLine(now);
    _warBtn->Show(hasWar);
    _detailBtn->Show(hasWar);
    ShowDonations(/*showsOpening=*/false);
    ShowTips();
}

void GuildMainPage::ShowDonations(bool showsOpening) {
    const int64_t donated = Service<GuildManager>().GetGuildDonateToday(GData::ServerTime(), ResetTime());
    _todayDonate->text = GUIExtensions::Thousands(donated);
    _guildDonateVal->SetData(donated, showsOpening);
    _guildDonateInfoObj->SetData(donated);
}

// The last icon is for all ranks from the fourth on, and for no rank.
void GuildMainPage::ShowRank(int32_t rank, Label& text, const Array<Handle<SceneObject>>& icons) {
    text.text = rank < 1 ? GetString(kUnranked) : FormatString(kRank, rank);
    // Ranks 1 to 3 use the icons 0 to 2. Rank 2 gives 1, rank 12 gives min(11, 3) = 3, and rank 0
    // gives 3 as well, so each list needs four icons.
    ShowOnly(icons, rank < 1 ? 3 : std::min(rank - 1, 3));
}

// A tip is lit while something waits for the player: no check-in yet, someone who can be poked, no
// donation of their own today, or a new title. Call this after anything that changes one of these.
void GuildMainPage::ShowTips() {
    const auto& guild = Service<GuildManager>();
    const DateTime now = GData::ServerTime();
    const Ref<GuildMemberClient> self = OwnMember();
    _checkInTip->Show(!guild.IsCheckIn(self, now, ResetTime()));
    _memberTip->Show(CanPokeAnyone());
    _donateTip->Show(OwnDonationsToday() < 1);
    _selectDesignationBtnTip->Show(PlayerPrefsManager::HadGuildDesignationGetNew());
}

// Sets the type first, then swaps the subpages while `_pageAniObj` is hidden, and fills the chosen
// one only after both are shown. Each subpage may bring up a window of its own afterwards.
void GuildMainPage::SetShowPage(MainPageType type) {
    const bool isBoard = type == MainPageType::Msg;
    _selectPageType = type;
    _title->text = GetString(isBoard ? kBoard : kDonations);
    _pageAniObj->Hide();  // so that its opening plays again
    _pageMsg->Show(isBoard);
    _pageDonate->Show(!isBoard);
    _pageAniObj->Show();
    if (isBoard) {
        _pageMsg->SetShow();
        GuildGetStikerWnd::CheckCreate();
    } else {
        _pageDonate->SetShow();
        PlayDonateShow();
    }
}

// Runs when the donations open. It needs a guild, because the guild is dereferenced before the
// other conditions are looked at.
void GuildMainPage::PlayDonateShow() {
    const auto& guild = Service<GuildManager>();
    const Ref<GuildMemberClient> self = OwnMember(), mvp = guild.GetMember(guild.Guild()->DonateMVP_MemberId);
    const Pref<bool> isShown = PlayerPrefsManager::ShowGuildDonateAni();
    // A member with no reward list has nothing to be shown, and the stored flag keeps the show
    // from playing at each visit.
    if (!self || self->DonateRewardListId == 0 || isShown.Get()) return;
    // Set before the window is created, so opening the donations again does not play the show a
    // second time.
    isShown.Set(true);
    // The member named as MVP may not be found among the members; 0 is then passed in place of a
    // hero book.
    GuildDonateShowSuccess::CreateToPlay(mvp ? mvp->MainHeroBookId : 0);
}

void GuildMainPage::HelpBtnClick() {
    // On the board the button opens the help directly. For the donations it goes through the guide
    // check, with `noneOpen` true where SetShow passes false.
    if (_selectPageType == MainPageType::Msg) return HelpWnd::Create(WndGroupValueType::GuildWnd_Msg, 0);
    HelpWnd::CreateWithDispersionGuideCheck(WndGroupValueType::GuildWnd_Donate, /*noneOpen=*/true);
}

void GuildMainPage::SelectDesignationBtnClick() {
    // The new titles are read before the list is cleared, since the selection window still needs
    // them. Clearing comes before ShowTips so that the button's tip is worked out from the emptied
    // list.
    const Array<uint32_t> earned = PlayerPrefsManager::GetGuildDesignationGetNew();
    PlayerPrefsManager::ClearGuildDesignationGetNew();
    ShowTips();
    SelectDesignationWnd::Create(Service<Character>().GuildDesignationId(), earned, {this, [this](uint32_t titleId) {
        Ask(this, New<C2M_SetGuildDesignation>({.DesignationId = titleId}), &GuildMainPage::SetGuildDesignationRecv, _busy);
    }});
}

// Only success refreshes the page, and it does so before the toast. After a failure the page stays
// as it was.
void GuildMainPage::SetGuildDesignationRecv(Ref<M2C_SetGuildDesignation> reply) {
    if (reply->Result == TitleResult::Success) UpdatePage();
    kSetTitle.Show(reply->Result);
}

}  // namespace game
