#pragma once

#include "core/Prelude.h"
#include "rules/battle/BattleUnit.h"
#include "rules/heroes/HeroGrowth.h"

namespace game {

/// What links the strengthening window and its pages. The window sets the fields before a page is first shown.
class HeroPage {
public:
    std::shared_ptr<const HeroStrengthenAddCal> HeroGrowSpCal;
    /// Runs when the server has changed a hero.
    Action<Ref<BattleUnit>> UpdateHeroAction;
    /// Shows the hero's battle power; the hero may be a preview.
    Action<Ref<BattleUnit>> UpdateBattlePowerAction;
    Action<Row<ItemSetting>> ClickItemAction;
    /// Run when the page starts and stops showing a result. Meanwhile the hero's picture looks happy.
    Action<> ShowStartAction, ShowEndAction;
    Action<Row<VoiceSetting>, bool> PlayerHeroVoice;
    Action<> OpenStrengthenAllPreview;

    virtual ~HeroPage() = default;
    /// Shows the hero, and drops what the player has chosen.
    virtual void UpdateData(const Ref<BattleUnit>& hero) = 0;
    /// Shows what has changed of the hero or the player's items. What the player has chosen stays.
    virtual void UpdateItem() { UpdateData(StoredHero()); }
    /// Goes back a step within the page, for the back key. False if there is none; then the window closes.
    virtual bool StepBack() { return false; }

protected:
    Ref<BattleUnit> _originHero;

    /// A reply may come when the player has gone on to another hero.
    bool IsShowing(const BattleUnit& hero) const { return _originHero && _originHero->UniqueId == hero.UniqueId; }
    /// Updates the window, and the page if it still shows this hero.
    void UpdateHeroAfterStrenthen(const Ref<BattleUnit>& hero);
    /// Null when the player no longer has the hero.
    Ref<HeroData> OriginHeroData() const;
    /// The hero as the manager knows it, or else as the page shows it.
    Ref<BattleUnit> StoredHero() const;
    HeroPrices Prices() const;
    /// Plays the hero's first line for the occasion, if any.
    void Speak(const BattleUnit& hero, VoiceUse use) const;
};

/// Tells the player why something was refused; false for `Success`.
bool ShowRefusal(HeroStrengthenResultType result);

}  // namespace game
