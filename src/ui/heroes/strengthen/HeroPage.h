#pragma once

#include "core/Prelude.h"
#include "rules/battle/BattleUnit.h"
#include "rules/heroes/HeroGrowth.h"

namespace game {

/// What the strengthening window and each of its pages know of each other. The window fills it in before the page is first shown.
class HeroPage {
public:
    std::shared_ptr<const HeroStrengthenAddCal> HeroGrowSpCal;
    /// The server has changed a hero.
    Action<Ref<BattleUnit>> UpdateHeroAction;
    /// Whose battle power to show; it may be a preview.
    Action<Ref<BattleUnit>> UpdateBattlePowerAction;
    Action<Row<ItemSetting>> ClickItemAction;
    /// The hero's picture cheers from the one to the other.
    Action<> ShowStartAction, ShowEndAction;
    Action<Row<VoiceSetting>, bool> PlayerHeroVoice;
    Action<> OpenStrengthenAllPreview;

    virtual ~HeroPage() = default;
    /// Only while it is the current page.
    virtual void UpdateData(const Ref<BattleUnit>& hero) = 0;
    /// The hero or the player's items may have changed. What the player has chosen stays.
    virtual void UpdateItem() { UpdateData(StoredHero()); }
    /// For the back key. False when the page shows nothing that closes before the window.
    virtual bool StepBack() { return false; }

protected:
    Ref<BattleUnit> _originHero;

    /// A reply may come when the player has stepped to another hero.
    bool IsShowing(const BattleUnit& hero) const { return _originHero && _originHero->UniqueId == hero.UniqueId; }
    void UpdateHeroAfterStrenthen(const Ref<BattleUnit>& hero);
    /// Null when the player has it no longer.
    Ref<HeroData> OriginHeroData() const;
    /// As the manager has it now.
    Ref<BattleUnit> StoredHero() const;
    HeroPrices Prices() const;
    /// The hero's first line for that occasion.
    void Speak(const BattleUnit& hero, VoiceUse use) const;
};

/// Tells the player of a refusal; true when it was one.
bool ShowRefusal(HeroStrengthenResultType result);

}  // namespace game
