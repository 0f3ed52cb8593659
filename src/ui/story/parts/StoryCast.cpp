#include "ui/story/parts/StoryCast.h"

namespace game {

COMPONENT_FIELDS(StoryCast, _dialogHeroTemplate, _heroAnchor)

Array<Handle<DialogHero>> StoryCast::Heros() const {
    Array<Handle<DialogHero>> heros;
    for (const auto& [id, hero] : _heroes) {
        if (hero) heros.Add(hero);
    }
    return heros;
}

void StoryCast::Enter(const InsertHeroInfo& info, bool (DialogHero::*how)(const InsertHeroInfo&)) {
    Delete(info.HeroUniqueId);
    Handle<DialogHero> hero = Duplicate(_dialogHeroTemplate, _heroAnchor);
    hero->Object().SetLayerBelow(_heroAnchor->Layer());
    const bool hasEntered = ((*hero).*how)(info);
    if (hasEntered) _heroes[info.HeroUniqueId] = hero;
}

void StoryCast::Delete(uint32_t heroUniqueId) {
    if (Handle<DialogHero> hero = Find(heroUniqueId)) hero->Delete();
    _heroes.Remove(heroUniqueId);
}

void StoryCast::RemoveHero(const RemoveHeroInfo& info) {
    if (Handle<DialogHero> hero = Find(info.HeroUniqueId)) {
        hero->RemoveHero(info.Direction, info.Remove, info.OffsetX, info.OffsetY, info.ShowTime);
    }
    _heroes.Remove(info.HeroUniqueId);
}

void StoryCast::RemoveAllHero(const RemoveAllHeroInfo& info) {
    for (const Handle<DialogHero>& hero : Heros()) hero->RemoveHero(info.Direction, info.Remove, 0, 0, info.ShowTime);
    _heroes.Clear();
}

void StoryCast::SkipRemoveAllHero() {
    for (const Handle<DialogHero>& hero : Heros()) hero->Delete();
    _heroes.Clear();
}

void StoryCast::SkipHandle() {
    for (const Handle<DialogHero>& hero : Heros()) hero->SkipHandle();
}

void StoryCast::TurnTo(const Handle<DialogHero>& speaker) {
    for (const Handle<DialogHero>& hero : Heros()) hero->SetMask(hero != speaker);
    if (speaker) speaker->SetTopLayer();
}

}  // namespace game
