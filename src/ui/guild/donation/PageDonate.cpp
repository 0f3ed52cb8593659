#include "ui/guild/donation/PageDonate.h"

#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/extensions/GUIExtensions.h"
#include "protocol/Guilds.h"
#include "rules/events/ActivityRewardRows.h"
#include "settings/ParameterSetting.h"
#include "state/managers/CoinManager.h"
#include "state/managers/GuildManager.h"
#include "ui/guild/donation/DonationRewards.h"
#include "ui/guild/donation/GuildDonateAwardListWnd.h"
#include "ui/guild/donation/GuildDonateSendWnd.h"
#include "ui/guild/donation/GuildDonateVal.h"
#include "ui/guild/players/GuildMemberCard.h"
#include "ui/guild/players/GuildPlayer.h"
#include "ui/guild/players/GuildPlayerObj.h"
#include "ui/widgets/figures/DisplayPic.h"
#include "ui/widgets/icons/SuperIcon.h"

namespace game {

COMPONENT_FIELDS(GuildDonateMemberAwardListObj, _heroAtlas, _guildSticker, _superIcon, _heroIconBtn, _heroIcon, _name, _donated)
COMPONENT_FIELDS(LuckySetObj, _selectPic1, _selectPic2, _info)
COMPONENT_FIELDS(PageDonate, _tabBtns, _awardSeat, _luckySeat, _guildDonateVal, _mvpObj, _noMvpTip, _mvp, _mvpReward, _scroller, _noDataTip,
                 _cellTemplate, _guildMemberCard, _luckySetObjs, _awardListBtn, _donateBtn)

static constexpr uint32_t kFirstLuckySeat = 14345, kLuckySeatGoal = 14346, kTooPoor = 14557, kGaveAll = 14990;

void GuildDonateMemberAwardListObj::OnCreated() {
    _heroIconBtn->Click.Add({this, [this] { HeroCallBack(); }});
}

void GuildDonateMemberAwardListObj::SetData(const GuildMemberClient& member) {
    _superIcon->SetData(Tables().ActivityRewardLists.Find(member.DonateRewardListId));
    const DisplayPic chosen = DisplayPic::FromCode(member.MainStickersId);
    const DisplayPic shown = chosen.Id != 0 ? chosen : DisplayPic {.Id = member.MainHeroBookId};
    _heroIcon->sprite = shown.Picture(_heroAtlas, _guildSticker);
    _name->text = member.Name;
    _donated->text = GUIExtensions::Thousands(member.DonateYesterday);
}

void PageDonate::OnCreated() {
    using enum PageDonatePageType;
    auto fill = [this](const Ref<GuildMemberClient>& member, GuildDonateMemberAwardListObj& row) {
        row.SetData(*member);
        row.HeroCallBack = {this, [this, id = member->AccountId] { _guildMemberCard->SetData(id); }};
    };
    _members.WhenEmpty = _noDataTip;
    _members.Init(_scroller, _cellTemplate, {this, fill});
    _tabs.Bind(_tabBtns, {{Award}, {Lucky}});
    _tabs.OnShow = {this, [this](PageDonatePageType tab) {
        _awardSeat->Show(tab == Award);
        _luckySeat->Show(tab == Lucky);
    }};
    _tabs.Select(Award);
    _awardListBtn->Click.Add({this, [] { GuildDonateAwardListWnd::Create(); }});
    _donateBtn->Click.Add({this, &PageDonate::DonateBtnClick});
}

void PageDonate::SetShow() {
    _guildMemberCard->Hide();
    Renew();
}

void PageDonate::Renew() {
    ShowYesterday();
    ShowLuckySeats();
}

void PageDonate::ShowYesterday() {
    _guildDonateVal->SetData(Service<GuildManager>().Guild()->DonateYesterday);
    ShowMvp();
    ShowMembers();
}

void PageDonate::ShowMvp() {
    const Ref<GuildClient> guild = Service<GuildManager>().Guild();
    const bool hasMvp = guild->DonateMVP_MemberId != Guid();
    _mvpObj->Show(hasMvp);
    _noMvpTip->Show(!hasMvp);
    if (!hasMvp) return;
    const DropItem reward = MvpReward(Tables(), guild->DonateYesterday);
    _mvp->SetData(GuildPlayer::OfMember(guild->DonateMVP_MemberId));
    _mvpReward->SetItem(reward.ItemId, reward.Amount);
}

void PageDonate::ShowMembers() {
    Array<Ref<GuildMemberClient>> members;
    for (const Ref<GuildMemberClient>& member : Service<GuildManager>().Members()) {
        if (GuildManager::IsMemberInGuild(member) && member->DonateRewardListId != 0) members.Add(member);
    }
    std::ranges::stable_sort(members, std::greater(), [](const auto& member) { return member->DonateYesterday; });
    _members.Update(std::move(members));
}

void PageDonate::ShowLuckySeats() {
    const int64_t given = Service<GuildManager>().Guild()->DonateAccumulation;
    const auto levels = LuckySeatLevels(Tables(), given);
    for (size_t i = 0; i < _luckySetObjs.Count() && i < levels.size(); ++i) {
        const LuckySetObj& line = *_luckySetObjs[i];
        line._selectPic1->Show(levels[i].IsCurrent);
        line._selectPic2->Show(levels[i].IsReached);
        line._info->text =
            i == 0 ? GetString(kFirstLuckySeat) : FormatString(kLuckySeatGoal, Format("{0:N0}", given), Format("{0:N0}", levels[i].Goal));
    }
}

void PageDonate::DonateBtnClick() {
    auto parameter = [](ParameterDefine define) { return int64_t {GetParameter<int32_t>(define)}; };
    const int64_t step = parameter(ParameterDefine::GuildDonateAmountBase);
    const int64_t least = parameter(ParameterDefine::GuildDonateAmountMin) * step;
    const int64_t most = parameter(ParameterDefine::GuildDonateAmountMax) * step;
    if (Service<CoinManager>().Money() < least) return AlertMessage::Create(FormatString(kTooPoor, least));
    if (OwnDonationsToday() >= most) return AlertMessage::Create(GetString(kGaveAll));
    GuildDonateSendWnd::Create({this, &PageDonate::Donated});
}

void PageDonate::Donated(Ref<M2C_DonateGuild> reply) {
    if (reply->HaveReset) ShowYesterday();
    DonateValueUpdate();
}

}  // namespace game
