#include "ui/guild/checkin/GuildCheckInWnd.h"

#include "core/Ask.h"
#include "core/EnvironmentValue.h"
#include "core/Widgets.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "engine/template/Template.h"
#include "rules/heroes/HeroRows.h"
#include "state/WndGroupValueType.h"
#include "state/managers/GuildManager.h"
#include "ui/guild/GuildWnd.h"
#include "ui/guild/checkin/GuildCheckInSeatObj.h"
#include "ui/guild/players/GuildMemberCard.h"
#include "ui/guild/players/GuildPlayer.h"
#include "ui/widgets/figures/HeroSDObj.h"
#include "ui/widgets/rewards/AwardOneGet.h"
#include "ui/widgets/rewards/ShowRresultToShow.h"

namespace game {

COMPONENT_FIELDS(GuildCheckInWnd, _bgTrans, _checkInPosSets, _seatTemplate, _guildMemberCard)
const WindowSetup GuildCheckInWnd::Setup {.Template = "Assets/Bundles/GUI/Guild/GuildCheckInWnd", .On = Layer::Main};

static constexpr uint32_t kTitle = 14531, kQuestion = 14532;

static Text RoomPath(EnvironmentVariableDefine part) {
    return GameDefine::LoadDataPath(EnvironmentValue(part));
}

void GuildCheckInWnd::Create() {
    const auto& guild = Service<GuildManager>();
    if (guild.HaveGuild() && guild.Guild()) Open<GuildCheckInWnd>();
}

Array<Text> GuildCheckInWnd::Assets() {
    return {RoomPath(EnvironmentVariableDefine::GuildCheckInBg), RoomPath(EnvironmentVariableDefine::GuildCheckInBgTheme)};
}

void GuildCheckInWnd::SetData() {
    _renewal.Init(this, [] { return New<C2M_OpenWndLoadGuild>(); }, &GuildCheckInWnd::RenewRecv);
    FurnishRoom();
    _guildMemberCard->Closed = {this, [this] {
        if (_selectObj) _selectObj->SetSelect(false);
    }};
    for (const Handle<SceneObject>& place : _checkInPosSets) {
        if (std::cmp_greater_equal(_objs.Count(), GuildManager::GuildMemberMax())) break;
        const Handle<GuildCheckInSeatObj> seat = _objs.Emplace(Duplicate(_seatTemplate, place));
        const auto pos = static_cast<int32_t>(_objs.Count());
        seat->Object().SetName(Format("Seat{0}", pos));
        seat->Show();
        seat->Click = {this, [this, pos] { SeatClick(pos); }};
    }
    RefreshSeats();
    ShowHelpOnFirstVisit(WndGroupValueType::GuildWnd_CheckIn);
}

void GuildCheckInWnd::FurnishRoom() {
    const auto room = Loaded<Template>(RoomPath(EnvironmentVariableDefine::GuildCheckInBg));
    const auto theme = Loaded<Template>(RoomPath(EnvironmentVariableDefine::GuildCheckInBgTheme));
    if (!room) return;
    const Handle<SceneObject> copy = Duplicate(room->Root(), _bgTrans, /*keepName=*/true);
    const Handle<SceneObject> place = copy ? copy->Find("ThemeObject") : nullptr;
    if (place && theme) Duplicate(theme->Root(), place, /*keepName=*/true);
}

void GuildCheckInWnd::Back() {
    GuildWnd::CreateWithOutCheckIn();
}

void GuildCheckInWnd::OnBackKey() {
    ScreenWindow::Back();
}

void GuildCheckInWnd::OnOutdated() {
    Renew();
    _renewal.CatchUp();
}

void GuildCheckInWnd::Renew() {
    // While nobody new has come, the figures are left alone: one may be cheering.
    if (Service<GuildManager>().CheckInCount(GData::ServerTime(), ResetTime()) != _seated) RefreshSeats();
}

void GuildCheckInWnd::RefreshSeats() {
    const auto& guild = Service<GuildManager>();
    const DateTime now = GData::ServerTime();
    _seated = guild.CheckInCount(now, ResetTime());
    const bool isSeated = guild.IsCheckIn(OwnMember(), now, ResetTime());
    for (int32_t pos = 1; const Handle<GuildCheckInSeatObj>& seat : _objs) {
        seat->SetData(guild.GetCheckInClient(pos, now, ResetTime()), /*showsEmptySeat=*/!isSeated);
        ++pos;
    }
}

void GuildCheckInWnd::SeatClick(int32_t pos) {
    const auto& guild = Service<GuildManager>();
    const DateTime now = GData::ServerTime();
    const GuildManager::Seat seat = guild.GetCheckInClient(pos, now, ResetTime());
    if (seat.IsTaken) {
        if (_selectObj) _selectObj->SetSelect(false);
        _selectObj = _objs[pos - 1];
        _selectObj->SetSelect(true);
        _selectObj->PlayVicToWait();
        _guildMemberCard->Show(bool(seat.Member));
        if (seat.Member) _guildMemberCard->SetData(seat.Member->AccountId);
        return;
    }
    const Ref<GuildMemberClient> self = OwnMember();
    if (!self || guild.IsCheckIn(self, now, ResetTime())) return;
    auto checkIn = [this, pos] { Ask(this, New<C2M_CheckInGuild>({.Pos = pos}), &GuildCheckInWnd::CheckInRecv, _busy); };
    AlertYesNoWnd::Create(GetString(kTitle), GetString(kQuestion), GetString(kAlertSure), GetString(kAlertCancel), {this, checkIn}, {});
}

void GuildCheckInWnd::CheckInRecv(Ref<M2C_CheckInGuild> reply) {
    if (GuildManager::CheckShowError(reply)) return;
    RefreshSeats();
    const Ref<GuildCheckInData> own = reply->UpdateGuildCheckIns.IsEmpty() ? nullptr : reply->UpdateGuildCheckIns.First();
    const int32_t pos = own ? own->CheckInPos : 0;
    const bool isLucky = own && own->IsCheckInLuckyPos;
    const Action<> celebrate {this, [this, pos] { Celebrate(pos); }};
    if (reply->ShowResult.Count() == 1) return AwardOneGet::Create(reply->ShowResult.First(), isLucky, celebrate);
    ShowRresultToShow::ShowWndWithCheckOne(reply->ShowResult, celebrate);
}

void GuildCheckInWnd::Celebrate(int32_t pos) {
    if (pos >= 1 && std::cmp_less_equal(pos, _objs.Count())) _objs[pos - 1]->PlayVicToWait();
}

}  // namespace game
