/*
 * Lays out hero pictures, figures, bosses, team strips, stat lines and a performance as gallery
 * pages filled with sample data. Each page shows a template, finds the widgets in it by type or
 * name, fills them from the rule tables or the player's managers, and lets client time pass where
 * something has to load or move. The pages contain no expectations. Widgets found by type are
 * addressed by index, so their order in the template matters.
 */
#include "core/GData.h"
#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/assets/AssetLoader.h"
#include "engine/template/Template.h"
#include "protocol/records/Rewards.h"
#include "rules/account/AccountRows.h"
#include "rules/battle/BattleUnit.h"
#include "rules/guilds/GuildRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "rules/quests/QuestRows.h"
#include "rules/stages/StageRows.h"
#include "state/managers/EquipManager.h"
#include "state/managers/HeroManager.h"
#include "tests/client/Gallery.h"
#include "tests/ui/widgets/Samples.h"
#include "ui/shared/titles/DesignationObj.h"
#include "ui/widgets/figures/BossView.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/figures/HeroSDObj.h"
#include "ui/widgets/figures/ShowMainPicObj.h"
#include "ui/widgets/rewards/SlotRow.h"
#include "ui/widgets/stats/StatLines.h"
#include "ui/widgets/teams/TeamStrip.h"

using namespace game;

namespace {

Handle<SceneObject> ShowOnPanel(GalleryClient& client, std::string_view body) {
    return client.Show(Format(R"(<Plate look="panel"><DesignArea>{0}</DesignArea></Plate>)", body));
}

// The first hero book row with or without a skeleton model. Choosing by this property keeps the
// pages free of fixed ids.
Row<HeroBookSetting> Book(bool withModel) {
    return FirstRow(Tables().HeroBook, [&](auto& row) { return row.HaveSkeleton == withModel; });
}

// Searches for the first stage that BossView can find a boss for. At least one must exist, since
// the result is dereferenced.
uint32_t BossStage() {
    return FirstRow(Tables().Stage, [](auto& stage) { return bool(BossView::BossOf(stage.Id)); })->Id;
}

/// Five heroes: one is well, one hurt, one dead, one barred and one hidden.
Array<TeamPlace> SampleTeam() {
    Array<Ref<HeroData>> heroes = Service<HeroManager>().Datas();
    Array<Ref<EquipData>> gear = Service<EquipManager>().Datas();
    Array<TeamPlace> places;
    // Even places leave the second piece of gear empty: place 1 wears pieces 1, 2 and 3, place 4
    // wears 4, none and 6. The sample account therefore needs at least five heroes and seven
    // pieces.
    for (uint32_t i = 0; i < 5; ++i) places.Add(TeamPlace::Of(heroes[i], {gear[i], i % 2 ? gear[i + 1] : nullptr, gear[i + 2]}));
    places[0].ExpRatio = 2;
    // Needs the Unit that TeamPlace::Of has built, so it must follow the loop.
    places[1].Kept = {.Hp = places[1].Unit->MaxHP() / 2, .St = 300};
    places[2].Kept = {.Hp = 0};
    places[3].IsBanned = true;
    places[4].IsHidden = true;
    return places;
}

}  // namespace

GALLERY_PAGE(HeroPictures, .Size = {1280, 720}) {
    auto pictures = ShowOnPanel(client, R"(<HeroPicObj pos="-420 0"/><HeroPicObj UsePicCanvas="false"/><HeroPicObj pos="420 0"/>)")
                        ->AllBelow<HeroPicObj>();
    // The same hero appears twice: here as a still picture although a model exists, and in the
    // third widget, with true, as the model.
    pictures[0]->SetData(Book(true), false);
    // The face is chosen before the hero's data has been set, so this also shows a face that has
    // to wait for its picture.
    pictures[1]->SetFacePic("041");
    pictures[1]->SetData(10005, false);
    pictures[2]->SetData(Book(true), true);
    // Pictures and models load over time and would be absent without this wait.
    client.Pass(0.3);
}

