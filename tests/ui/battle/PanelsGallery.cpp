/*
 * Puts the battle window and its end panels on screen as gallery pages, with made-up battles,
 * replies and rewards. Pages of the running battle go through OpenCommands, which stops at the
 * command panel with a skill already pressed. Pages of the battle's end go through Finish,
 * directly or by way of FinishWith, which first queues the server's answer and then plays the
 * battle out. The remaining panels are built straight from hand-made data, without playing a
 * battle. State such as server replies, managers and preferences has to be in place before the
 * battle opens.
 */
#include "core/Game.h"
#include "core/Tables.h"
#include "core/assets/AssetLoader.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/template/Template.h"
#include "protocol/DamageBattles.h"
#include "protocol/GuildWars.h"
#include "protocol/Raids.h"
#include "rules/damage/DamageBattleRows.h"
#include "server/GameServer.h"
#include "state/managers/AutoNextBattleManager.h"
#include "state/managers/GuildManager.h"
#include "state/managers/LoopBattleManager.h"
#include "tests/client/Gallery.h"
#include "tests/ui/battle/BattleClient.h"
#include "tests/ui/pvp/PVPSamples.h"
#include "ui/battle/commands/BattleAISetWnd.h"
#include "ui/battle/commands/BattleUnitSkill.h"
#include "ui/battle/ends/BattleRaidInfo.h"
#include "ui/battle/ends/BattleReport.h"
#include "ui/battle/ends/BossResults.h"

using namespace game;

namespace {

// The figures' areas for taps lie under each other, and under the panels.
const Array<Text> kField {"_clickAreaBtn"};

// Returns the window with manual commands open, so callers can go straight on to press or
// long-press its controls.
Handle<BattleWnd> OpenCommands(GalleryClient& client, BattleKind kind) {
    client.Server.Ignore<C2M_UpdateRaid>();
    Handle<BattleWnd> wnd = OpenBattle(client, SampleBattle(client, kind));
    PassOpening(client, wnd);
    // The button has to be visible before it is pressed below, so the wait is on its state rather
    // than a fixed time, with 30 as the limit.
    client.PassUntil([&] { return wnd->Object().Find("_manualOperationBtn")->IsVisible(); }, 30);
    // Buffs for the cards to show.
    int buffs = 0;
    for (Row<BuffSetting> buff : Tables().Buff) {
        // A cover attack row is taken however many buffs came before, while positive rows stop
        // once the count reaches five. Both raise the same count: after two cover attacks, only
        // three more positive rows fit.
        const bool fits = buff->Effect == BuffEffect::CoverAttack || (buff->Type == BuffType::Positive && buffs < 5);
        if (!buff->IsShowIcon() || !fits) continue;
        for (const Ref<BattleUnit>& unit : {wnd->Model().GetBattleUnit(true, 1), wnd->Model().GetMembers(false, true).First()}) {
            unit->AddBuff(Guid(), buff, 1, 3, buff->Effect == BuffEffect::CoverAttack ? 2 : 0);
        }
        // Counted once per table row, not per unit, and rows skipped above don't use up a place.
        ++buffs;
    }
    client.Press("_manualOperationBtn");
    client.Press(wnd->Object().Below<BattleUnitSkill>());
    client.Pass(0.5);
    return wnd;
}

// Preferences are written before the window opens, so the battle starts with them already set.
// They are not put back here.
void Finish(GalleryClient& client, const BattleEntry& entry) {
    PlayerPrefsManager::AutoBattle.Set(true);
    PlayerPrefsManager::SkillShowSkip.Set(true);
    PlayerPrefsManager::BattleSpeed.Set(3);
    Handle<BattleWnd> wnd = OpenBattle(client, entry);
    PassOpening(client, wnd);
    PlayToEnd(client, wnd, 0.25);
    client.Pass(2);
}

// Takes the reply by value because it fills in Kind and OldLevel itself, overwriting whatever a
// caller put there. The reply must be registered before Finish, which plays the battle to the
// point where it is needed.
void FinishWith(GalleryClient& client, BattleKind kind, M2C_BattleEnd reply) {
    reply.Kind = kind;
    reply.OldLevel = client.Server.Player().Account()->Level;
    client.Server.Reply<C2M_BattleEnd>(reply);
    Finish(client, ShortBattle(client, kind));
}

Array<Ref<ShowGetResult>> Rewards(std::initializer_list<uint32_t> ids) {
    Array<Ref<ShowGetResult>> items;
    // Amounts follow from the id, so they vary between items yet stay the same on each run, from 1
    // to 7: 102 gives 5, 211 gives 2 and 314 gives 7.
    for (uint32_t id : ids) items.Add(New<ShowGetResult>({.ShowId = id, .ShowAmount = id % 7 + 1}));
    return items;
}

/// Opens a panel from its template, which is otherwise held by the battle's window.
template <class T>
void OpenPanel(GalleryClient& client, auto... args) {
    // The asset path is built from the type's own name, so the template must be named after T. The
    // local handle keeps hold of the load until Create has used the template, and Settle must come
    // before GetAsset because loading is asynchronous.
    auto load = AssetLoader::LoadAsync<Template>("Assets/Bundles/GUI/Battle/" + T::StaticInfo().Name);
    client.Settle();
    T::Create(load.GetAsset()->Root()->template Get<T>(), args...);
}

// The model is a temporary, so the units are returned as an array of their own. The sample battle
// must have at least one left wave.
Array<Ref<BattleUnit>> Heroes(GalleryClient& client) {
    return BattleModel(Tables(), SampleBattle(client, BattleKind::Normal).Data).LeftWaves[0].Units;
}

}  // namespace

