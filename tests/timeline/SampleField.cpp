#include "tests/timeline/SampleField.h"

#include "core/GameDefine.h"

namespace game {

SampleField::Scenery::Scenery(const Text& map) {
    Asset<Scene> scene = FindAsset<Scene>("Assets/Bundles/BattleMap/" + map + "/" + map + ".scene");
    for (const Handle<SceneObject>& root : scene->Objects()->Roots()) Duplicate(root);
}

SampleField::SampleField(const Text& map, const Text& leader, const Text& chief) : _scenery(map) {
    const Vector2 places[] {{2.4f, -0.6f}, {3.4f, 0.6f}, {3.7f, -1.8f}, {5.2f, 0.2f}, {5.3f, -1.4f}};
    const Text heroes[] {leader, "10005", "10009", "10013", "10018"}, monsters[] {chief, "20001", "20002", "20004", "20008"};
    for (size_t i = 0; i < std::size(places); ++i) {
        Heroes.Add(Add(places[i] * Vector2 {-1, 1}, heroes[i]));
        Monsters.Add(Add(places[i], monsters[i]));
    }
}

Handle<StageHero> SampleField::Add(Vector2 place, const Text& model) {
    Handle<StageHero> unit = Stage.AddUnit({place, place.Y * 0.1f}, FindAsset<Template>(GameDefine::HeroSDPath(model))->Root());
    unit->ShadowPic->sprite = FindAsset<Sprite>("Assets/Bundles/Effect/Effect.spriteatlas#glow");
    unit->ShadowPic->size = {1.3f, 0.35f};
    unit->ShadowPic->SetSortOrder(-10);
    unit->ShadowPic->Show();
    return unit;
}

}  // namespace game
