#pragma once

#include "rules/items/RewardItems.h"
#include "settings/GroupIndex.h"
#include "settings/TimeWindow.h"

namespace game {

/// The kind of game that an event is.
enum class ActivityTargetType : int32_t {
    None,
    Draw,
    Poke,
    Integral,
    Exchange,
    Monopoly,
    QuestBingo,
    CostBingo,
    FlopCard,
    CollectCard,
    Guessing,
    NewReturnCall,
};
ENUM(ActivityTargetType)

struct ActivityRewardGroupSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"activity_reward_group.xml"}};

    uint32_t Id = 0;
    Text Name, ThemePath, Bg, BGM, Pic, MapObj;
    uint32_t HeroBookId = 0;
    Text HeroAniPar, TitleBanner;
    uint32_t StartDialog = 0, FinishDialog = 0;
    bool Open = false;
    ActivityTargetType ActivityType {};
    uint32_t Parameter = 0;
    Text ParameterText;
    uint32_t ListId = 0, ArriveId = 0, CostItemId = 0, CostItemAmount = 0;
    Text StartTimeInfo, EndTimeInfo;
    Text CostItemDiscountHero;        // ids between slashes
    float CostItemDiscountScale = 0;  // on the price, for a player whose main hero is one of them
    uint32_t BingoTotalDrawNum = 0, BingoGuaranteedItemId = 0, BingoGuaranteedItemNum = 0;

    DateTime StartTime, EndTime;
    Array<uint32_t> CostItemDiscountHeroIds;

    bool IsTimeOpen(DateTime utcNow) const { return InWindow(utcNow, StartTime, EndTime); }
    /// The price of one play for a player with this main hero.
    uint32_t PlayCost(uint32_t mainHeroBookId) const;
    bool OnLoadFinished();

    uint32_t Index() const { return Id; }
    void TimeInitialize(const Text& timeZone);
    ROW(ActivityRewardGroupSetting)
};

enum class ActivityRewardType : int32_t { None, Item, Equip, Hero, Money, FreePoint };
ENUM(ActivityRewardType)

struct ActivityRewardListSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"activity_reward_list.xml"}};

    uint32_t Id = 0, ListId = 0, GroupId = 0;
    ActivityRewardType RewardType {};
    uint32_t RewardId = 0, RewardAmount = 0;
    uint32_t RewardDrawAmount = 0;  // how often a draw box holds it
    int32_t RewardParameter = 0;    // what the player needs for it, like points
    int32_t SpTag = 0;              // orders the featured ones; 0 for the others

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(ActivityRewardListSetting)
};

/// A card to collect, or a question to guess.
struct ActivityRewardDesignSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"activity_reward_design.xml"}};

    uint32_t Id = 0, ActivityRewardId = 0, GroupId = 0;
    Text Icon;
    int32_t CollectCardsAmount = 0;
    Text RewardWords;
    uint32_t RewardItemId = 0, RewardItemAmount = 0;
    Text TopicWords, CorrectWords, CorrectWordsFace, MistakeWords, MistakeWordsFace;
    uint32_t MistakeItemId = 0, MistakeItemAmount = 0;

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(ActivityRewardDesignSetting)
};

struct BingoQuestIndex {
    uint32_t Id = 0, NodeNo = 0;

    bool operator==(const BingoQuestIndex&) const = default;
};

/// The quest that fills a cell of the board.
struct ActivityRewardBingoQuestSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"activity_reward_bingo_quest.xml"}};

    uint32_t Id = 0, NodeNo = 0, QuestId = 0;

    bool OnLoadFinished() { return Id != 0 && NodeNo != 0; }

    BingoQuestIndex Index() const { return {Id, NodeNo}; }
    ROW(ActivityRewardBingoQuestSetting)
};

struct BingoLinkIndex {
    uint32_t Id = 0, LinkNo = 0;

    bool operator==(const BingoLinkIndex&) const = default;
};

