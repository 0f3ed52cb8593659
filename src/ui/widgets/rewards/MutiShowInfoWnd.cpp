#include "ui/widgets/rewards/MutiShowInfoWnd.h"

#include "core/Widgets.h"
#include "protocol/Quests.h"
#include "rules/battle/BattleRows.h"
#include "rules/equips/EquipRows.h"
#include "rules/guilds/GuildRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "rules/quests/QuestRows.h"
#include "settings/NameIn.h"
#include "settings/SmallRows.h"
#include "state/managers/HeroManager.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/info/ItemInfoBlock.h"
#include "ui/widgets/popups/AlertEquipLimitWnd.h"
#include "ui/widgets/rewards/AwardOneGet.h"
#include "ui/widgets/rewards/RewardName.h"
#include "ui/widgets/rewards/ShowRresultToShow.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(AwardOneGet, _superIcon, _btn, _comment, _spObj, _waitPlayTime)
COMPONENT_FIELDS(MutiShowInfoWnd, _title, _common, _achievemtGetTag, _scroller, _mutiShowInfoObjTemplate, _showGet)
COMPONENT_FIELDS(MutiShowInfoObj, _superIcon, _articleName, _limitTimeText, _limitTimeObj)
const WindowSetup AwardOneGet::Setup {.Template = "Assets/Bundles/GUI/AwardOneGet/AwardOneGet"};
const WindowSetup MutiShowInfoWnd::Setup {.Template = "Assets/Bundles/GUI/MutiShowInfoWnd/MutiShowInfoWnd"};

namespace {

using CommonShowType = MutiShowInfoWnd::CommonShowType;
using ShowMutiGetType = MutiShowInfoWnd::ShowMutiGetType;

constexpr uint32_t kNewHero = 5108, kProficiencyGain = 5111;

struct Heading {
    uint32_t Title, Common;
};
constexpr Heading kHeadings[] {{5103, 5104}, {5101, 5104}, {5101, 5102}, {5101, 5109}};  // by `CommonShowType`

bool IsCounted(ShowGetType type) {
    return type == ShowGetType::Item || CallPointItemId(type);
}

Text WithAmount(const Text& name, uint32_t amount) {
    return FormatString(TextId("Popups.Amount"), name, amount);
}

bool IsEquipInGiftBox(const Ref<ShowGetResult>& result) {
    return result && result->ShowType == ShowGetType::Equip && result->InGiftBox;
}

void TellOfGiftBox() {
    AlertEquipLimitWnd::Create(AlertEquipLimitWnd::ShowWndType::GetMsg);
}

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

/// Empty for an item that stays.
Text LimitTimeText(Row<ItemSetting> item, DateTime holdStartTime) {
    if (!item || (item->HoldTime == 0 && item->ExpireTime.Ticks == 0)) return "";
    return item->HoldTime != 0 && holdStartTime.Ticks == 0 ? HoldTimeText(*item) : GameTimeText(ItemEnd(*item, holdStartTime));
}

MutiShowInfoWnd::ShowMutiGetResult EntryOf(const ExploreShowAddProficiencyResult& gain) {
    const Text skill = NameIn(Tables().Skill, gain.SkillId, &SkillSetting::Name);
    return {.ShowType = ShowMutiGetType::Hero, .ShowId = gain.HeroId, .Proficiency = FormatString(kProficiencyGain, skill, gain.AddValue)};
}

}  // namespace

Text RewardName(ShowGetType type, uint32_t id) {
    if (std::optional<uint32_t> points = CallPointItemId(type)) return ItemName(*points);
    const GameSettingContext& tables = Tables();
    switch (type) {
        case ShowGetType::Item: return NameIn(tables.Item, id, &ItemSetting::Name);
        case ShowGetType::Equip: return NameIn(tables.Equip, id, &EquipSetting::Name);
        case ShowGetType::Hero: return NameIn(tables.HeroBook, id, &HeroBookSetting::Name);
        case ShowGetType::Quest: return NameIn(tables.Quest, id, &QuestSetting::AchievementGet);
        case ShowGetType::MainBG: return NameIn(tables.MainBg, id, &MainBgSetting::Title);
        case ShowGetType::Stickers: return NameIn(tables.GuildStickers, id, &GuildStickersSetting::ShowName);
        default: return {};
    }
}

