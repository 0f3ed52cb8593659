#pragma once

#include "core/Window.h"
#include "rules/events/VoteRows.h"
#include "rules/heroes/HeroRows.h"
#include "ui/widgets/loading/AssetSlot.h"

namespace game {

class HeroPicObj;

/// Introduces the hero that stands for election, or several who stand together.
class VoteHeroInfoWnd final : public Window {
    COMPONENT(VoteHeroInfoWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<VoteTargetSetting> target);
    /// Opens nothing when the table has none of these heroes.
    static void Create(const Text& voteTitle, uint32_t heroId, const Array<uint32_t>& otherIds);
    static Array<Row<HeroBookSetting>> HeroesOf(const VoteTargetSetting& target);
    void SetData(const Text& voteTitle, const Array<Row<HeroBookSetting>>& heroes);

protected:
    void OnCreated() override;

private:
    Asset<SpriteAtlas> _iconAtlas;
    Handle<HeroPicObj> _heroPicObj;
    Handle<Label> _titleText, _heroName, _cvText, _raceText, _powerText, _firstAcquaintanceText, _personalityText, _likeText, _familiarText;
    Handle<Image> _arms, _element, _totem;
    Handle<Button> _leftBtn, _rightBtn, _faceMaskBtn;
    AssetSlot<Sprite> _totemSlot;
    Array<Row<HeroBookSetting>> _heroBookXmls;
    int32_t _showIndex = 0;

    void Step(int32_t by);
    void ShowHero(const HeroBookSetting& hero);
};

}  // namespace game
