#pragma once

#include "ui/heroes/strengthen/HeroPage.h"
#include "ui/heroes/strengthen/HeroStrengthenShowResult.h"
#include "ui/widgets/counters/FeedPage.h"

namespace protocol {
struct C2M_HeroStrengthen;
struct M2C_HeroStrengthen;
}  // namespace protocol

namespace game {

class GrowthBar;
using HeroStrengthenExpItem = ExpItemObj;

/// The base of the pages for level, rank and favourability. Held items feed a copy of the hero until the server answers.
class HeroFeedPage : public FeedPage, public HeroPage {
    COMPONENT(HeroFeedPage)

public:
    void UpdateData(const Ref<BattleUnit>& hero) override;
    void UpdateItem() override {
        if (!IsFeeding()) HeroPage::UpdateItem();
    }
    void UpdateExpItem();

protected:
    struct Traits {
        HeroStrengthenKind Kind;
        HeroStrengthenShowResult::ShowType Show;
        uint32_t AtCapText;
        const char* NameInLog;
    };

    Ref<HeroData> _fakeHeroData;  // the copy; null for a hero who is not owned
    Ref<BattleUnit> _fakeHero;    // the copy as a unit
    Handle<SceneObject> _infoArea, _maxArea;

    explicit HeroFeedPage(Traits traits) : _traits(traits) {}
    HeroGrowth Growth() const;

    /// The item of each slot; null leaves a slot empty. By default all items that feed this kind, by their ids.
    virtual Array<Row<ItemSetting>> SlotItems() const;
    /// How many items one step of the slot takes.
    virtual uint32_t AmountOfOnce(uint32_t slot) const { return 1; }
    /// Whether a rise from `oldLv` to the copy's level ends the hold by itself.
    virtual bool SendsAtOnce(int32_t oldLv) const { return false; }
    /// What the next level opens; empty for nothing.
    virtual Text NextTip(int32_t level) const;
    /// Whether there is no next level to preview.
    virtual bool IsAtEnd() const { return IsCopyAtCap(); }
    virtual void ShowCopy();
    /// Runs after a success. `oldHero` may be null.
    virtual void Strengthened(const Ref<HeroData>& oldHero, const Ref<BattleUnit>& hero) = 0;

    uint32_t SlotCount() const { return _expItems.Count(); }
    void Send(const Ref<C2M_HeroStrengthen>& request);
    void ShowResult(const HeroStrengthenShowResult::Step& step);

    void Init() override;
    void OnLeft() override { EndShows(); }
    bool IsCopyAtCap() const override;

private:
    const Traits _traits;
    Array<Handle<HeroStrengthenExpItem>> _expItems;
    Handle<GrowthBar> _growthBar;
    Handle<SceneObject> _tipArea, _showResultParent;
    Handle<Label> _tipText;
    Handle<Button> _previewBtn;
    Array<Handle<Button>> _strengthenAllBtns;
    Handle<HeroStrengthenShowResult> _showResultTemplate;
    Array<Handle<HeroStrengthenShowResult>> _showResults;
    int32_t _levelBeforeStep = 0;

    bool HasCopy() const override { return bool(_fakeHeroData); }
    uint32_t PiecesOfStep(const ExpItemObj& slot) const override;
    Then Feed(const ExpItemObj& slot, uint32_t pieces) override;
    void ShowStep() override;
    void SendFed(const ExpItemObj& slot) override;
    void ResetData() override;

    int64_t WithBonus(int64_t exp) const;
    /// The experience of a hold from `before` items to `after`.
    int64_t GainOf(const ExpItemObj& slot, uint32_t before, uint32_t after) const;
    void SetFakeData();
    void StrengthenCallBack(Ref<M2C_HeroStrengthen> recv);
    void EndShows();
    void ShowResultEnd(Handle<HeroStrengthenShowResult> result);
    void ClickPreviewBtn();
};

}  // namespace game
