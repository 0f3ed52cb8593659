#include "rules/events/ActivityRewardRows.h"

#include "libs/settings/Zip.h"
#include "libs/utilities/Utility.h"
#include "protocol/records/Rewards.h"
#include "settings/Columns.h"
#include "settings/References.h"

namespace game {

ENUM_NAMES("GameCore.ActivityRewards.ActivityTargetType", ActivityTargetType, None, As("轉蛋機", Draw), As("戳洞箱", Poke),
           As("點數累積", Integral), As("道具蒐集", Exchange), As("大富翁", Monopoly), As("任務型賓果", QuestBingo),
           As("消耗型賓果", CostBingo), As("翻牌", FlopCard), As("集卡", CollectCard), As("競猜", Guessing),
           As("新手回歸招集", NewReturnCall))

ROW_FIELDS("GameCore.ActivityRewards.ActivityRewardGroupSetting", ActivityRewardGroupSetting, Id, Name, ThemePath, Bg, BGM, Pic, MapObj,
           HeroBookId, HeroAniPar, TitleBanner, StartDialog, FinishDialog, Open, ActivityType, Parameter, ParameterText, ListId, ArriveId,
           CostItemId, CostItemAmount, StartTimeInfo, EndTimeInfo, CostItemDiscountHero, CostItemDiscountScale, BingoTotalDrawNum,
           BingoGuaranteedItemId, BingoGuaranteedItemNum)
ROW_REFERENCES(ActivityRewardGroupSetting, {"ArriveId", "Arrive"}, {"BingoGuaranteedItemId", "Item"}, {"CostItemDiscountHero", "HeroBook"},
               {"CostItemId", "Item"}, {"HeroBookId", "HeroBook"},
               {"Id", "ActivityRewardNewReturnCalls", {"ActivityType", "NewReturnCall"}}, {"ListId", "ActivityRewardLists.ListId"},
               {"Parameter", "ActivityRewardBingoLink", {"ActivityType", "Bingo"}},
               {"Parameter", "ActivityRewardBingoQuest", {"ActivityType", "QuestBingo"}},
               {"Parameter", "ActivityRewardMonopolyNode", {"ActivityType", "Monopoly"}},
               {"Parameter", "ShopTab", {"ActivityType", "Exchange"}}, {"FinishDialog", "Assets/DialogXml/{0}/dialog_show.xml"},
               {"StartDialog", "Assets/DialogXml/{0}/dialog_show.xml"}, {"BGM", "BGM/{0}.mp3"}, {"Bg", "LoadData/{0}.png"},
               {"Pic", "LoadData/{0}.png"}, {"TitleBanner", "LoadData/{0}.png"}, {"MapObj", "LoadData/{0}.xml"},
               {"ThemePath", "LoadData/{0}/"})
TIME_FIELDS(ActivityRewardGroupSetting, {StartTimeInfo, StartTime}, {EndTimeInfo, EndTime})

bool ActivityRewardGroupSetting::OnLoadFinished() {
    if (Id == 0) return false;
    CostItemDiscountHeroIds = ReadDistinctIds(CostItemDiscountHero);
    return true;
}

uint32_t ActivityRewardGroupSetting::PlayCost(uint32_t mainHeroBookId) const {
    if (!CostItemDiscountHeroIds.Contains(mainHeroBookId)) return CostItemAmount;
    return Utility::Truncate<uint32_t>(CostItemDiscountScale * static_cast<float>(CostItemAmount));
}

ENUM_NAMES("GameCore.ActivityRewards.ActivityRewardType", ActivityRewardType, None, As("道具", Item), As("裝備", Equip), As("角色", Hero),
           As("遊戲幣", Money), As("無償商城幣", FreePoint))

ROW_FIELDS("GameCore.ActivityRewards.ActivityRewardListSetting", ActivityRewardListSetting, Id, ListId, GroupId, RewardType, RewardId,
           RewardAmount, RewardDrawAmount, RewardParameter, SpTag)
ROW_REFERENCES(ActivityRewardListSetting, {"RewardId", "Equip", {"RewardType", "Equip"}}, {"RewardId", "Hero", {"RewardType", "Hero"}},
               {"RewardId", "Item", {"RewardType", "Item"}})

ROW_FIELDS("GameCore.ActivityRewards.ActivityRewardDesignSetting", ActivityRewardDesignSetting, Id, ActivityRewardId, GroupId, Icon,
           CollectCardsAmount, RewardWords, RewardItemId, RewardItemAmount, TopicWords, CorrectWords, CorrectWordsFace, MistakeWords,
           MistakeWordsFace, MistakeItemId, MistakeItemAmount)
ROW_REFERENCES(ActivityRewardDesignSetting, {"ActivityRewardId", "ActivityRewardGroups"}, {"MistakeItemId", "Item"},
               {"RewardItemId", "Item"})

ROW_FIELDS("GameCore.ActivityRewards.ActivityRewardBingoQuestSetting", ActivityRewardBingoQuestSetting, Id, NodeNo, QuestId)
ROW_REFERENCES(ActivityRewardBingoQuestSetting, {"QuestId", "Quest"})

ROW_FIELDS("GameCore.ActivityRewards.ActivityRewardBingoLinkSetting", ActivityRewardBingoLinkSetting, Id, LinkNo, ItemIds, ItemNums)
ROW_REFERENCES(ActivityRewardBingoLinkSetting, {"ItemIds", "Item"})

bool ActivityRewardBingoLinkSetting::OnLoadFinished() {
    if (Id == 0 || LinkNo == 0) return false;
    Items = Zip<Ref<BaseItem>>(Shortest(), Zeros::SkipAny, Given(ItemIds), Given(ItemNums));
    return true;
}

ROW_FIELDS("GameCore.ActivityRewards.ActivityRewardBingoGiftSetting", ActivityRewardBingoGiftSetting, Id, LinkNum, ItemIds, ItemNums)
ROW_REFERENCES(ActivityRewardBingoGiftSetting, {"ItemIds", "Item"})

bool ActivityRewardBingoGiftSetting::OnLoadFinished() {
    if (Id == 0 || LinkNum == 0) return false;
    Items = Zip<Ref<BaseItem>>(Shortest(), Zeros::SkipAny, Given(ItemIds), Given(ItemNums));
    return true;
}

ROW_FIELDS("GameCore.ActivityRewards.ActivityRewardMonopolyCycleSetting", ActivityRewardMonopolyCycleSetting, Id, Cycle, CycleDialog,
           RewardContentText, ItemIds, ItemNums)
ROW_REFERENCES(ActivityRewardMonopolyCycleSetting, {"ItemIds", "Item"}, {"CycleDialog", "Assets/DialogXml/{0}/dialog_show.xml"})

bool ActivityRewardMonopolyCycleSetting::OnLoadFinished() {
    if (Id == 0 || Cycle == 0) return false;
    Items = Zip<Ref<BaseItem>>(Shortest(), Zeros::SkipAny, Given(ItemIds), Given(ItemNums));
    return true;
}

ENUM_NAMES("GameCore.ActivityRewards.MonopolyNodeType", MonopolyNodeType, 未知, 起點, 事件, 角色)
ENUM_NAMES("GameCore.ActivityRewards.MonopolyEventType", MonopolyEventType, 無, 道具, 對話, 移動)

ROW_FIELDS("GameCore.ActivityRewards.ActivityRewardMonopolyNodeSetting", ActivityRewardMonopolyNodeSetting, Id, NodeNo, PosX, PosY, Pic,
           NodeType, NodeParam1, NodeParam2, NodeParam3, EventType, EventParam1, EventParam2, EventParam3, SpEventHero, SpEventParam1,
           SpEventParam2, SpEventParam3)
ROW_REFERENCES(ActivityRewardMonopolyNodeSetting, {"EventParam1", "Item", {"EventType", "道具"}},
               {"NodeParam1", "HeroBook", {"NodeType", "角色"}}, {"SpEventHero", "Hero"}, {"SpEventParam1", "Item", {"EventType", "道具"}},
               {"EventParam1", "Assets/DialogXml/{0}/dialog_show.xml", {"EventType", "對話"}},
               {"SpEventParam1", "Assets/DialogXml/{0}/dialog_show.xml", {"EventType", "對話"}},
               {"Pic", "GUI/MonopolyWnd/Monopoly.spriteatlas#{0}"})

bool ActivityRewardMonopolyNodeSetting::OnLoadFinished() {
    if (Id == 0 || NodeNo == 0) return false;
    SpEventHeroIds = ReadDistinctIds(SpEventHero);
    return true;
}

ENUM_NAMES("GameCore.ActivityRewards.MonopolyTouchType", MonopolyTouchType, 無, 道具, 對話)
ENUM_NAMES("GameCore.ActivityRewards.MonopolyTouchOpenCycle", MonopolyTouchOpenCycle, 一次, 每天, 每周一, 每周二, 每周三, 每周四, 每周五,
           每周六, 每周日)

ROW_FIELDS("GameCore.ActivityRewards.ActivityRewardMonopolyTouchSetting", ActivityRewardMonopolyTouchSetting, Id, SerialNo, PosX, PosY,
           OrderOffset, HeroId, Scale, TouchAni, TouchType, TouchParam1, TouchParam2, TouchParam3, StartTimeInfo, EndTimeInfo, OpenCycle,
           OpenDayStartTimeInfo, OpenDayEndTimeInfo)
ROW_REFERENCES(ActivityRewardMonopolyTouchSetting, {"HeroId", "Hero"}, {"TouchParam1", "Item", {"TouchType", "道具"}},
               {"TouchParam1", "Assets/DialogXml/{0}/dialog_show.xml", {"TouchType", "對話"}})

bool ActivityRewardMonopolyTouchSetting::CheckOpenDayTime(TimeSpan timeOfDay) const {
    if (OpenDayStartTime == OpenDayEndTime) return true;
    if (OpenDayStartTime < OpenDayEndTime) return timeOfDay >= OpenDayStartTime && timeOfDay < OpenDayEndTime;
    return timeOfDay >= OpenDayStartTime || timeOfDay < OpenDayEndTime;
}

bool ActivityRewardMonopolyTouchSetting::IsOpen(DateTime utcNow, DateTime touchTime, TimeSpan refreshTimeSpan, bool& touched) const {
    touched = false;
    if (!InWindow(utcNow, StartTime, EndTime) || !CheckOpenDayTime(Settings::UtcToGame(utcNow).TimeOfDay())) return false;
    if (OpenCycle == MonopolyTouchOpenCycle::一次) {
        touched = touchTime.Ticks > 0;
        return true;
    }
    // The weekdays have the same numbers here as in other open cycles.
    if (OpenCycle != MonopolyTouchOpenCycle::每天 && !CheckOpenCycle(OpenCycle, GameDay(utcNow, refreshTimeSpan).Weekday())) return false;
    touched = touchTime > utcNow.Date();
    return true;
}

void ActivityRewardMonopolyTouchSetting::TimeInitialize(const Text& timeZone) {
    ReadTimes(timeZone, {{StartTimeInfo, StartTime}, {EndTimeInfo, EndTime}});
    OpenDayStartTime = OpenDayStartTimeInfo.IsEmpty() ? TimeSpan() : TimeSpan::Parse(OpenDayStartTimeInfo);
    OpenDayEndTime = OpenDayEndTimeInfo.IsEmpty() ? TimeSpan() : TimeSpan::Parse(OpenDayEndTimeInfo);
}

ROW_FIELDS("GameCore.ActivityRewards.ActivityRewardNewReturnCallSetting", ActivityRewardNewReturnCallSetting, Id, NewCreateRoleTime,
           ReturnNoLoginDays, ReturnLv, NewShopId, ReturnShopId, CallShopId, MaxBeLinkCount, CallTwitterText, CallTwitterTextR18,
           LinkHintUrl, LinkHintUrlR18, HelpRewardContentText, HelpNewReturnPoint, HelpCallPoint)
ROW_REFERENCES(ActivityRewardNewReturnCallSetting, {"CallShopId", "ShopTab"}, {"NewShopId", "ShopTab"}, {"ReturnShopId", "ShopTab"})
TIME_FIELDS(ActivityRewardNewReturnCallSetting, {NewCreateRoleTime, NewCreateRoleDT})

}  // namespace game