GALLERY_PAGE(FiguresAndBosses) {
    auto page = ShowOnPanel(client, R"(
        <HeroSDObj name="Waits" pos="-380 60"/><HeroSDObj name="Attacks" pos="-230 60"/><HeroSDObj name="Monster" pos="-70 60"/>
        <BossView pos="250 80"/><BossView look="icon" pos="250 -230" IsHPHide="true"/>
        <ShowMainPicObj pos="-400 -50"/><ShowMainPicObj pos="-290 -50"/><ShowMainPicObj pos="-195 -50" size="64 64"/>
        <DesignationObj pos="-340 -150"/><DesignationObj pos="-340 -195"/><GuildDesignationObj pos="-340 -240"/>)");
    page->Find("Waits")->Get<HeroSDObj>()->SetData(Book(true), {});
    page->Find("Attacks")->Get<HeroSDObj>()->SetData(10005, {.Animation = "at1"});
    page->Find("Monster")->Get<HeroSDObj>()->SetData(*Tables().Monster.begin(), {});
    for (const auto& boss : page->AllBelow<BossView>()) {
        // The stage has to come first, because the next line takes the full health from the unit
        // that it creates.
        boss->SetStage(BossStage());
        boss->SetHp(boss->Unit()->MaxHP() * 2 / 3);
    }

    // Loading begins here and needs the following second; only then is GetAsset used for the
    // stickers.
    auto stickers = AssetLoader::LoadAsync<SpriteAtlas>(GameDefine::GuildStickerAtlasPath);
    client.Pass(1);
    auto faces = page->AllBelow<ShowMainPicObj>();
    // The last digit tells the two sources apart: hero 10001 would become 100010 and needs no
    // atlas, while a guild sticker's id ends in 1 and comes with the atlas.
    faces[0]->SetData(Book(true)->Id * 10, nullptr);
    for (uint32_t i : {1u, 2u}) faces[i]->SetData((*Tables().GuildStickers.begin())->Id * 10 + 1, stickers.GetAsset());

    auto titles = page->AllBelow<DesignationObj>();
    titles[0]->SetData(0);
    titles[1]->SetData(FirstRow(Tables().Quest, [](auto& quest) { return !quest.AchievementGet.IsEmpty(); }));
    page->Below<GuildDesignationObj>()->SetData(*Tables().Designations.begin());
    // The attack given with the data is over after the second that has passed, so it is started
    // again shortly before the page is finished.
    page->Find("Attacks")->Get<HeroSDObj>()->PlayAniToWait(0, "at1");
    client.Pass(0.3);
}

GALLERY_PAGE(TeamStrips) {
    auto page = ShowOnPanel(client, R"(<TeamStrip look="large" pos="0 130"/><TeamStrip pos="0 -220"/>)");
    // Both looks get the same team, so the five states can be compared between them.
    for (const auto& strip : page->AllBelow<TeamStrip>()) strip->SetData(SampleTeam());
}

GALLERY_PAGE(StatsAndSmallShapes) {
    auto page = ShowOnPanel(client, R"(
        <Group pos="-240 120" size="420 280"><StatLines/></Group>
        <TeamStrip look="small" pos="0 310"/><TeamStrip look="small" pos="0 -310"/>
        <SlotRow pos="194 0"/><SlotRow pos="194 -90"/>
        <Quadrangle pos="-340 -200" color="$info" positionLeftTop="-60 60" positionRightTop="90 40" positionRightBottom="60 -60"
          positionLeftBottom="-20 0"/>
        <Quadrangle pos="-140 -200" m_image="$kit#home" positionLeftTop="-40 60" positionRightTop="80 60" positionRightBottom="60 -60"
          positionLeftBottom="-60 -60"/>)");
    // Mixes the kinds of line: whole numbers, fractions that are shown as percentages, a change
    // from 10 to 11, a gain that refers to another stat, and a plain word.
    page->Below<StatLines>()->SetData(StatList()
                                          .Total(871, 1200)
                                          .Total(874, Decimal::Parse("0.125"), Decimal::Parse("0.02"))
                                          .Change(923, 10, 11)
                                          .Gain(922, 872, 14)
                                          .Word(922, Book(true)->Name));
    Array<Ref<ShowGetResult>> drops;
    // The pipe takes at most six items, so a shorter table would only give fewer drops; the first
    // row below still needs two.
    for (Row<ItemSetting> item : Tables().Item | std::views::take(6)) drops.Add(New<ShowGetResult>({.ShowId = item->Id}));
    auto rows = page->AllBelow<SlotRow>();
    rows[0]->SetData({drops[0], drops[1]}, {drops[1]->ShowId});
    rows[1]->SetData(drops);
    auto strips = page->AllBelow<TeamStrip>();
    strips[0]->SetData(SampleTeam());
    // The empty middle entry shows how a strip draws a place without a hero between two filled
    // ones.
    strips[1]->SetData({SampleTeam()[0], {}, SampleTeam()[1]});
}

GALLERY(Performance) {
    // The play time of 60 keeps the performance from ending by itself during the 1.2 seconds
    // below. The tween and its group are written as disabled, so the figure stays at its start
    // until something switches them on.
    Asset<Template> layout = Template::Parse(R"(
        <Performance _aniPlayTime="60">
          <Button name="_backBg" stretch="all" color="$dusk"/>
          <TweenGroup name="_tweens" tweenGroup="1" enabled="false">
            <HeroSDObj pos="-300 -100"><with><PositionTween group="1" from="-300 -100" to="0 -100" enabled="false"/></with></HeroSDObj>
          </TweenGroup>
        </Performance>)",
                                             "Assets/Page.xml");
    // Goes directly onto the alert canvas, without the panel that the other pages use.
    Duplicate(layout->Root(), GData::AlertCanvas)->Below<HeroSDObj>()->SetData(Book(true), {});
    client.Pass(1.2);
}
