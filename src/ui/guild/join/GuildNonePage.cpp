#include "ui/guild/join/GuildNonePage.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "engine/input/Keys.h"
#include "rules/heroes/HeroRows.h"
#include "state/managers/AccountExtensionManager.h"
#include "state/managers/Character.h"
#include "state/managers/GuildManager.h"
#include "ui/guild/GuildInfoWnd.h"
#include "ui/guild/join/CreateGuildWnd.h"
#include "ui/guild/join/GuildSearchWnd.h"
#include "ui/guild/join/GuildSortWnd.h"
#include "ui/shared/help/HelpWnd.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/layout/ShowOnly.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(GuildNonePage, HeroPicId, _heroPicObj, _heroName, _guildLimitTimeCreate, _guildLimitTimeJoin, _scroller, _cellTemplate,
                 _searchGuildBtn, _numSortBtn, _refreshBtn, _filterBtn, _createAddBtn, _tabBtns, _numSortTags, _atmosphereTags,
                 _joinConditionTags, _guildLimitTimeLocks, _noDataTip, _noneFoundTip, _joinNote)

static constexpr uint32_t kCanJoinIn = 14219, kCanCreateIn = 14220;

void GuildNonePage::OnCreated() {
    using enum NonePageTabBtnType;
    auto fill = [this](const Ref<SearchGuildData>& row, GuildListObj& cell) {
        cell.SetData(*row);
        cell.CallBack = {this, [this, row](GuildListObj::ActionType type) { GuildListObjActionBack(type, row); }};
    };
    _showData.Init(_scroller, _cellTemplate, {this, fill});
    _tabs.Bind(_tabBtns, {{All}, {JoinOrInvite}});
    _tabs.OnShow = {this, [this](NonePageTabBtnType) { UpdateShow(); }};
    auto showFound = [this](Ref<M2C_SearchGuild> reply) {
        SetFilter({}, /*largestFirst=*/true);
        SearchGuildRecv(reply);
    };
    _searchGuildBtn->Click.Add({this, [this, showFound] { GuildSearchWnd::Create({this, showFound}); }});
    _numSortBtn->Click.Add({this, [this] { SetFilter(_filter, !_numSortDown); }});
    _refreshBtn->Click.Add({this, [this] { Ask(this, _filter.Search(), &GuildNonePage::SearchGuildRecv, _busy); }});
    auto useFilter = [this](GuildFilter filter) { SetFilter(filter, _numSortDown); };
    _filterBtn->Click.Add({this, [this, useFilter] { GuildSortWnd::Create(_filter, {this, useFilter}); }});
    _createAddBtn->Click.Add({this, [this] { CreateGuildWnd::Create(JoinBack); }});
}

void GuildNonePage::SetShow(const Ref<GuildLoadData>& data, const Ref<M2C_SearchGuild>& search) {
    _baseData = data;
    _searchGuildDatas = search ? search->Datas : Empty;
    Row<HeroBookSetting> hero = Tables().HeroBook.Find(HeroPicId);
    _heroPicObj->SetData(hero, /*useSkeleton=*/false);
    _heroName->text = hero ? hero->Name : Text("");
    ShowLimitTime();
    _filter = {};
    _numSortDown = true;
    _tabs.Select(NonePageTabBtnType::All);
    HelpWnd::CreateWithDispersionGuideCheck(WndGroupValueType::GuildWnd_None, /*noneOpen=*/false);
}

void GuildNonePage::Renew(const Ref<GuildLoadData>& data) {
    TakeContacts(data);
    UpdateShow(/*keepsPlace=*/true);
}

bool GuildNonePage::IsBarred() {
    return Service<AccountExtensionManager>().GuildLimitTime() > GData::ServerTime();
}

void GuildNonePage::ShowLimitTime() {
    const auto showLocks = [this](bool shown) {
        for (const Handle<SceneObject>& lock : _guildLimitTimeLocks) lock->Show(shown);
    };
    showLocks(IsBarred());
    if (!IsBarred()) return;
    const DateTime end = Service<AccountExtensionManager>().GuildLimitTime();
    Countdown::Start(_guildLimitTimeCreate, end, {.Around = GetString(kCanCreateIn), .Words = &GuildManager::InLargestUnit},
                     {this, [showLocks] { showLocks(false); }});
    Countdown::Start(_guildLimitTimeJoin, end, {.Around = GetString(kCanJoinIn), .Words = &GuildManager::InLargestUnit});
}

