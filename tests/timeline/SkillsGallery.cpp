#include "core/GameDefine.h"
#include "tests/client/Gallery.h"
#include "tests/timeline/SampleField.h"

namespace game {
namespace {

using Units = Array<Handle<StageHero>>;

/// Takes a frame at each of these moments of the timeline.
void Strip(GalleryClient& client, SampleField& field, const Text& path, const Handle<StageHero>& caster, const Units& targets,
           const std::array<double, 6>& moments) {
    Asset<Template> timeline = FindAsset<Template>(path);
    Handle<TimelineEditor> editor = field.Stage.Play(timeline->Root(), field.Stage.Cast(caster, targets));
    for (double moment : moments) {
        while (editor->PlayTime() < moment) client.Engine.Step();
        client.Frame();
    }
    editor->Stop();
}

Text Skill(const Text& name) {
    return GameDefine::SkillPath("Common/" + name);
}

}  // namespace

#define STRIP(name) GALLERY_PAGE(Skill##name, .Size = {1280, 720})

STRIP(Melee) {
    SampleField field;
    Strip(client, field, Skill("Normal_SwordFire"), field.Heroes[0], {field.Monsters[0]}, {0.02, 0.28, 0.45, 0.6, 0.86, 1.1});
}
STRIP(Combo) {
    SampleField field("Forest");
    Strip(client, field, Skill("Striker_1Fire"), field.Heroes[0], {field.Monsters[0]}, {0.12, 0.45, 0.76, 0.95, 1.3, 1.76});
}
STRIP(Shot) {
    SampleField field("Lake");
    Strip(client, field, Skill("Ranger_2Chaos"), field.Heroes[3], {field.Monsters[1], field.Monsters[2]},
          {0.2, 0.38, 0.55, 0.75, 0.9, 1.2});
}
STRIP(Spell) {
    SampleField field("Tower");
    Strip(client, field, Skill("Monster_SpellFire"), field.Monsters[0], field.Heroes, {0.3, 0.65, 0.9, 1.25, 1.6, 2.05});
}
STRIP(Heal) {
    SampleField field;
    Strip(client, field, Skill("Healer_1"), field.Heroes[4], {field.Heroes[0]}, {0.15, 0.4, 0.6, 0.8, 1, 1.35});
}
STRIP(Buff) {
    SampleField field("Forest");
    Strip(client, field, Skill("Guard_2"), field.Heroes[0], field.Heroes, {0.15, 0.35, 0.5, 0.7, 0.95, 1.25});
}
STRIP(Curse) {
    SampleField field("Night");
    Strip(client, field, Skill("Monster_CurseFire"), field.Monsters[0], {field.Heroes[0]}, {0.2, 0.42, 0.68, 0.95, 1.15, 1.5});
}
STRIP(Opening) {
    SampleField field;
    Strip(client, field, Skill("AceOpening"), field.Heroes[0], field.Monsters, {0.02, 0.2, 0.35, 0.5, 0.7, 0.95});
}
STRIP(Ace) {
    SampleField field;
    Strip(client, field, Skill("Caster_AceFire"), field.Heroes[0], field.Monsters, {0.15, 0.7, 1.3, 1.8, 2.38, 3});
}
STRIP(Blessing) {
    SampleField field("Lake");
    Strip(client, field, Skill("Healer_Ace"), field.Heroes[1], field.Heroes, {0.15, 0.6, 1.3, 1.85, 2.15, 2.85});
}
STRIP(Debut) {
    SampleField field("Night", "10001", "20101");
    field.Monsters[0]->SetBaseLocalScale(Vector3::One * 1.5f);
    Strip(client, field, GameDefine::LoadDataPath("Common/Debut"), field.Monsters[0], {}, {0.4, 0.68, 1.1, 1.45, 2.2, 2.6});
}

}  // namespace game
