#pragma once

#include "state/OrderedMap.h"
#include "ui/story/DialogHero.h"
#include "ui/story/parts/StoryPart.h"

namespace game {

/// The portraits, by the numbers that a script gives them.
class StoryCast final : public StoryPart {
    COMPONENT(StoryCast)

public:
    void InsertHero(const InsertHeroInfo& info) { Enter(info, &DialogHero::InsertHero); }
    void SkipInsertHero(const InsertHeroInfo& info) { Enter(info, &DialogHero::SkipInsertHero); }
    void RemoveHero(const RemoveHeroInfo& info);
    void SkipRemoveHero(const RemoveHeroInfo& info) { Delete(info.HeroUniqueId); }
    void RemoveAllHero(const RemoveAllHeroInfo& info);
    void SkipRemoveAllHero();
    void SkipHandle() override;

    Handle<DialogHero> Find(uint32_t heroUniqueId) const { return _heroes.ValueOf(heroUniqueId); }
    /// The portraits on the stage, in the order in which they came.
    Array<Handle<DialogHero>> Heros() const;
    /// Brings the speaker to the front and dims all others. Without a speaker it dims all.
    void TurnTo(const Handle<DialogHero>& speaker);

private:
    Handle<DialogHero> _dialogHeroTemplate;
    Handle<SceneObject> _heroAnchor;
    OrderedMap<uint32_t, Handle<DialogHero>> _heroes;

    void Enter(const InsertHeroInfo& info, bool (DialogHero::*how)(const InsertHeroInfo&));
    void Delete(uint32_t heroUniqueId);
};

}  // namespace game