void GuildNonePage::SetFilter(const GuildFilter& filter, bool largestFirst) {
    _filter = filter;
    _numSortDown = largestFirst;
    UpdateShow();
}

void GuildNonePage::UpdateShow(bool keepsPlace) {
    const bool showsSearch = _tabs.Selected() == NonePageTabBtnType::All;
    const Array<Ref<SearchGuildData>> inTouch = GuildsInTouch(_baseData, Service<Character>().AccountId());
    ShowOnly(_numSortTags, !_numSortDown);
    ShowOnly(_atmosphereTags, _filter.Atmosphere);
    ShowOnly(_joinConditionTags, _filter.JoinCondition);
    _searchGuildBtn->Show(showsSearch);
    _noDataTip->Show(!showsSearch && inTouch.IsEmpty());
    _tabs.SetTip(NonePageTabBtnType::JoinOrInvite, !inTouch.IsEmpty());
    if (!keepsPlace) _showData.StartOver();
    _showData.Update(ShownGuilds(showsSearch ? _searchGuildDatas : inTouch, _filter, _numSortDown));
    const bool findsNone = _showData.Items().IsEmpty() && (showsSearch || !inTouch.IsEmpty());
    const bool isBarred = showsSearch && IsBarred();  // guilds may send invitations all the same
    _joinNote->Show(findsNone && isBarred);
    _noneFoundTip->Show(findsNone && !isBarred);
}

void GuildNonePage::SearchGuildRecv(Ref<M2C_SearchGuild> reply) {
    if (GuildManager::CheckShowError(reply)) return;
    _searchGuildDatas = reply->Datas;
    UpdateShow();
}

void GuildNonePage::GuildListObjActionBack(GuildListObj::ActionType type, const Ref<SearchGuildData>& row) {
    using enum GuildListObj::ActionType;
    const Guid guildId = row->Guild->Id;
    switch (type) {
        case Info: {
            auto join = [this, row](Guid) { GuildListObjActionBack(Join, row); };
            return GuildInfoWnd::Create(row->Guild, /*isInTouch=*/row->SelfMember != nullptr, {this, join});
        }
        case Join: return Ask(this, New<C2M_JoinGuild>({.GuildId = guildId}), &GuildNonePage::JoinRecv<M2C_JoinGuild>, _busy);
        case JoinCancel:
            return Ask(this, New<C2M_JoinCancelGuild>({.GuildId = guildId}), &GuildNonePage::JoinRecv<M2C_JoinCancelGuild>, _busy);
        case InviteApply:
            return Ask(this, New<C2M_InviteApplyGuild>({.GuildId = guildId}), &GuildNonePage::JoinRecv<M2C_InviteApplyGuild>, _busy);
        case InviteReject:
            return Ask(this, New<C2M_InviteRejectGuild>({.GuildId = guildId}), &GuildNonePage::JoinRecv<M2C_InviteRejectGuild>, _busy);
    }
}

void GuildNonePage::TakeContacts(const Ref<GuildLoadData>& data) {
    _baseData = data;
    const Array<Ref<SearchGuildData>> inTouch = GuildsInTouch(data, Service<Character>().AccountId());
    for (const Array<Ref<SearchGuildData>>& rows : {_showData.Items(), _searchGuildDatas}) {
        for (const Ref<SearchGuildData>& row : rows) {
            if (!row->Guild) continue;
            const auto contact = std::ranges::find(inTouch, row->Guild->Id, [](const auto& other) { return other->Guild->Id; });
            row->SelfMember = contact == inTouch.end() ? nullptr : (*contact)->SelfMember;
        }
    }
}

// The list is not built anew, so an answered guild stays under the player's finger.
template <class Reply>
void GuildNonePage::JoinRecv(Ref<Reply> reply) {
    if (GuildManager::CheckShowError(reply)) return;
    if (Service<GuildManager>().HaveGuild()) return JoinBack();
    TakeContacts(reply->Data);
    _showData.Refresh();
    EndPressRun(_scroller->Object());  // the opposite button is there now
}

}  // namespace game
