#include "core/Tables.h"
#include "rules/events/ActivityAdd.h"
#include "rules/heroes/HeroStrengthenAddCal.h"
#include "tests/client/Gallery.h"
#include "tests/ui/heroes/strengthen/Pupil.h"
#include "ui/heroes/strengthen/HeroStrengthenAllPreview.h"
#include "ui/heroes/strengthen/HeroStrengthenAllResult.h"
#include "ui/heroes/strengthen/HeroStrengthenPreview.h"
#include "ui/heroes/strengthen/UnlockHeroSkeletonShow.h"
#include "ui/widgets/counters/ExpItemObj.h"

using namespace game;
using Page = HeroStrengthenWnd::Page;

static void Halfway(HeroData& hero) {
    hero.Level = 34;
    hero.Exp = 900;
    hero.BreakthroughLevel = 2;
    hero.RankLevel = 4;
    hero.RankLevelExp = 30;
    hero.FavorabilityExp = 60;
    hero.Atk_PotentialLevel = 2;
}

static HeroStrengthenAllPreview::OpenInfo PlanForLiese() {
    return {UnitOf(RecordOf()), std::make_shared<HeroStrengthenAddCal>(ActivityAddStageAdd(), Tables(), 0, Array<uint32_t>())};
}

GALLERY(HeroStrengthenWnd) {
    OpenPupil(client, Page::Status, Halfway);
}
GALLERY(HeroStrengthenWnd_Level) {
    OpenPupil(client, Page::Lv, [](HeroData& hero) { hero.Level = 7; });
    client.Press(client.Shown<HeroStrengthenWnd>()->Object().AllBelow<ExpItemObj>()[2]->Object().Find("Feed"));
}
GALLERY(HeroStrengthenWnd_Breakthrough, .Player = "late") {
    OpenPupil(client, Page::Lv, [](HeroData& hero) {
        Halfway(hero);
        hero.Level = 40;
    });
}
GALLERY(HeroStrengthenWnd_Rank, .Player = "late") {
    OpenPupil(client, Page::RankUp, Halfway);
}
GALLERY(HeroStrengthenWnd_Skills) {
    OpenPupil(client, Page::Skill, Halfway);
}
GALLERY(HeroStrengthenWnd_Skill) {
    client.Server.Change(&GiveEveryBonus);
    OpenPupil(client, Page::Skill, [](HeroData& hero) {
        for (const Ref<HeroSkill>& skill : hero.Skills) skill->Level = 4;
    });
    client.Press(client.Shown<HeroStrengthenWnd>()->Object().Find("_listParent")->Child(1));
}
GALLERY(HeroStrengthenWnd_Potential, .Player = "late") {
    OpenPupil(client, Page::PotentialStimulation, Halfway);
    for (int i = 0; i < 3; ++i) client.Press(client.Shown<HeroStrengthenWnd>()->Object().Find("_addBtn"));
    client.Pass(0.3);
}
GALLERY(HeroStrengthenWnd_Affinity) {
    OpenPupil(client, Page::Favorability, Halfway);
}
GALLERY(HeroStrengthenPreview, .HasMainBar = true) {
    Ref<HeroData> hero = PreviewCopy(RecordOf());
    hero->RankLevel = 4;
    HeroStrengthenPreview::Create(HeroStrengthenKind::Rank, hero);
}
GALLERY(HeroStrengthenAllPreview, .Player = "late", .HasMainBar = true) {
    HeroStrengthenAllPreview::Create(PlanForLiese());
}
GALLERY(HeroStrengthenAllPreview2, .Player = "late", .HasMainBar = true) {
    HeroStrengthenAllPreview2::Create(PlanForLiese());
}
GALLERY(HeroStrengthenAllResult, .Player = "late", .HasMainBar = true) {
    Ref<HeroData> before = PreviewCopy(RecordOf());
    Halfway(*before);
    before->FavorabilityLevel = 1;
    for (const Ref<HeroSkill>& skill : before->Skills) skill->Level = 1;
    HeroStrengthenAllResult::Create(New<M2C_HeroStrengthen>({.OldHero = before, .UpdateHero = RecordOf()}));
}
GALLERY(UnlockHeroSkeletonShow) {
    UnlockHeroSkeletonShow::Create(RecordOf(kBlaze)->UniqueId, kBlaze);
    client.Pass(2);
}
