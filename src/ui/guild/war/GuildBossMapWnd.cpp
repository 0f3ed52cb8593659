/*
 * Runs the map of the guild war: it loads the wars, chooses one, and places a point for each boss
 * that has a record, with lines between neighbours. A reload goes through RefreshRecv, which
 * replaces the war data, rebuilds the points and then brings the open stage and explore windows in
 * line with them. Those windows find their bosses again through the points, so the points must be
 * rebuilt first. Without a war to show, the player is led to the guild instead.
 */
#include "ui/guild/war/GuildBossMapWnd.h"

#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "engine/template/Template.h"
#include "rules/heroes/HeroRows.h"
#include "settings/ParameterSetting.h"
#include "state/WndGroupValueType.h"
#include "ui/guild/GuildWnd.h"
#include "ui/guild/war/CheckPtWnd.h"
#include "ui/guild/war/GuildBossMapPoint.h"
#include "ui/guild/war/GuildBossWnd.h"
#include "ui/guild/war/GuildWarExploreWnd.h"
#include "ui/guild/war/GuildWarLogs.h"
#include "ui/guild/war/GuildWarSkillBar.h"
#include "ui/guild/war/GuildWarStageWnd.h"
#include "ui/guild/war/LoadWars.h"
#include "ui/widgets/counters/ResShowObj.h"
#include "ui/widgets/tabs/WrapStep.h"

