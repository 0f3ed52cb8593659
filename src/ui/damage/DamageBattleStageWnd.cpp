/*
 * Lists the damage battles that are open now and takes the player into the chosen one. The window
 * hands the same rows, selection and action to two views, of which the layout uses one: a single
 * boss figure with arrows, or a set of banners with recommended heroes. A press goes through
 * Select to the window, which asks the server for the player's record. The battle screen opens
 * when the reply says that the battle is open and its boss is still the selected one.
 */
#include "ui/damage/DamageBattleStageWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/extensions/WordSprites.h"
#include "protocol/DamageBattles.h"
#include "rules/damage/DamageBattleRows.h"
#include "rules/heroes/HeroRows.h"
#include "settings/RowSearch.h"
#include "ui/damage/DamageBattleWnd.h"
#include "ui/shared/banners/BannerCarousel.h"
#include "ui/stages/StageAreaWnd.h"
#include "ui/widgets/figures/BossView.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/figures/HeroSDObj.h"
#include "ui/widgets/tabs/WrapStep.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(DamageBossShow, _showEnable)
COMPONENT_FIELDS(BossSDShow, _heroSDObj, _title, _name, _leftBtn, _rightBtn, _bossBtn)
COMPONENT_FIELDS(DamageBannerBtn, _btn, _logoPic, _name, _time, _timeArea)
COMPONENT_FIELDS(BossBannerShow, _showHeroWait, _banners, _bannerTemplate, _heroPicObj, _heroName)
COMPONENT_FIELDS(DamageBattleStageWnd, _bossSDShow, _bossBannerShow, _emptyTip)
const WindowSetup DamageBattleStageWnd::Setup {
    .Template = "Assets/Bundles/GUI/DamageBattle/DamageBattleStageWnd", .On = Layer::Main, .Assets = {BannerCarousel::bannerAtlasPath}};

static constexpr uint32_t kNotOpen = 25004, kOver = 19008, kLeft = 1027;

void DamageBossShow::SetData(const Array<Row<DamageBattleSetting>>& open, uint32_t selectId, Action<uint32_t> select) {
    Show(_showEnable);
    // A view that is not in use stops before it stores anything, so its _selectId stays 0.
    if (!_showEnable) return;
    _xmls = open;
    _select = std::move(select);
    const bool isOpen = std::ranges::any_of(open, [&](Row<DamageBattleSetting> xml) { return xml->Id == selectId; });
    const uint32_t firstId = open.IsEmpty() ? 0 : open.First()->Id;
    // With battles 3 and 5 open, a selectId of 5 is kept and 4 becomes 3. With none open it is 0,
    // which Select ignores.
    _selectId = isOpen ? selectId : firstId;
    ShowBosses();
}

void DamageBossShow::Select() {
    if (_selectId != 0) _select(_selectId);
}

Row<DamageBattleSetting> DamageBossShow::Selected() const {
    return FirstRowWhere(_xmls, [this](Row<DamageBattleSetting> xml) { return xml->Id == _selectId; });
}

void BossSDShow::OnCreated() {
    _leftBtn->Click.Add({this, [this] { Turn(-1); }});
    _rightBtn->Click.Add({this, [this] { Turn(1); }});
    _bossBtn->Click.Add({this, [this] { Select(); }});
}

void BossSDShow::ShowBosses() {
    _leftBtn->Show(_xmls.Count() > 1);
    _rightBtn->Show(_xmls.Count() > 1);
    const Row<DamageBattleSetting> xml = Selected();
    // With no battle open there is no row, and so no boss: the texts become empty and the figure
    // is hidden.
    const Row<MonsterSetting> boss = xml ? BossView::MonsterOf(xml->StageId) : nullptr;
    _title->text = xml ? xml->Name : Text("");
    _name->text = boss ? boss->Name : Text("");
    _heroSDObj->Show(bool(boss));
    _heroSDObj->SetData(boss, {.UIEffect = true});
}

void BossSDShow::Turn(int step) {
    const Row<DamageBattleSetting> next = WrapStep(_xmls, Selected(), step);
    // Without a row to go to, the selection stays as it is.
    if (!next) return;
    // ShowBosses finds its row through _selectId, so the id has to change first.
    _selectId = next->Id;
    ShowBosses();
}

void DamageBannerBtn::OnCreated() {
    // Added once, and _click is read at the press. SetData can therefore give a reused banner
    // another action without a second handler.
    _btn->Click.Add({this, [this] { _click(); }});
}

void DamageBannerBtn::SetData(const DamageBattleSetting& xml, const Asset<SpriteAtlas>& banners, Action<> click) {
    _click = std::move(click);
    SetSprite(_logoPic, banners, xml.Banner);
    _name->text = xml.Name;
    // A default EndTime stands for a battle without an end. The text below is still set, but its
    // area is hidden.
    _timeArea->Show(xml.EndTime != DateTime());
    const TimeSpan left = xml.EndTime - GData::ServerTime();
    _time->text = left.Ticks > 0 ? GetString(kLeft) + TimeLeftText(left, {.Seconds = kUnderAMinute}) : GetString(kOver);
}