/// What a completed line gives.
struct ActivityRewardBingoLinkSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"activity_reward_bingo_link.xml"}};

    uint32_t Id = 0, LinkNo = 0;
    Array<uint32_t> ItemIds, ItemNums;

    Array<Ref<BaseItem>> Items;

    bool OnLoadFinished();

    BingoLinkIndex Index() const { return {Id, LinkNo}; }
    ROW(ActivityRewardBingoLinkSetting)
};

struct BingoGiftIndex {
    uint32_t Id = 0, LinkNum = 0;

    bool operator==(const BingoGiftIndex&) const = default;
};

/// What a number of completed lines gives.
struct ActivityRewardBingoGiftSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"activity_reward_bingo_gift.xml"}};

    uint32_t Id = 0, LinkNum = 0;
    Array<uint32_t> ItemIds, ItemNums;

    Array<Ref<BaseItem>> Items;

    bool OnLoadFinished();

    BingoGiftIndex Index() const { return {Id, LinkNum}; }
    ROW(ActivityRewardBingoGiftSetting)
};

struct MonopolyCycleIndex {
    uint32_t Id = 0, Cycle = 0;

    bool operator==(const MonopolyCycleIndex&) const = default;
};

/// What a lap around the board gives.
struct ActivityRewardMonopolyCycleSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"activity_reward_monopoly_cycle.xml"}};

    uint32_t Id = 0, Cycle = 0, CycleDialog = 0;
    Text RewardContentText;
    Array<uint32_t> ItemIds, ItemNums;

    Array<Ref<BaseItem>> Items;

    bool OnLoadFinished();

    MonopolyCycleIndex Index() const { return {Id, Cycle}; }
    ROW(ActivityRewardMonopolyCycleSetting)
};

/// A mystery, the start, an event, a hero.
enum class MonopolyNodeType : int32_t { 未知, 起點, 事件, 角色 };
ENUM(MonopolyNodeType)

/// Nothing, an item, a dialog, a move.
enum class MonopolyEventType : int32_t { 無, 道具, 對話, 移動 };
ENUM(MonopolyEventType)

struct MonopolyNodeIndex {
    uint32_t Id = 0, NodeNo = 0;

    bool operator==(const MonopolyNodeIndex&) const = default;
};

struct ActivityRewardMonopolyNodeSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"activity_reward_monopoly_node.xml"}};

    uint32_t Id = 0, NodeNo = 0;
    int32_t PosX = 0, PosY = 0;
    Text Pic;
    MonopolyNodeType NodeType {};
    Text NodeParam1, NodeParam2, NodeParam3;
    MonopolyEventType EventType {};
    int32_t EventParam1 = 0, EventParam2 = 0, EventParam3 = 0;
    Text SpEventHero;  // ids between slashes, for whom the event has the parameters below
    int32_t SpEventParam1 = 0, SpEventParam2 = 0, SpEventParam3 = 0;

    Array<uint32_t> SpEventHeroIds;

    bool OnLoadFinished();

    MonopolyNodeIndex Index() const { return {Id, NodeNo}; }
    ROW(ActivityRewardMonopolyNodeSetting)
};

/// Nothing, an item, a dialog.
enum class MonopolyTouchType : int32_t { 無, 道具, 對話 };
ENUM(MonopolyTouchType)

/// Once, every day, every Monday to every Sunday.
enum class MonopolyTouchOpenCycle : int32_t { 一次, 每天, 每周一, 每周二, 每周三, 每周四, 每周五, 每周六, 每周日 };
ENUM(MonopolyTouchOpenCycle)

struct MonopolyTouchIndex {
    uint32_t Id = 0, SerialNo = 0;

    bool operator==(const MonopolyTouchIndex&) const = default;
};