void ShowRresultToShow::ShowWndWithCheckOne(const Array<Ref<ShowGetResult>>& showResult, Action<> endBack) {
    if (showResult.Count() == 1) return AwardOneGet::Create(showResult[0], false, endBack);
    MutiShowInfoWnd::Create(true, showResult, false, endBack);
}

void ShowRresultToShow::ShowWndWithCheckOneForQuest(const Ref<M2C_GetQuestReward>& protocol, Action<> endBack) {
    Array<uint32_t> stickers;
    bool achievement = false;
    for (const Ref<QuestData>& record : protocol->UpdateQuests) {
        Row<QuestSetting> quest = record && record->IsGetAward ? Tables().Quest.Find(record->QuestId) : nullptr;
        if (!quest) continue;
        if (quest->GuildStickersGet != 0) stickers.Add(quest->GuildStickersGet);
        achievement |= quest->QuestType == QuestType::Achievement;
    }
    if (protocol->ShowResult.IsEmpty() && !achievement) return endBack();
    if (!achievement && stickers.IsEmpty()) return ShowWndWithCheckOne(protocol->ShowResult, endBack);
    MutiShowInfoWnd::Create(true, protocol->ShowResult, achievement, stickers, endBack);
}

void AwardOneGet::Create(const Ref<ShowGetResult>& showData, bool showSP, Action<> endBack) {
    Open<AwardOneGet>(endBack, showData, showSP);
}

Handle<AwardOneGet> AwardOneGet::Create(const Handle<AwardOneGet>& pattern, const Ref<ShowGetResult>& showData) {
    return OpenFrom(pattern, showData, false);
}

void AwardOneGet::OnCreated() {
    _btn->Click.Add({this, &AwardOneGet::CloseWnd});
}

void AwardOneGet::SetData(const Ref<ShowGetResult>& show, bool showSP) {
    startTime = Clock::Now();
    _spObj->Show(showSP);
    _superIcon->SetData(show);
    const Text name = RewardName(show->ShowType, show->ShowId);
    _comment->text = IsCounted(show->ShowType) ? WithAmount(name, show->ShowAmount) : name;
    if (IsEquipInGiftBox(show)) TellOfGiftBox();
}

bool AwardOneGet::CanClose() {
    return Clock::HasPassed(startTime + _waitPlayTime, Clock::Now());
}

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
    RebuildLayout(this);  // the list has the room that it leaves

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
    if (std::ranges::any_of(showDatas, IsEquipInGiftBox)) TellOfGiftBox();
}

void MutiShowInfoWnd::ShrinkTo(size_t lines) {
    const float needed = static_cast<float>(lines) * (_mutiShowInfoObjTemplate->Object().Height() + _scroller->spacing);
    const float spare = _scroller->Object().Height() - needed;
    if (spare <= 0) return;
    SceneObject& box = *_title->Object().Parent();
    box.SetHeight(box.Height() - spare);
    RebuildLayout(this);
}

void MutiShowInfoObj::SetData(const MutiShowInfoWnd::ShowMutiGetResult& data, bool showGet) {
    const ShowGetType type = TransShowType(data.ShowType);
    _superIcon->SetData(type, data.ShowId, data.AutoSell ? data.ShowAmount : 0, data.AutoSell);

    const Text name = data.Proficiency.IsEmpty() ? ListName(type, data.ShowId, data.ShowAmount) : data.Proficiency;
    const bool isNewHero =
        showGet && data.Proficiency.IsEmpty() && type == ShowGetType::Hero && !Service<HeroManager>().GetHero(data.ShowId);
    _articleName->text = isNewHero ? FormatString(kNewHero, name) : name;

    _limitTimeText->text = type == ShowGetType::Item ? LimitTimeText(Tables().Item.Find(data.ShowId), data.HoldStartTime) : Text();
    _limitTimeObj->Show(!_limitTimeText->text.IsEmpty());
}

}  // namespace game
