#include "ui/widgets/rewards/MutiShowInfoWnd.h"

#include "core/GameTime.h"
#include "core/Widgets.h"
#include "core/audio/AudioManager.h"
#include "rules/battle/BattleRows.h"
#include "rules/items/ItemRows.h"
#include "settings/NameIn.h"
#include "state/managers/HeroManager.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/info/ItemInfoBlock.h"
#include "ui/widgets/popups/AlertEquipLimitWnd.h"
#include "ui/widgets/rewards/RewardName.h"

namespace game {

COMPONENT_FIELDS(MutiShowInfoWnd, _title, _common, _achievemtGetTag, _scroller, _mutiShowInfoObjTemplate, _getSound, _showGet)
COMPONENT_FIELDS(MutiShowInfoObj, _superIcon, _articleName, _limitTimeText, _limitTimeZone, _limitTimeObj)
const WindowSetup MutiShowInfoWnd::Setup {.Template = "Assets/Bundles/GUI/MutiShowInfoWnd/MutiShowInfoWnd"};

namespace {

using CommonShowType = MutiShowInfoWnd::CommonShowType;
using ShowMutiGetType = MutiShowInfoWnd::ShowMutiGetType;

constexpr uint32_t kNewHero = 5108, kProficiencyGain = 5111;

struct Heading {
    uint32_t Title, Common;
};
constexpr Heading kHeadings[] {{5103, 5104}, {5101, 5104}, {5101, 5102}, {5101, 5109}};  // by `CommonShowType`

CommonShowType ListTypeOf(bool showGet) {
    return showGet ? CommonShowType::已取得顯示 : CommonShowType::未取得顯示_全部取得以下物品;
}

/// A kind that this client does not know counts as an item.
ShowMutiGetType TransShowType(ShowGetType type) {
    return type >= ShowGetType::Item && type <= ShowGetType::NewReturnCall_CallPoint ? static_cast<ShowMutiGetType>(type)
                                                                                     : ShowMutiGetType::Item;
}

ShowGetType TransShowType(ShowMutiGetType type) {
    return type == ShowMutiGetType::QuestGertGuildStickers ? ShowGetType::Stickers : static_cast<ShowGetType>(type);
}

Text ListName(ShowGetType type, uint32_t id, uint32_t amount) {
    const bool isPieces = type == ShowGetType::Equip || type == ShowGetType::Hero;
    const bool showsAmount = IsCounted(type) ? amount != 0 : isPieces && amount >= 2;
    return showsAmount ? WithAmount(RewardName(type, id), amount) : RewardName(type, id);
}

/// Empty for an item that does not expire.
Text LimitTimeText(Row<ItemSetting> item, DateTime holdStartTime) {
    if (!item || (item->HoldTime == 0 && item->ExpireTime.Ticks == 0)) return "";
    return holdStartTime.Ticks == 0 ? TimeLimitText(*item) : GameTimeText(ItemEnd(*item, holdStartTime));
}

MutiShowInfoWnd::ShowMutiGetResult EntryOf(const ExploreShowAddProficiencyResult& gain) {
    const Text skill = NameIn(Tables().Skill, gain.SkillId, &SkillSetting::Name);
    return {.ShowType = ShowMutiGetType::Hero, .ShowId = gain.HeroId, .Proficiency = FormatString(kProficiencyGain, skill, gain.AddValue)};
}

}  // namespace

void MutiShowInfoWnd::Create(bool showGet, const Results& showDatas, bool showAchievementGet, Action<> endBack) {
    Create(ListTypeOf(showGet), showDatas, showAchievementGet, {}, endBack);
}

void MutiShowInfoWnd::Create(bool showGet, const Results& showDatas, bool showAchievementGet, const Array<uint32_t>& getGuildStickers,
                             Action<> endBack) {
    Create(ListTypeOf(showGet), showDatas, showAchievementGet, getGuildStickers, endBack);
}

void MutiShowInfoWnd::Create(CommonShowType commonShowType, const Results& showDatas, bool showAchievementGet,
                             const Array<uint32_t>& getGuildStickers, Action<> endBack) {
    Open<MutiShowInfoWnd>(endBack, commonShowType, showDatas, Proficiencies(), showAchievementGet, getGuildStickers);
}

void MutiShowInfoWnd::CreateForExplore(bool showGet, const Results& showDatas, const Proficiencies& showProficiencyAddResult) {
    Open<MutiShowInfoWnd>(ListTypeOf(showGet), showDatas, showProficiencyAddResult, false, Array<uint32_t>());
}

void MutiShowInfoWnd::SetData(CommonShowType commonShowType, const Results& showDatas, const Proficiencies& showProficiencyAddResult,
                              bool showAchievementGet, const Array<uint32_t>& getGuildStickers) {
    const Heading& heading = kHeadings[static_cast<size_t>(commonShowType)];
    _title->text = GetString(heading.Title);
    _common->text = GetString(heading.Common);
    _achievemtGetTag->Show(showAchievementGet);
    RebuildLayout(this);  // the tag takes room from the list

    Array<ShowMutiGetResult> entries;
    for (const Ref<ShowGetResult>& each : showDatas) {
        if (each) entries.Add({TransShowType(each->ShowType), each->ShowId, each->ShowAmount, each->HoldStartTime, each->AutoSell});
    }
    for (uint32_t sticker : getGuildStickers) entries.Add({ShowMutiGetType::QuestGertGuildStickers, sticker});
    for (const Ref<ExploreShowAddProficiencyResult>& gain : showProficiencyAddResult) {
        if (gain) entries.Add(EntryOf(*gain));
    }
    ShrinkTo(entries.Count());
    _showDatas.Init(_scroller, _mutiShowInfoObjTemplate,
                    {this, [this](const ShowMutiGetResult& entry, MutiShowInfoObj& cell) { cell.SetData(entry, _showGet); }});
    _showDatas.Show(std::move(entries));
    if (commonShowType == CommonShowType::已取得顯示) Service<AudioManager>().PlaySound(_getSound);
    TellOfGiftBox(showDatas);
}

void MutiShowInfoWnd::TellOfGiftBox(const Results& results) {
    const auto isThere = [](const Ref<ShowGetResult>& result) {
        return result && result->ShowType == ShowGetType::Equip && result->InGiftBox;
    };
    if (std::ranges::any_of(results, isThere)) AlertEquipLimitWnd::Create(AlertEquipLimitWnd::ShowWndType::GetMsg);
}

void MutiShowInfoWnd::ShrinkTo(size_t lines) {
    const float needed = static_cast<float>(lines) * (_mutiShowInfoObjTemplate->Object().Height() + _scroller->spacing);
    const float spare = _scroller->Object().Height() - needed;
    if (spare <= 0) return;
    SceneObject& box = *_title->Object().Parent();
    box.SetHeight(box.Height() - spare);
    RebuildLayout(this);
}

void MutiShowInfoObj::SetData(const MutiShowInfoWnd::ShowMutiGetResult& data, bool marksNewHeroes) {
    const ShowGetType type = TransShowType(data.ShowType);
    _superIcon->SetData(type, data.ShowId, data.AutoSell ? data.ShowAmount : 0, data.AutoSell);

    const Text name = data.Proficiency.IsEmpty() ? ListName(type, data.ShowId, data.ShowAmount) : data.Proficiency;
    const bool isNewHero =
        marksNewHeroes && data.Proficiency.IsEmpty() && type == ShowGetType::Hero && !Service<HeroManager>().GetHero(data.ShowId);
    _articleName->text = isNewHero ? FormatString(kNewHero, name) : name;

    const Row<ItemSetting> item = type == ShowGetType::Item ? Tables().Item.Find(data.ShowId) : nullptr;
    _limitTimeText->text = LimitTimeText(item, data.HoldStartTime);
    _limitTimeZone->Show(item && _limitTimeText->text != HoldTimeText(*item));
    _limitTimeObj->Show(!_limitTimeText->text.IsEmpty());
}

}  // namespace game
