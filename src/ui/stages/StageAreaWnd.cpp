#include "ui/stages/StageAreaWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/ResultTexts.h"
#include "core/extensions/WordSprites.h"
#include "protocol/Temples.h"
#include "protocol/records/Towers.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/pvp/PVPRows.h"
#include "settings/RowSearch.h"
#include "state/WndGroupValueType.h"
#include "state/managers/BannerManager.h"
#include "ui/arrive/ArriveWnd.h"
#include "ui/damage/DamageBattleStageWnd.h"
#include "ui/pvp/PVPWnd.h"
#include "ui/raids/PermanentRaidWnd.h"
#include "ui/shared/Guide.h"
#include "ui/shared/banners/BannerCarousel.h"
#include "ui/shared/banners/LogoMenuWnd.h"
#include "ui/shared/ways/BannerRouter.h"
#include "ui/stages/AdventureModes.h"
#include "ui/stages/StageChallengeAPWnd.h"
#include "ui/stages/StageChallengeWnd.h"
#include "ui/stages/StageMapWnd.h"
#include "ui/stages/expedition/ExpeditionSelectWnd.h"
#include "ui/stages/temple/TempleWnd.h"
#include "ui/stages/tower/TowerStageWnd.h"
#include "ui/widgets/progress/UnlockSystemWnd.h"