namespace game {

COMPONENT_FIELDS(GuildBossMapWnd, _bgTrans, _mapPos, _pointTrans, _lineTrans, _timeEnd, _openShow, _backText, _attempts, _attemptsInfoBtn,
                 _res, _skillBar, _pointTemplate, _lineTemplate, _stageWndTemplate, _exploreWndTemplate, _checkPtWndTemplate,
                 _damageLogTemplate, MapBossCTDelay, BossEffect_dg_Dur, BossEffect_wk_Dur, BossEffect_sd_Scale)
const WindowSetup GuildBossMapWnd::Setup {.Template = "Assets/Bundles/GUI/GuildWar/GuildBossMapWnd", .On = Layer::Main};

static constexpr uint32_t kBackToHub = 20067, kBackToGuild = 20068, kDataError = 14821;

static Text BgPath(const GuildWarSetting& war) {
    return GameDefine::LoadDataPath(war.MapTemplate);
}

/// Tells the player that there is no war to show, and opens the guild.
static void LeadToGuild(const Array<Ref<GuildWarClient>>& wars) {
    for (const Ref<GuildWarClient>& war : wars) Log::Error(Format("GuildWarXml Null:{0}", war->Id));
    // An empty list means that no war is on; records that came but could not be used give the data
    // error instead.
    AlertMessage::Create(GetString(wars.IsEmpty() ? kWarNotOpen : kDataError));
    GuildWnd::Create();
}

void GuildBossMapWnd::Create(Ref<ReturnTarget> back, Row<GuildWarBossSetting> stagesOf) {
    // Captures by value, because the answer arrives after Create has returned.
    auto open = [back, stagesOf](const Array<Ref<GuildWarClient>>& wars) {
        const Ref<GuildWarClient> war = WarFacts::ChooseWar(wars);
        if (!war) return LeadToGuild(wars);
        Open<GuildBossMapWnd>(war, Tables().GuildWars.Find(war->Id), back, stagesOf);
    };
    // No window exists yet to own the request, so it is tied to the permanent control.
    GData::StartRoutine(LoadWars({}, {&*GData::PermanentControl, open}));
}

void GuildBossMapWnd::DoBack(const Ref<ReturnTarget>& back) {
    if (back) return back->Reopen();
    GuildWnd::Create();
}

Array<Text> GuildBossMapWnd::Assets(const Ref<GuildWarClient>&, Row<GuildWarSetting> warXml, const Ref<ReturnTarget>&,
                                    Row<GuildWarBossSetting>) {
    // SetData fetches the background with the same BgPath call. If the two paths differed, the
    // template would not be found there and the map would have no background.
    return {BgPath(*warXml)};
}

void GuildBossMapWnd::OnCreated() {
    _attemptsInfoBtn->Click.Add({this, [this] { _infoWnd = CheckPtWnd::Create(_checkPtWndTemplate, WarFacts::IsOpen(_warData)); }});
    _skillBar->onRefresh = {this, &GuildBossMapWnd::Refresh};
    _skillBar->onOutdated = {this, &GuildBossMapWnd::OnOutdated};
    // A renewal in the background takes the Busy that it is given, not _busy, so it does not keep
    // Refresh from running.
    auto renew = [this](Busy& busy) { Start(LoadWars(busy.Take(), {this, &GuildBossMapWnd::RefreshRecv}, kInBackground)); };
    _renewal.Init({this, renew});
    _res->GetShowValue = {this, [this] {
        const Ref<GuildWarPlayerScoreClient> score = WarFacts::OwnScore(_warData);
        // A player without a score record in this war sees 0.
        return score ? int64_t {score->Res} : 0;
    }};
}

void GuildBossMapWnd::OnDestroyed() {
    // These windows are made from this map's templates and the stage and explore windows call back
    // into it, so they go when it goes. Each may be null if it was not opened.
    for (const Handle<Window>& wnd : {Handle<Window>(_stageWnd), Handle<Window>(_exploreWnd), _infoWnd}) {
        if (wnd) wnd->Object().Destroy();
    }
    ScreenWindow::OnDestroyed();
}

void GuildBossMapWnd::SetData(const Ref<GuildWarClient>& warData, Row<GuildWarSetting> warXml, const Ref<ReturnTarget>& back,
                              Row<GuildWarBossSetting> stagesOf) {
    SetWayBack(back);
    _backText->text = GetString(back ? kBackToHub : kBackToGuild);
    if (Asset<Template> map = Loaded<Template>(BgPath(*warXml))) Duplicate(map->Root(), _bgTrans);
    // Builds the points, which the effects and PointOf below search, so it has to run before them.
    UpdateData(warData, warXml);
    ShowEffectForOpen();
    ShowEffectForEnd();
    // PointOf reads the row, so a null stagesOf must not reach it. A boss that offers no stages
    // gives a null point, and then only the map opens.
    const Point withStages = stagesOf ? PointOf(stagesOf, &GuildBossMapPoint::CanStage) : Point();
    if (withStages) MapPointStage(*withStages);
    ShowHelpOnFirstVisit(WndGroupValueType::GuildBossMapWnd);
}

void GuildBossMapWnd::UpdateData(const Ref<GuildWarClient>& warData, Row<GuildWarSetting> warXml) {
    _warData = warData;
    if (_warData->SelfExplores.IsNull()) _warData->SelfExplores = Empty;  // the points ignore a null list
    _warXml = warXml;
    _res->SetData(GetParameter<uint32_t>(ParameterDefine::ItemShow_GuildWarResItemId));
    _timeEnd->Show(!WarFacts::IsOpen(_warData));
    // Ends the wait for the previous data first; otherwise each reload would leave one more
    // routine waiting for an end.
    _untilEnd.Stop();
    _untilEnd = Start(RenewAtEnd(_warData, _warXml));
    SetMap();
    _skillBar->SetSkill(_warData);
    SetPT();
}

void GuildBossMapWnd::SetMap() {
    _mapPos->SetPosition(Vector2(static_cast<float>(_warXml->MapPosX), static_cast<float>(_warXml->MapPosY)));
    Array<Row<GuildWarBossSetting>> bosses = Tables().GuildWarBossGroup.GetBoss(_warXml->Id);
    // The order matters three times: for the lines between neighbours, for the stop at the first
    // boss without a record, and for the way the arrows step.
    std::ranges::stable_sort(bosses, {}, [](Row<GuildWarBossSetting> boss) { return boss->SerialNo; });
    _points.InitRecycle();
    _lines.InitRecycle();
    Point previous;
    for (Row<GuildWarBossSetting> xml : bosses) {
        const Ref<GuildWarBossClient> boss = WarFacts::BossOf(*_warData, *xml);
        // Later bosses are not looked at once one has no record. With records for bosses 1 to 3
        // out of 5, the map gets three points and two lines.
        if (!boss) break;
        const Point point = _points.GetOrAddCell(_pointTemplate, _pointTrans);
        point->onGoFight = {this, &GuildBossMapWnd::MapPointGoFight};
        point->onStage = {this, &GuildBossMapWnd::MapPointStage};
        point->onExplore = {this, &GuildBossMapWnd::MapPointExplore};
        point->Show();
        point->SetData(WarFacts::IsOpen(_warData), xml, boss, _warData->SelfExplores);
        // The first point has no line leading to it. The line is set only after the point's
        // SetData, which gives the point its position.
        if (previous) {
            const Handle<GuildBossMapPointSpotLine> line = _lines.GetOrAddCell(_lineTemplate, _lineTrans);
            line->Show();
            line->SetData(previous, point);
        }
        previous = point;
    }
    _points.CleanRecycle();
    _lines.CleanRecycle();
}

void GuildBossMapWnd::SetPT() {
    // Attempts count only while the war is open, so a closed war shows dashes instead of a number.
    _attempts->text = WarFacts::IsOpen(_warData) ? Format("{0}", WarFacts::AttemptsLeft()) : Text("--");
}

void GuildBossMapWnd::OnOutdated() {
    // Shows the current count at once, without waiting for the records that the renewal then
    // catches up on.
    SetPT();
    _renewal.CatchUp();
}

void GuildBossMapWnd::Refresh() {
    // Does nothing while an earlier request still holds _busy, so several calls in a row load the
    // wars once.
    if (!_busy) Start(LoadWars(_busy.Take(), {this, &GuildBossMapWnd::RefreshRecv}));
}

// Chooses the war anew, so the map may move on to another war than the one shown before. If none
// can be chosen, the old data stays in place and the guild opens.
void GuildBossMapWnd::RefreshRecv(const Array<Ref<GuildWarClient>>& wars) {
    const Ref<GuildWarClient> war = WarFacts::ChooseWar(wars);
    if (!war) return LeadToGuild(wars);
    UpdateData(war, Tables().GuildWars.Find(war->Id));
    UpdateStageWnd();
    UpdateExploreWnd();
}

void GuildBossMapWnd::MapPointGoFight(GuildBossMapPoint& point) {
    // A beaten boss opens its damage log over the map. A living one, or one without a monster row,
    // leads to the boss window.
    if (WarFacts::IsDead(point.BossData) && point.MonsterXml) {
        _infoWnd = GuildBossDamageLogWnd::Create(_damageLogTemplate, _warXml, point.BossData, point.BossXml, point.MonsterXml);
    } else {
        // CameFrom() travels along because the boss window hands it back to this map when the
        // player returns.
        GuildBossWnd::Create(_warData, _warXml, point.BossData, point.BossXml, CameFrom());
    }
}

void GuildBossMapWnd::MapPointStage(GuildBossMapPoint& point) {
    const bool isOpen = WarFacts::IsOpen(_warData);
    // Presses on a point, the arrows and reloads all arrive here. An open window only gets new
    // contents; its callbacks stay as they were set when it was created.
    if (_stageWnd) return _stageWnd->SetData(isOpen, point.BossXml, point.GuerrillaStageAreaXml);
    _stageWnd = GuildWarStageWnd::Create(_stageWndTemplate, isOpen, point.BossXml, point.GuerrillaStageAreaXml);
    // Reads the window's BossXml when the arrow is pressed, so the step starts from the boss shown
    // then and not from the one it was opened with.
    auto go = [this](int step) { MapPointStage(*NextPoint(_stageWnd->BossXml, &GuildBossMapPoint::CanStage, step)); };
    _stageWnd->onRefresh = {this, &GuildBossMapWnd::Refresh};
    _stageWnd->onOutdated = {this, &GuildBossMapWnd::OnOutdated};
    _stageWnd->onClickLeft = {this, [go] { go(-1); }};
    _stageWnd->onClickRight = {this, [go] { go(1); }};
}

void GuildBossMapWnd::MapPointExplore(GuildBossMapPoint& point) {
    // An open panel is left as it is. The arrows and reloads change its boss through ShowExplores
    // instead.
    if (_exploreWnd) return;
    _exploreWnd = GuildWarExploreWnd::Create(_exploreWndTemplate, WarFacts::IsOpen(_warData), point.BossData, point.BossXml,
                                             _warData->SelfExplores, HasOtherExplores());
    auto go = [this](int step) {
        // There may be none left: heroes who were chosen also keep the panel open.
        if (const Point next = NextPoint(_exploreWnd->BossXml, &GuildBossMapPoint::CanExplore, step)) ShowExplores(*next);
    };
    _exploreWnd->onRefresh = {this, &GuildBossMapWnd::Refresh};
    _exploreWnd->onOutdated = {this, &GuildBossMapWnd::OnOutdated};
    _exploreWnd->onClickLeft = {this, [go] { go(-1); }};
    _exploreWnd->onClickRight = {this, [go] { go(1); }};
}

void GuildBossMapWnd::UpdateStageWnd() {
    if (!_stageWnd) return;
    // The reload has rebuilt the points, so the boss is looked up again. If it no longer offers
    // stages, the window closes.
    const Point point = PointOf(_stageWnd->BossXml, &GuildBossMapPoint::CanStage);
    if (!point) return _stageWnd->CloseWnd();
    MapPointStage(*point);
}

void GuildBossMapWnd::UpdateExploreWnd() {
    if (!_exploreWnd) return;
    // CanExplore also holds for a point whose explores are finished, so the panel closes only when
    // neither state is left.
    const Point point = PointOf(_exploreWnd->BossXml, &GuildBossMapPoint::CanExplore);
    if (!point) return _exploreWnd->CloseWnd();
    ShowExplores(*point);
}

void GuildBossMapWnd::ShowExplores(const GuildBossMapPoint& point) {
    _exploreWnd->SetData(WarFacts::IsOpen(_warData), point.BossData, point.BossXml, _warData->SelfExplores, HasOtherExplores());
}

bool GuildBossMapWnd::HasOtherExplores() const {
    // Counts the shown boss as one of the points: a single point gives false, two give true.
    return PointsWith(&GuildBossMapPoint::CanExplore).Count() > 1;
}

Array<GuildBossMapWnd::Point> GuildBossMapWnd::PointsWith(Offer offer) const {
    Array<Point> points;
    // Keeps the order of the cells, which is that of the bosses, so stepping through the result
    // follows the map.
    for (const Point& point : _points.Cells()) {
        if (std::invoke(offer, *point)) points.Add(point);
    }
    return points;
}

GuildBossMapWnd::Point GuildBossMapWnd::PointOf(Row<GuildWarBossSetting> bossXml, Offer offer) const {
    for (const Point& point : PointsWith(offer)) {
        // Compares table rows and not points, because a reload may reuse a cell for another boss.
        // The row must not be null.
        if (point->BossXml->Index() == bossXml->Index()) return point;
    }
    return {};
}

GuildBossMapWnd::Point GuildBossMapWnd::NextPoint(Row<GuildWarBossSetting> bossXml, Offer offer, int step) const {
    // Steps only among points with the offer: if bosses 1, 2 and 4 have it, a step of 1 from boss
    // 2 leads to boss 4.
    const Array<Point> points = PointsWith(offer);
    return WrapStep(points, PointOf(bossXml, offer), step);
}

}  // namespace game
