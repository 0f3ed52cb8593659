#pragma once

#include "core/Renewal.h"
#include "protocol/records/GuildWars.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/widgets/lists/RecycleList.h"

namespace game {

class CheckPtWnd;
class GuildBossDamageLogWnd;
class GuildBossMapPoint;
class GuildBossMapPointSpotLine;
class GuildWarExploreWnd;
class GuildWarSkillBar;
class GuildWarStageWnd;
class ResShowObj;
struct GuildWarBossSetting;
struct GuildWarSetting;

/// The map of the guild war, with all bosses that the guild has reached.
class GuildBossMapWnd final : public ScreenWindow {
    COMPONENT(GuildBossMapWnd)

public:
    static const WindowSetup Setup;
    /// Loads the war first. The back button follows `back`; without it, it leads to the guild like the back key. With `stagesOf`, that
    /// boss's stages open too.
    static void Create(Ref<ReturnTarget> back = {}, Row<GuildWarBossSetting> stagesOf = {});
    /// Opens the guild if `back` is null.
    static void DoBack(const Ref<ReturnTarget>& back);
    static Array<Text> Assets(const Ref<GuildWarClient>& warData, Row<GuildWarSetting> warXml, const Ref<ReturnTarget>&,
                              Row<GuildWarBossSetting>);
    void SetData(const Ref<GuildWarClient>& warData, Row<GuildWarSetting> warXml, const Ref<ReturnTarget>& back,
                 Row<GuildWarBossSetting> stagesOf);

protected:
    void OnCreated() override;
    void OnDestroyed() override;
    void OnOutdated() override;
    void Back() override { DoBack({}); }
    void OnBackKey() override { DoBack({}); }

private:
    using Point = Handle<GuildBossMapPoint>;

    Handle<SceneObject> _bgTrans, _mapPos, _pointTrans, _lineTrans, _timeEnd, _openShow;
    Handle<Label> _backText, _attempts;
    Handle<Button> _attemptsInfoBtn;
    Handle<ResShowObj> _res;
    Handle<GuildWarSkillBar> _skillBar;
    Handle<GuildBossMapPoint> _pointTemplate;
    Handle<GuildBossMapPointSpotLine> _lineTemplate;
    Handle<GuildWarStageWnd> _stageWndTemplate, _stageWnd;
    Handle<GuildWarExploreWnd> _exploreWndTemplate, _exploreWnd;
    Handle<CheckPtWnd> _checkPtWndTemplate;
    Handle<GuildBossDamageLogWnd> _damageLogTemplate;
    Handle<Window> _infoWnd;  // the open `CheckPtWnd` or log

    // The timing of a boss's arrival, and the scale of what holds its figure on a point.
    float MapBossCTDelay = 0.2f, BossEffect_dg_Dur = 0.75f, BossEffect_wk_Dur = 1;
    Vector3 BossEffect_sd_Scale {-0.4f, 0.4f, 1};

    Ref<GuildWarClient> _warData;
    Row<GuildWarSetting> _warXml;
    RecycleList<GuildBossMapPoint> _points;  // in the order of the bosses
    RecycleList<GuildBossMapPointSpotLine> _lines;
    Busy _busy;
    Renewal _renewal;
    RoutineHandle _untilEnd;

    // GuildBossMapWnd.cpp: the map, and what opens from it.
    void UpdateData(const Ref<GuildWarClient>& warData, Row<GuildWarSetting> warXml);
    void SetMap();
    void SetPT();
    void Refresh();
    void RefreshRecv(const Array<Ref<GuildWarClient>>& wars);
    void MapPointGoFight(GuildBossMapPoint& point);
    void MapPointStage(GuildBossMapPoint& point);
    void MapPointExplore(GuildBossMapPoint& point);
    void UpdateStageWnd();
    void UpdateExploreWnd();
    void ShowExplores(const GuildBossMapPoint& point);
    bool HasOtherExplores() const;

    using Offer = bool (GuildBossMapPoint::*)() const;
    Array<Point> PointsWith(Offer offer) const;
    /// The boss's point; null if it does not have this offer.
    Point PointOf(Row<GuildWarBossSetting> bossXml, Offer offer) const;
    /// The point to which an arrow leads, among those with the offer; null without any.
    Point NextPoint(Row<GuildWarBossSetting> bossXml, Offer offer, int step) const;

    // GuildBossMapWndShows.cpp: what is played once.
    void ShowEffectForOpen();
    void ShowEffectForEnd();
    Routine ShowOpenEffect();
    // These two run on the point, and end with it.
    Routine ShowMapBossCT(Point current);
    Routine ShowMapPointEffect(Point current, Point previous);
    void ShowEndEffect();
};

}  // namespace game
