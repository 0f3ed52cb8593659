#include "core/Tables.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "tests/client/Gallery.h"
#include "tests/ui/battle/BattleClient.h"
#include "ui/battle/loading/BattleLoadScreen.h"
#include "ui/battle/shows/Banners.h"
#include "ui/battle/units/DamageValue.h"
#include "ui/battle/units/UnitControl.h"

using namespace game;

namespace {

// Figures leave the screen, and numbers rise through each other.
const Array<Text> kMoving {"_clickAreaBtn", "DamageValue"};

Handle<BattleWnd> PlayByItself(GalleryClient& client, const BattleEntry& entry) {
    PlayerPrefsManager::AutoBattle.Set(true);
    Handle<BattleWnd> wnd = OpenBattle(client, entry);
    PassOpening(client, wnd);
    return wnd;
}

void Film(GalleryClient& client, int frames, double every) {
    for (int i = 0; i < frames; ++i) {
        client.Pass(every);
        client.Frame();
    }
}

void FilmOpening(GalleryClient& client, BattleKind kind, double every) {
    OpenBattle(client, SampleBattle(client, kind));
    client.PassUntil([] { return World::FindFirst<BattleLoadScreen>() && World::FindFirst<BattleLoadScreen>()->Finished; }, 10);
    client.Frame();
    client.PassUntil([] { return !World::FindFirst<BattleLoadScreen>(); }, 10);
    Film(client, 5, every);
}

void PassUntilStep(GalleryClient& client, const Handle<BattleWnd>& wnd, BattleOrder::OrderType step) {
    client.PassUntil([&] { return wnd->Model().BattleOrders.Last()->Order == step; }, 200);
}

}  // namespace

GALLERY_PAGE(Battle_Field) {
    PassOpening(client, OpenBattle(client, SampleBattle(client, BattleKind::Normal)));
    client.Pass(0.5);
}

GALLERY_PAGE(Battle_Damage) {
    PassOpening(client, OpenBattle(client, SampleBattle(client, BattleKind::DamageBattle)));
    client.Pass(0.5);
}

GALLERY_PAGE(Battle_Opening, .Size = {1280, 720}, .Except = kMoving) {
    FilmOpening(client, BattleKind::Normal, 0.5);
}

GALLERY_PAGE(Battle_Debut, .Size = {1280, 720}, .Except = kMoving) {
    FilmOpening(client, BattleKind::Raid, 1.05);
}

GALLERY_PAGE(Battle_Skills, .Size = {1280, 720}, .Except = kMoving) {
    PlayByItself(client, SampleBattle(client, BattleKind::Raid));
    for (int i = 0; i < 6; ++i) {
        client.PassUntil([] { return !World::FindFirst<DamageValue>(); }, 3);
        client.PassUntil([] { return static_cast<bool>(World::FindFirst<DamageValue>()); }, 10);
        Film(client, 1, 0.2);
    }
}

GALLERY_PAGE(Battle_Ace, .Size = {1280, 720}, .Except = kMoving) {
    BattleEntry entry = SampleBattle(client, BattleKind::Normal);
    BeginWithAce(entry);
    PlayByItself(client, entry);
    Film(client, 6, 0.73);
}

GALLERY_PAGE(Battle_Numbers, .Except = kMoving) {
    using Effect = DamageInfo::EffectType;
    Handle<BattleWnd> wnd = OpenBattle(client, SampleBattle(client, BattleKind::Normal));
    PassOpening(client, wnd);
    Array<Handle<UnitControl>> views = World::FindAll<UnitControl>();
    views.RemoveIf([](const Handle<UnitControl>& view) { return !view->IsAlive(); });
    views[0]->PlayRecoverHP({.Value = 320});
    views[1]->PlaySTChange({.Effect = Effect::Recover_ST, .Value = 150});
    views[2]->PlayAddBuff({.Buffs = {{.Result = AddResult::Success, .Xml = Tables().Buff.Find(144)}}});
    views[3]->PlayDecHP({.Effect = Effect::Dec_HP, .IsMiss = true});
    views[4]->PlayDecHP({.Effect = Effect::Dec_HP, .ElementRate = -1, .Value = 86});
    views[5]->PlayDecHP({.Effect = Effect::Dec_HP, .IsCrit = true, .ElementRate = 1, .Value = 1234});
    views.Last()->PlayDecHP({.Effect = Effect::Dec_HP, .Value = 450});
    client.Pass(0.3);
}

GALLERY_PAGE(Battle_NextWave, .Size = {1280, 720}, .Except = kMoving) {
    PlayerPrefsManager::SkillShowSkip.Set(true);
    Handle<BattleWnd> wnd = PlayByItself(client, SampleBattle(client, BattleKind::Normal));
    client.PassUntil([&] { return wnd->Model().NowWave() == wnd->Model().TotalWave() - 1 && !wnd->Model().HasAliveUnit(false); }, 200);
    PassUntilStep(client, wnd, BattleOrder::OrderType::After_Action_Get_Dead_Info);
    Film(client, 1, 0.2);
    PassUntilStep(client, wnd, BattleOrder::OrderType::Round_End_Ruling);
    Film(client, 1, 0.8);
    Film(client, 4, 0.85);
}

GALLERY_PAGE(Battle_Duels, .Except = kMoving) {
    PlayerPrefsManager::SkillShowSkip.Set(true);
    PlayerPrefsManager::BattleSpeed.Set(3);
    BattleEntry entry = SampleBattle(client, BattleKind::PVP);
    for (const Ref<CreateBattleHero>& rival : entry.Data->RivalWaves[0]->Heros) rival->StartHP = 1;
    entry.Data->HeroWaves[1]->Heros[0]->StartHP = 1;
    Handle<BattleWnd> wnd = PlayByItself(client, entry);
    client.PassUntil([&] { return wnd->Model().NowWave() == 2 && World::FindFirst<RoundShow>(); }, 200);
    client.Pass(0.15);
    Clock::SetScale(1);
}
