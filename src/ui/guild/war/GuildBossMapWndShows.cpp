// What the map plays once for every war and every boss. The device remembers for each account what it has shown.

#include "core/Widgets.h"
#include "core/prefs/Pref.h"
#include "rules/account/AccountRows.h"
#include "state/managers/Character.h"
#include "ui/guild/GuildWarDesignationShow.h"
#include "ui/guild/war/GuildBossMapPoint.h"
#include "ui/guild/war/GuildBossMapWnd.h"
#include "ui/widgets/figures/HeroSDObj.h"

namespace game {

namespace {

// Each key is completed with the account id and holds one value, the last one shown. Changing a
// key makes its effect play once more on every device.
constexpr Text PrefKey_GuildWarOpenTime = "GuildWarOpenTime", PrefKey_GuildWarEndTime = "GuildWarEndTime",
               PrefKey_GuildWarBoss = "GuildWarBoss";

/// Stores the value for this key. False if it is there already.
bool RememberIfNew(const Text& key, const Text& value) {
    const Pref<Text> shown(PrefOf::Device, key + Format("{0}", Service<Character>().AccountId()), "", PrefSave::AtOnce);
    if (shown.Get() == value) return false;
    shown.Set(value);
    return true;
}

// The text is stored and compared as a whole, so another format would make times already shown
// count as new.
Text TimeKey(DateTime time) {
    return time.ToText("yyyy-MM-dd HH:mm:ss");
}

}  // namespace

// Called when the window gets its first data, not on a reload, so a boss arrives only as the map
// opens.
void GuildBossMapWnd::ShowEffectForOpen() {
    if (!WarFacts::IsOpen(_warData)) return;
    if (RememberIfNew(PrefKey_GuildWarOpenTime, TimeKey(_warData->StartTime))) Start(ShowOpenEffect());
    const Array<Point>& points = _points.Cells();
    // The first boss in map order with health left is the one to fight. If all are beaten, no
    // figure moves.
    const auto current = std::ranges::find_if(points, [](const Point& point) { return point->BossData->Hp > 0; });
    if (current == points.end()) return;
    const GuildWarBossClient& boss = *(*current)->BossData;
    // In later laps the last boss comes again, and is there already.
    const bool isFirstLap = boss.SerialNo == (*current)->BossXml->SerialNo;
    const bool hasPrevious = current != points.begin();
    // RememberIfNew stands last so that the boss is stored only if the walk will really play. Boss
    // 3 of war 7 is stored as "7-3".
    const bool walks = hasPrevious && isFirstLap && RememberIfNew(PrefKey_GuildWarBoss, Format("{0}-{1}", boss.WarId, boss.SerialNo));
    (*current)->Start(walks ? ShowMapPointEffect(*current, *(current - 1)) : ShowMapBossCT(*current));
}

void GuildBossMapWnd::ShowEffectForEnd() {
    if (_warData->State == GuildWarState::Closed && RememberIfNew(PrefKey_GuildWarEndTime, TimeKey(_warData->EndTime))) ShowEndEffect();
}

Routine GuildBossMapWnd::ShowOpenEffect() {
    _openShow->Show();
    co_await Seconds {2};
    _openShow->Hide();
}

Routine GuildBossMapWnd::ShowMapBossCT(Point current) {
    // The animation can play only on a loaded figure, so the routine waits for it.
    co_await Until {[&] { return current->heroSDObj()->LoadComplete(); }};
    current->heroSDObj()->PlayAniToWait(MapBossCTDelay, "ct");
}

Routine GuildBossMapWnd::ShowMapPointEffect(Point current, Point previous) {
    const Handle<HeroSDObj> figure = current->heroSDObj();
    co_await Until {[&] { return figure->LoadComplete(); }};
    const Vector3 way = previous->Object().Position() - current->Object().Position();
    // The figure's position lies inside a scaled parent, so the way is divided by that scale. A
    // previous point at (-200, 100) from here gives -200 / -0.4 = 500 and 100 / 0.4 = 250.
    const Vector3 start {way.X / BossEffect_sd_Scale.X, way.Y / BossEffect_sd_Scale.Y, 0};
    Handle<GuildBossMapPointSpotLine> line;
    for (const auto& each : _lines.Cells()) {
        if (each->ToPoint == current) line = each;
    }
    current->ShowGround(false);
    if (line) line->Hide();

    SceneObject& body = figure->Object();
    body.SetPosition(start);
    figure->PlayAniToWait(0, "dg");
    co_await Seconds {BossEffect_dg_Dur};
    // Mirrors the figure for the walk; the scale is put back at the end.
    body.SetScale({-1, 1, 1});
    figure->PlayMove();
    for (float elapsed = 0; elapsed < BossEffect_wk_Dur; elapsed += static_cast<float>(Clock::FixedStep())) {
        // Moves evenly from start to zero: with a duration of 1, a quarter of the way through the
        // figure is at three quarters of start.
        body.SetPosition(start * (1 - elapsed / BossEffect_wk_Dur));
        co_await FixedTick();
    }
    // The last step of the loop stops short of zero, so the exact place is set here.
    body.SetPosition(Vector3());
    body.SetScale(Vector3::One);
    figure->PlayWait();
    current->ShowGround(true);
    if (line) line->Show();
}

void GuildBossMapWnd::ShowEndEffect() {
    Array<Ref<GuildWarPlayerScoreData>> scores;
    for (const Ref<GuildWarPlayerScoreClient>& score : _warData->PlayerScores) {
        // Null entries are dropped before the scores are compared for the designations.
        if (score) scores.Add(score);
    }
    Array<GuildWarDesignationShow::Winner> winners;
    for (int32_t type = 1; type <= 5; ++type) {
        const auto winner = DesignationSetting::GetGuildDesignationPlayer(scores, DesignationType(type));
        // A designation that nobody has won is left out, and without any winner no window opens.
        if (winner) winners.Add({Ref<GuildWarPlayerScoreClient>::From(winner), DesignationType(type)});
    }
    if (!winners.IsEmpty()) GuildWarDesignationShow::Create(winners);
}

}  // namespace game
