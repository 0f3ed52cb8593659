/*
 * Declares a window that previews a hero from its settings row. The hero's data is made once by
 * SetData and then changed in place by SetGrowth, with UpdateData redrawing the numbers after each
 * change. The kind and the pictures don't depend on growth and are set once.
 */
#pragma once

#include "core/Window.h"
#include "ui/widgets/loading/AssetSlot.h"

namespace protocol {
struct HeroData;
}

namespace game {

class BattleUnit;
class HeroHead;
class HeroPicObj;
class HeroSDObj;
class HeroSkills;
struct HeroBookSetting;
struct HeroSetting;

/// Shows any hero, owned or not, fully grown or at level 1.
class HeroInfoWnd final : public Window {
    COMPONENT(HeroInfoWnd)

public:
    static const WindowSetup Setup;
    /// Does nothing for an unknown hero.
    static void Create(uint32_t heroId);
    void SetData(Row<HeroSetting> heroXml);

private:
    Asset<SpriteAtlas> _equipKindAtlas, _breakthrougAtlas;
    Handle<HeroHead> _head;
    Handle<HeroSkills> _skills;
    Handle<HeroPicObj> _heroPicObj;
    Handle<HeroSDObj> _heroSDObj;
    Handle<Image> _arms, _breakthroughIcon, _totemPic;
    Handle<Label> _nowRank, _maxRankLv, _hp, _atk, _def, _crit, _cdmg, _hpRecoverAdd, _stRecoverAdd, _stAdd, _negativeBuffHit,
        _antiNegativeBuff;
    Array<Handle<SceneObject>> _rareColor1, _rareColor2;  // R, SR, SSR
    Handle<SceneObject> _maxTip;
    Handle<Button> _heroViewBtn, _changeLvBtn, _changeFaseMaskBtn;
    AssetSlot<Sprite> _totem;
    // Made for this window by CreateHero. SetGrowth overwrites its levels, so it must not be
    // replaced by the data of an owned hero.
    Ref<HeroData> _heroData;
    // The level set by full growth and shown in the head as the maximum, even while the hero is at
    // level 1.
    int32_t _heroMaxLevel = 1;

    void ShowKind(const HeroSetting& hero);
    void ShowPictures(Row<HeroBookSetting> book);
    void SetGrowth(bool isMax);
    void UpdateData(const BattleUnit& hero);
};

}  // namespace game