/// A figure on the board that can be touched.
struct ActivityRewardMonopolyTouchSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"activity_reward_monopoly_touch.xml"}};

    uint32_t Id = 0, SerialNo = 0;
    int32_t PosX = 0, PosY = 0, OrderOffset = 0;
    uint32_t HeroId = 0;
    float Scale = 0;
    Text TouchAni;
    MonopolyTouchType TouchType {};
    int32_t TouchParam1 = 0, TouchParam2 = 0, TouchParam3 = 0;
    Text StartTimeInfo, EndTimeInfo;
    MonopolyTouchOpenCycle OpenCycle {};
    Text OpenDayStartTimeInfo, OpenDayEndTimeInfo;  // times of the day

    DateTime StartTime, EndTime;
    TimeSpan OpenDayStartTime, OpenDayEndTime;

    /// The hours may run over midnight; equal ends mean all day.
    bool CheckOpenDayTime(TimeSpan timeOfDay) const;
    /// Whether the figure is on the board. Sets `touched` if the player has touched it since midnight UTC, or ever for one that opens once.
    bool IsOpen(DateTime utcNow, DateTime touchTime, TimeSpan refreshTimeSpan, bool& touched) const;
    bool OnLoadFinished() { return Id != 0 && SerialNo != 0; }
    void TimeInitialize(const Text& timeZone);

    MonopolyTouchIndex Index() const { return {Id, SerialNo}; }
    ROW(ActivityRewardMonopolyTouchSetting)
};

/// An event in which players invite new ones and call back former ones.
struct ActivityRewardNewReturnCallSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"activity_reward_new_return_call.xml"}};

    uint32_t Id = 0;
    Text NewCreateRoleTime;  // players are new when their character was made after it
    int32_t ReturnNoLoginDays = 0;
    uint16_t ReturnLv = 0;
    uint32_t NewShopId = 0, ReturnShopId = 0, CallShopId = 0;
    int32_t MaxBeLinkCount = 0;
    Text CallTwitterText, CallTwitterTextR18, LinkHintUrl, LinkHintUrlR18, HelpRewardContentText;
    uint32_t HelpNewReturnPoint = 0, HelpCallPoint = 0;

    DateTime NewCreateRoleDT;

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    void TimeInitialize(const Text& timeZone);
    ROW(ActivityRewardNewReturnCallSetting)
};

struct ActivityRewardSettingGroup final : GroupIndex<&ActivityRewardGroupSetting::ActivityType> {
    Array<Row<ActivityRewardGroupSetting>> GetActivities(ActivityTargetType type) const { return Find(type); }
};

struct ActivityRewardBingoQuestGroup final : GroupIndex<&ActivityRewardBingoQuestSetting::Id> {
    Array<Row<ActivityRewardBingoQuestSetting>> GetBingoQuest(uint32_t id) const { return Find(id); }
};

struct ActivityRewardBingoLinkGroup final : GroupIndex<&ActivityRewardBingoLinkSetting::Id> {
    Array<Row<ActivityRewardBingoLinkSetting>> GetBingoLink(uint32_t id) const { return Find(id); }
};

struct ActivityRewardBingoGiftGroup final : GroupIndex<&ActivityRewardBingoGiftSetting::Id> {
    Array<Row<ActivityRewardBingoGiftSetting>> GetBingoGift(uint32_t id) const { return Find(id); }
};

struct ActivityRewardMonopolyCycleGroup final : GroupIndex<&ActivityRewardMonopolyCycleSetting::Id> {
    Array<Row<ActivityRewardMonopolyCycleSetting>> GetMonopolyCycle(uint32_t id) const { return Find(id); }
};

struct ActivityRewardMonopolyNodeGroup final : GroupIndex<&ActivityRewardMonopolyNodeSetting::Id> {
    Array<Row<ActivityRewardMonopolyNodeSetting>> GetMonopolyNode(uint32_t id) const { return Find(id); }
};

struct ActivityRewardMonopolyTouchGroup final : GroupIndex<&ActivityRewardMonopolyTouchSetting::Id> {
    Array<Row<ActivityRewardMonopolyTouchSetting>> GetMonopolyTouch(uint32_t id) const { return Find(id); }
};

}  // namespace game
