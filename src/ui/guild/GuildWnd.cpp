#include "ui/guild/GuildWnd.h"

#include "core/Ask.h"
#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "settings/Settings.h"
#include "state/managers/AccountExtensionManager.h"
#include "state/managers/GuildManager.h"
#include "ui/guild/checkin/GuildCheckInWnd.h"
#include "ui/guild/join/GuildNonePage.h"
#include "ui/guild/main/GuildMainPage.h"
#include "ui/guild/members/GuildMemberPage.h"
#include "ui/guild/players/GuildPlayer.h"

namespace game {

COMPONENT_FIELDS(GuildWnd, _bg, _titleText, _guildNonePage, _guildMainPage, _guildMemberPage, _helpBtn)
const WindowSetup GuildWnd::Setup {.Template = "Assets/Bundles/GUI/Guild/GuildWnd", .On = Layer::Main};

namespace {

constexpr uint32_t kMembersTitle = 14304;

Text BgPath() {
    return GameDefine::LoadDataPath(Service<GuildManager>().HaveGuild() ? "Guild/Hall.png" : "Guild/Street.png");
}

bool CanLookForGuild() {
    return !Service<GuildManager>().HaveGuild() && Service<AccountExtensionManager>().GuildLimitTime() < GData::ServerTime();
}

/// Who has left a guild today can check in again only after the daily reset.
bool IsCheckInDue() {
    const auto& guild = Service<GuildManager>();
    const DateTime now = GData::ServerTime();
    if (!guild.HaveGuild()) return false;
    const bool hasLeftToday = !HasReset(Period::Daily, Service<AccountExtensionManager>().GuildLeaveTime(), now, ResetTime());
    return !hasLeftToday && !guild.IsCheckIn(OwnMember(), now, ResetTime());
}

}  // namespace

void GuildWnd::Create() {
    GData::StartRoutine(Open(/*checksIn=*/true));
}

void GuildWnd::CreateWithOutCheckIn() {
    GData::StartRoutine(Open(/*checksIn=*/false));
}

Routine GuildWnd::Open(bool checksIn) {
    const Ref<M2C_OpenWndLoadGuild> guild = co_await Ask(New<C2M_OpenWndLoadGuild>());
    if (!guild || GuildManager::CheckShowError(guild)) co_return;
    if (checksIn && IsCheckInDue()) co_return GuildCheckInWnd::Create();
    co_await ShowGuild(guild->Data, nullptr);
}

Routine GuildWnd::ShowGuild(Ref<GuildLoadData> data, Handle<GuildWnd> wnd) {
    Ref<M2C_SearchGuild> search;
    if (CanLookForGuild()) {
        search = co_await Ask(GuildFilter().Search());
        if (!search || GuildManager::CheckShowError(search)) co_return;
    }
    if (wnd) co_return wnd->OpenWndSet(data, search);
    Window::Open<GuildWnd>(data, search);
}

Array<Text> GuildWnd::Assets(const Ref<GuildLoadData>&, const Ref<M2C_SearchGuild>&) {
    return {BgPath()};
}

void GuildWnd::SetData(const Ref<GuildLoadData>& data, const Ref<M2C_SearchGuild>& search) {
    _renewal.Init(this, [] { return New<C2M_OpenWndLoadGuild>(); }, &GuildWnd::RenewRecv);
    _loadBg.Keep(BgPath(), Loaded<Sprite>(BgPath()));
    _guildNonePage->JoinBack = {this, [this] { OpenWndSet(); }};
    _guildMainPage->OpenMemberObj = {this, &GuildWnd::OpenMemberObj};
    _guildMemberPage->LeaveGuild = {this, [this](Ref<GuildLoadData> left) { Start(ShowGuild(left, this)); }};
    OpenWndSet(data, search);
}

void GuildWnd::OpenWndSet(const Ref<GuildLoadData>& data, const Ref<M2C_SearchGuild>& search) {
    _loadBg.Request(BgPath(), {this, [this](const Asset<Sprite>& picture) { _bg->sprite = picture; }});
    if (Service<GuildManager>().HaveGuild()) {
        ShowPage(*_guildMainPage);
        _guildMainPage->SetShow();
    } else {
        ShowPage(*_guildNonePage);
        _titleText->text = GetString(TextId("Guild.Find"));
        _guildNonePage->SetShow(data, search);
    }
}

void GuildWnd::OnOutdated() {
    Renew();
    if (!IsOnWrongPage()) _renewal.CatchUp();  // a login does not bring what other members did
}

void GuildWnd::Renew() {
    if (IsOnWrongPage()) {
        Start(Reload());
        return;
    }
    if (_guildMainPage->IsShown()) _guildMainPage->Renew();
    if (_guildMemberPage->IsShown()) _guildMemberPage->Renew();
}

void GuildWnd::RenewRecv(Ref<M2C_OpenWndLoadGuild> reply) {
    if (reply->Result != M2C_OpenWndLoadGuild::ResultType::Success) return;
    if (_guildNonePage->IsShown()) _guildNonePage->Renew(reply->Data);
    if (_guildMemberPage->IsShown()) _guildMemberPage->MarkInvited();
    Renew();
}

bool GuildWnd::IsOnWrongPage() const {
    return Service<GuildManager>().HaveGuild() == _guildNonePage->IsShown();
}

Routine GuildWnd::Reload() {
    const Ref<M2C_OpenWndLoadGuild> guild = co_await Ask(New<C2M_OpenWndLoadGuild>());
    if (guild && !GuildManager::CheckShowError(guild)) co_await ShowGuild(guild->Data, this);
    if (IsOnWrongPage()) Back();
}

void GuildWnd::OpenMemberObj() {
    ShowPage(*_guildMemberPage);
    _titleText->text = GetString(kMembersTitle);
    _guildMemberPage->SetShow();
}

void GuildWnd::ShowPage(const Component& page) {
    const Handle<Component> pages[] {_guildNonePage, _guildMainPage, _guildMemberPage};
    for (const Handle<Component>& other : pages) other->Show(other.Get() == &page);
    _helpBtn->Show(_guildMainPage->IsShown());
}

void GuildWnd::CloseWnd() {
    if (_guildMemberPage->IsShown()) return OpenWndSet();
    const bool wasOnDonations = _guildMainPage->IsShown() && _guildMainPage->Back();
    if (!wasOnDonations) Back();
}

}  // namespace game