GALLERY_PAGE(Battle_Commands, .Except = kField) {
    OpenCommands(client, BattleKind::Normal);
}

GALLERY_PAGE(Battle_Narrow, .Size = {600, 800}, .Except = kField) {
    OpenCommands(client, BattleKind::Raid);
}

GALLERY_PAGE(Battle_RaidAndSkill, .Except = kField) {
    OpenCommands(client, BattleKind::Raid)->Object().AllBelow<BattleUnitSkill>().Last()->LongPress();
}

GALLERY_PAGE(Battle_Buffs, .Except = kField) {
    OpenCommands(client, BattleKind::Normal);
    client.Press("_showBuffInfoBtn");
    client.Pass(0.3);
}

GALLERY_PAGE(Battle_Menu, .Except = kField) {
    OpenCommands(client, BattleKind::Normal);
    client.Press("_menuBtn");
    client.Pass(0.3);
}

GALLERY_PAGE(BattleReport_Repeats, .Player = "late", .Except = kField) {
    // The loop is started before the battle, so it is already running when the battle ends.
    Service<LoopBattleManager>().Start(5);
    Finish(client, StageBattle(client, 10102));
}

GALLERY_PAGE(BattleReport_Run, .Player = "late", .Size = {1280, 720}, .Except = kField) {
    Service<AutoNextBattleManager>().Start();
    Finish(client, StageBattle(client, 10102));
}

GALLERY_PAGE(BattleReport_Tower, .Player = "late", .Except = kField) {
    // Guild data goes in before the battle, ahead of the reply that carries guild war info.
    Service<GuildManager>().LoadData(true, "Lamplighters", Empty, Empty);
    FinishWith(client, BattleKind::Tower,
               {.AddPlayerExp = 120,
                .ShowGetResults = Rewards({102, 201, 211, 314, 403}),
                .GuildWarInfo = New<BattleEndGuildWarInfo>({.RemainGuildWarTimes = 1, .NextPtNeedCostAP = 40, .TodayCostAP = 60})});
}

GALLERY_PAGE(BattleReport_Temple, .Size = {1280, 720}, .Except = kField) {
    FinishWith(client, BattleKind::Temple, {.Parameter1 = 1, .UpdateTempleStageData = New<TempleStageData>({.Star = 2})});
}

GALLERY_PAGE(BattleReport_PVP, .Size = {1280, 720}, .Except = kField) {
    FinishWith(client, BattleKind::PVP,
               {.ShowGetResults = Rewards({102}), .PVPInfo = SampleResult(client, 1), .PVPOverweightGetResults = Rewards({201})});
}

GALLERY_PAGE(BattleReport_Relay, .Except = kField) {
    // Same battle kind as the PVP page, but the sample result is asked for with 2 instead of 1,
    // and the overweight rewards are left out.
    FinishWith(client, BattleKind::PVP, {.ShowGetResults = Rewards({102}), .PVPInfo = SampleResult(client, 2)});
}

GALLERY_PAGE(BattleLoseShow, .Except = kField) {
    FinishWith(client, BattleKind::Normal, {.Result = M2C_BattleEnd::ResultType::Lose});
}

GALLERY(BattleAISetWnd) {
    Array<BattleAISetWnd::UnitSettings> units;
    auto custom = New<BattleUnitCommandCustom>({.useCustom = true, .noUseTypes = {BattleUnitCommandCustom::NoUseType::HPAddAce}});
    // Each hero is given the same settings object, not one of its own.
    for (const Ref<BattleUnit>& hero : Heroes(client)) units.Add({hero, custom});
    BattleAISetWnd::Create(units, {});
}

GALLERY(RaidHelpWnd) {
    auto raid = New<RaidClient>();
    raid->GuildHelp = true;
    OpenPanel<RaidHelpWnd>(client, nullptr, raid);
}

GALLERY(DamageBattleReportWnd) {
    const Array<Ref<BattleUnit>> heroes = Heroes(client);
    // The first hero also supplies the picture, so the sample battle must yield at least one.
    OpenPanel<DamageBattleReportWnd>(client, nullptr, New<M2C_VerifyDamageBattle>({.settingId = 1, .dmg = 128450}), heroes[0]->PicId,
                                     heroes);
}

GALLERY(DamageBattleTDLVRewardPerform) {
    // The row is found by a two-part key, so this page relies on the table having an entry for {1,
    // 500000}.
    OpenPanel<DamageBattleTDLVRewardPerform>(client, Tables().DamageBattleTDLVReward.Find({1, 500000}));
}

GALLERY(GuildBossDamageResultWnd) {
    auto boss = New<GuildWarBossData>({.WarId = 1, .SerialNo = 7});
    OpenPanel<GuildBossDamageResultWnd>(client, nullptr, New<M2C_EndGuildWarRaid>({.bossData = boss, .bossDmg = 182100, .bossHP = 420500}));
}