void BossBannerShow::ShowBosses() {
    _bannerBtns.Fill(SortedById(_xmls), _bannerTemplate, _banners, [this](Row<DamageBattleSetting> xml, DamageBannerBtn& banner) {
        // The id is copied into the action, which runs long after this callback has returned.
        const Action<> select {this, [this, id = xml->Id] {
            // Select sends _selectId, and the reply is later compared with it, so it must be set
            // before the call.
            _selectId = id;
            Select();
        }};
        banner.SetData(*xml, _bannerPicAtlas, select);
    });
    for (Row<DamageBattleSetting> xml : _xmls) {
        for (uint32_t hero : xml->RecommendHeros) {
            // A hero recommended for several bosses gets one turn, at its first place: lists of 7,
            // 9 and 9, 4 give 7, 9, 4.
            if (!_showHeroIds.Contains(hero)) _showHeroIds.Add(hero);
        }
    }
    ShowHero(_showHeroIds.IsEmpty() ? 0 : _showHeroIds.First());
    // A single hero needs no turns and simply stays.
    if (_showHeroIds.Count() > 1) Start(TakeTurns());
}

void BossBannerShow::ShowHero(uint32_t heroId) {
    _heroPicObj->SetData(heroId, /*useSkeleton=*/false);
    const Row<HeroBookSetting> book = Tables().HeroBook.Find(heroId);
    _heroName->text = book ? book->FullName : Text("");
}

Routine BossBannerShow::TakeTurns() {
    // ShowBosses has already shown hero 0, so the turns begin at 1; with three heroes they go 1,
    // 2, 0, 1. The list must not be empty, because its count is the divisor.
    for (size_t index = 1;; ++index) {
        co_await Seconds {_showHeroWait};
        ShowHero(_showHeroIds[index % _showHeroIds.Count()]);
    }
}

void DamageBattleStageWnd::Create(Ref<ReturnTarget> back, uint32_t selectId) {
    Open<DamageBattleStageWnd>(back, selectId);
}

Array<Row<DamageBattleSetting>> DamageBattleStageWnd::OpenBattles(DateTime utcNow) {
    return RowsWhere(Tables().DamageBattle,
                     [&](Row<DamageBattleSetting> xml) { return xml->PlayType == DamageBattlePlayType::None && xml->IsOpen(utcNow); });
}

void DamageBattleStageWnd::SetData(const Ref<ReturnTarget>& back, uint32_t selectId) {
    _backWndObj = back;
    // The banners are drawn within SetData, so the atlas has to be there before it.
    _bossBannerShow->UseBanners(Loaded<SpriteAtlas>(BannerCarousel::bannerAtlasPath));
    const auto open = OpenBattles(GData::ServerTime());
    const Action<uint32_t> select {this, &DamageBattleStageWnd::SendLoadDamageBattleSelfRanking};
    _bossSDShow->SetData(open, selectId, select);
    // Both views can be given the data, since the one that is switched off hides itself and
    // returns.
    _bossBannerShow->SetData(open, selectId, select);
    _emptyTip->Show(open.IsEmpty());
}

void DamageBattleStageWnd::Back() {
    StageAreaWnd::Create();
}

uint32_t DamageBattleStageWnd::SelectId() const {
    // The choice matters: the unused view reports 0, and every reply would then look like one for
    // another boss.
    return _bossSDShow->IsUsed() ? _bossSDShow->SelectId() : _bossBannerShow->SelectId();
}

void DamageBattleStageWnd::SendLoadDamageBattleSelfRanking(uint32_t settingId) {
    Ask(this, New<C2M_LoadDamageBattleSelfRanking>({.SettingId = settingId}), &DamageBattleStageWnd::RecvLoadDamageBattleSelfRanking,
        _busy);
}

void DamageBattleStageWnd::RecvLoadDamageBattleSelfRanking(Ref<M2C_LoadDamageBattleSelfRanking> reply) {
    const Row<DamageBattleSetting> xml = Tables().DamageBattle.Find(reply->settingId);
    if (!xml || reply->settingId != SelectId()) return;  // another boss is selected by now
    // The battle can close between the listing and the press, so the state in the reply decides,
    // not the list.
    if (reply->state != DamageBattleState::Open) return AlertMessage::Create(GetString(kNotOpen));
    // The way back carries this boss's id, so the list reopens with it selected.
    DamageBattleWnd::Create(xml, reply->selfRanking, ReturnTo(&DamageBattleStageWnd::Create, _backWndObj, xml->Id));
}

}  // namespace game