namespace game {

COMPONENT_FIELDS(StageAreaEntry, _btn, _icon, _lock, _tip, _eventMark, _noteFrame, _note)
COMPONENT_FIELDS(StageAreaWnd, _stageAreaIcon, _mainStageBtn, _challengeStageBtn, _challengeAPStageBtn, _towerBtn, _expeditionBtn, _pvpBtn,
                 _pvp_3v3_Btn, _arriveBtn, _guildBossBtn, _permanentRaidBtn, _damageBattleBtn, _templeBtn, _singleArriveBtn,
                 _singleArriveBanner)
const WindowSetup StageAreaWnd::Setup {
    .Template = "Assets/Bundles/GUI/StageAreaWnd/StageAreaWnd", .On = Layer::Main, .Assets = {BannerCarousel::bannerAtlasPath}};

namespace {

constexpr uint32_t kExpeditionClosed = 7012;

using TempleResult = M2C_LoadTempleWnd::ResultType;
const ResultTexts<M2C_LoadTempleWnd> kLoadTemple {Others::Nothing,
                                                  {{TempleResult::Load_Db_Fail, 37021, As::Toast},
                                                   {TempleResult::Account_Not_Find, 37022, As::Toast},
                                                   {TempleResult::NoTempleOpen, 37023, As::Toast}}};

Ref<ReturnTarget> WayBack() {
    return ReturnTo(&StageAreaWnd::Create);
}

Ref<BannerActivityListData> FirstEventBanner() {
    for (const Ref<BannerActivityListData>& banner : Service<BannerManager>().GetActivityListDatas()) {
        if (banner->ShowType == BannerManager::ActivityListShowType::活動) return banner;
    }
    return nullptr;
}

void OpenFirstEvent() {
    if (Ref<BannerActivityListData> banner = FirstEventBanner()) StageAreaWnd::ClickActivityList(banner);
}

void OpenDamageBattle() {
    DamageBattleStageWnd::Create(WayBack(), 0);
}

}  // namespace

void StageAreaEntry::SetData(const AdventureMode& mode, const Asset<SpriteAtlas>& icons) {
    Show(mode.IsShown);
    _lock->Show(mode.IsLocked);
    _tip->Show(mode.HasTip && !mode.IsLocked);
    _eventMark->Show(mode.HasBonus);
    _noteFrame->Show(!mode.Note.IsEmpty());
    _note->text = mode.Note;
    if (mode.Icon) SetSprite(_icon, icons, *mode.Icon);
}

void StageAreaEntry::OnClick(Action<> click) {
    _btn->Click.Add(std::move(click));
}

void StageAreaWnd::Create() {
    Open<StageAreaWnd>();
}

void StageAreaWnd::BackToEventOrHub(ArriveType type, uint32_t id) {
    const auto event = FirstRowWhere(Tables().Arrive, [&](Row<ArriveSetting> row) { return row->Type == type && row->TypePar1 == id; });
    if (event && event->IsOpen(GData::ServerTime(), ResetTime())) return ArriveWnd::Create(event);
    Create();
}

void StageAreaWnd::OnCreated() {
    _mainStageBtn->OnClick([] { StageMapWnd::Create(); });
    _arriveBtn->OnClick([] { LogoMenuWnd::Create(&ClickActivityList); });
    _singleArriveBtn->Click.Add(&OpenFirstEvent);
    _guildBossBtn->OnClick([] { BannerRouter::GoToGuildWar(WayBack()); });
    Bind(_challengeStageBtn, WndOpenType::會館工作, [] { StageChallengeWnd::Create(); });
    Bind(_challengeAPStageBtn, WndOpenType::會館AP工作, [] { StageChallengeAPWnd::Create(); });
    Bind(_towerBtn, WndOpenType::塔, [] { TowerStageWnd::Create(); },
         [] { AlertWnd::Create({}, AdventureMode::TowerHours(TowerData::NormalTowerId)); });
    Bind(_expeditionBtn, WndOpenType::地下城, [] { ExpeditionSelectWnd::Create(); }, [] { AlertWnd::Create(kExpeditionClosed); });
    Bind(_pvpBtn, WndOpenType::PVP, {this, [this] { OpenPvp(PVPBattleType::_1v1); }},
         [] { AlertWnd::Create({}, AdventureMode::PvpHours()); });
    Bind(_pvp_3v3_Btn, WndOpenType::PVP3V3, {this, [this] { OpenPvp(PVPBattleType::_3v3); }});
    Bind(_permanentRaidBtn, WndOpenType::常駐RAID, [] { PermanentRaidWnd::Create(); }, [] { PermanentRaidWnd::Create(); });
    Bind(_damageBattleBtn, WndOpenType::極限傷害, &OpenDamageBattle, &OpenDamageBattle);
    Bind(_templeBtn, WndOpenType::神殿, {this, &StageAreaWnd::OpenTemple}, {this, &StageAreaWnd::OpenTemple});
}

void StageAreaWnd::Bind(const Handle<StageAreaEntry>& entry, WndOpenType type, Action<> open, Action<> closed) {
    auto click = [=] {
        if (!entry->IsLocked()) return open();
        if (UnlockSystemWnd::IsWndOpen(type)) return closed();
        UnlockSystemWnd::LockBtnClickInfo(type);
    };
    entry->OnClick({this, click});
}

void StageAreaWnd::SetData() {
    ShowEntries();
    Guide::Ready(this);
    ShowHelpOnFirstVisit(WndGroupValueType::StageAreaWnd);
}

void StageAreaWnd::ShowEntries() {
    const std::pair<Handle<StageAreaEntry>, AdventureMode> entries[] {
        {_mainStageBtn, AdventureMode::MainStages()},      {_challengeStageBtn, AdventureMode::WeekAreas()},
        {_challengeAPStageBtn, AdventureMode::ApAreas()},  {_towerBtn, AdventureMode::Tower()},
        {_expeditionBtn, AdventureMode::Expedition()},     {_pvpBtn, AdventureMode::Pvp()},
        {_pvp_3v3_Btn, AdventureMode::Pvp3v3()},           {_arriveBtn, AdventureMode::Events()},
        {_guildBossBtn, AdventureMode::GuildBoss()},       {_permanentRaidBtn, AdventureMode::PermanentRaid()},
        {_damageBattleBtn, AdventureMode::DamageBattle()}, {_templeBtn, AdventureMode::Temple()},
    };
    for (const auto& [entry, mode] : entries) entry->SetData(mode, _stageAreaIcon);

    const Ref<BannerActivityListData> banner = FirstEventBanner();
    _singleArriveBtn->Show(bool(banner));
    if (banner) SetSprite(_singleArriveBanner, Loaded<SpriteAtlas>(BannerCarousel::bannerAtlasPath), banner->BannerPic);
}

void StageAreaWnd::ClickActivityList(Ref<BannerActivityListData> data) {
    BannerRouter::Go(data, {.StageNeedsId = false, .EventWayBack = WayBack()});
}

void StageAreaWnd::OpenPvp(PVPBattleType type) {
    if (GData::ServerTime() >= _openErrorsEnd) _pvpOpenError = _pvp_3v3_OpenError = "";
    Text& error = type == PVPBattleType::_3v3 ? _pvp_3v3_OpenError : _pvpOpenError;
    if (!error.IsEmpty()) {
        AlertWnd::Create({}, error);
        return;
    }
    const Action<Text> errorBack {this, [this, &error](Text text) {
        error = std::move(text);
        _openErrorsEnd = NextReset(Period::Daily, GData::ServerTime(), ResetTime());
    }};
    if (type == PVPBattleType::_3v3) return PVPWnd::Create(type, errorBack);
    PVPWnd::Create(errorBack);
}

void StageAreaWnd::OpenTemple() {
    Ask(this, New<C2M_LoadTempleWnd>(), &StageAreaWnd::RecvLoadTempleWnd, _busy);
}

void StageAreaWnd::RecvLoadTempleWnd(Ref<M2C_LoadTempleWnd> reply) {
    if (!kLoadTemple.ShowError(reply)) TempleWnd::Create(reply->Load, 0);
}

}  // namespace game
