/*
 * Draws one piece of equipment from a table row, an owned record or a battle object. Each
 * `SetData` first settles `Data`, `Xml` and `BattleEquip` together, then shows or hides the icon,
 * and draws the pictures of the row before the marks of the record. `SetSortValue` works on the
 * `BattleEquip` that the last `SetData` left behind, so it has to come after it.
 */
#include "ui/widgets/icons/EquipObj.h"

#include "core/LogManager.h"
#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "rules/battle/BattleEquip.h"

namespace game {

COMPONENT_FIELDS(EquipObj, _equipAtlas, _equipKindAtlas, _equipBackgroundAtlas, _background, _icon, _rare, _kind, _levelObj, _level,
                 _sortObj, _sortValue, _rankObj, _rank, _lock, _tipArea, _tipWord, _select, _amount)

namespace {

// Ties a sort type to the string id of its caption and to the stat whose value stands below that
// caption.
struct SortedStat {
    EquipSortType Sort;
    uint32_t Caption;
    EnchantEffect Stat;
};
constexpr SortedStat kSortedStats[] {
    {EquipSortType::Atk, 662, EnchantEffect::Atk},
    {EquipSortType::Crit, 663, EnchantEffect::Crit},
    {EquipSortType::NegativeBuffHit, 664, EnchantEffect::NegativeBuffHit},
    {EquipSortType::AntiNegativeBuff, 665, EnchantEffect::AntiNegativeBuff},
    {EquipSortType::InitialST, 666, EnchantEffect::InitialiST},
    {EquipSortType::HP, 668, EnchantEffect::HP},
    {EquipSortType::Def, 669, EnchantEffect::Def},
    {EquipSortType::CritDamage, 670, EnchantEffect::CritDamage},
    {EquipSortType::HPRecover, 876, EnchantEffect::HPRecover},
    {EquipSortType::STRecover, 877, EnchantEffect::STRecover},
    {EquipSortType::STAdd, 878, EnchantEffect::STAdd},
};
// The two initial values come from methods of the equipment instead of a stat, so they have no
// line in the table above.
constexpr uint32_t kInitialAtkText = 661, kInitialHPText = 667;

// Gives the caption, a line break and the value. For `EquipSortType::Def` that is string 669 above
// the value of `EnchantEffect::Def`. A sort type that is not covered gives an empty text, which
// makes `SetSortValue` keep the level on show.
Text SortValueOf(const Ref<BattleEquip>& equip, EquipSortType sortType) {
    auto lines = [](uint32_t caption, const auto& value) { return Format("{0}\n{1}", GetString(caption), value); };
    if (sortType == EquipSortType::InitialAtk) return lines(kInitialAtkText, equip->InitialAtk());
    if (sortType == EquipSortType::InitialHP) return lines(kInitialHPText, equip->InitialHP());
    auto* sorted = std::ranges::find(kSortedStats, sortType, &SortedStat::Sort);
    return sorted == std::end(kSortedStats) ? Text("") : lines(sorted->Caption, EquipExtensions::GetEquipValueString(sorted->Stat, equip));
}

}  // namespace

// Belongs before the first `SetData`, because it hides the level, rank and lock that `DrawRecord`
// turns on.
void EquipObj::Initialize(Action<ActionType, EquipObj&> actionCal) {
    _actionCal = std::move(actionCal);
    if (_actionCal) TakePresses();
    for (const auto& mark : {_levelObj, _rankObj, _lock, _select, _tipArea}) mark->Hide();
    _amount->text = "";
    ShowSortValue("");
}

void EquipObj::ClearData() {
    Data = nullptr;
    Xml = nullptr;
    BattleEquip = nullptr;
}

void EquipObj::SetData(Row<EquipSetting> xml, uint32_t amount) {
    ClearData();
    Xml = xml;
    Show(bool(xml));
    if (!xml) return;
    DrawRow(amount);
    // `Data` is null here, so this call only hides level, rank and lock, which a reused icon may
    // still show from an earlier record.
    DrawRecord();
}

void EquipObj::SetData(const Ref<EquipData>& data) {
    Data = data;
    Xml = Data ? Tables().Equip.Find(Data->EquipId) : nullptr;
    // Without a battle object a later `SetSortValue` shows nothing and leaves the level visible.
    BattleEquip = nullptr;
    DrawOwned();
}

void EquipObj::SetData(const Ref<game::BattleEquip>& equip) {
    BattleEquip = equip;
    Data = equip ? equip->Data : nullptr;
    Xml = equip ? equip->Xml : nullptr;
    if (equip && !Data) LogManager::LogWarning("EquipData is null.");
    DrawOwned();
}

// Needs both the record and its row. A record whose id is not in the table is logged and hidden; a
// null record is hidden without a warning from here.
void EquipObj::DrawOwned() {
    if (Data && !Xml) LogManager::LogWarningFormat("ItemSetting isn't exist. Equip Id = {0}", Data->EquipId);
    Show(Data && Xml);
    if (!IsShown()) return;
    DrawRow(0);
    DrawRecord();
}

// `Xml` must not be null; both callers return before this if it is.
void EquipObj::DrawRow(uint32_t amount) {
    SetSprite(_icon, _equipAtlas, Xml->Icon, {.NativeSize = true});
    EquipExtensions::SetBackgroundPic(Xml->Rare, _background, _equipBackgroundAtlas);
    EquipExtensions::SetRarePic(Xml->Rare, _rare, _equipBackgroundAtlas);
    EquipExtensions::SetKindPic(Xml->Kind, _kind, _equipKindAtlas);
    _amount->text = AmountOrNothing(amount);
}

// Turns the level on again even while a sort value is displayed, so a sorted list has to call
// `SetSortValue` after each `SetData`.
void EquipObj::DrawRecord() {
    _levelObj->Show(bool(Data));
    _rankObj->Show(Data && Data->Rank >= 1);
    _lock->Show(Data && Data->IsLock);
    if (!Data) return;
    _level->text = Format("{0}", Data->Level);
    _rank->text = Format("{0}", Data->Rank);
}

// A default `Guid` matches nothing, not even a record whose own id is a default one.
bool EquipObj::CheckToSelect(const Guid& uniqueId) const {
    return Data && uniqueId != Guid() && uniqueId == Data->UniqueId;
}

void EquipObj::SetTip(uint32_t stringId) {
    SetTip(stringId == 0 ? Text() : GetString(stringId));
}

void EquipObj::SetTip(const Text& text) {
    _tipArea->Show(!text.IsEmpty());
    _tipWord->text = text;
}

void EquipObj::SetSortValue(EquipSortType sortType) {
    ShowSortValue(BattleEquip ? SortValueOf(BattleEquip, sortType) : Text(""));
    // Level and sort value take turns: the level returns as soon as the sort text is empty, but
    // only if there is a record to take it from.
    _levelObj->Show(Data && _sortValue->text.IsEmpty());
}

void EquipObj::ShowSortValue(const Text& text) {
    _sortValue->text = text;
    _sortObj->Show(!text.IsEmpty());
}

void EquipObj::SetKindActive(bool active) {
    _kind->Show(active);
}

}  // namespace game
