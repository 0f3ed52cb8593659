/*
 * Builds everything the registry derives from its tables. After a load, OnLoadFinished checks the
 * day's reset time, sets the time zone, fills the groups and then the relations, reads two events
 * out of environment variables and finally checks the product ids. The derived objects live in one
 * private struct, and the public references of the class are bound to them once, in the
 * constructor. OnClear empties the same objects, so a new lookup needs a place in both methods or
 * in the list of groups, which both walk.
 */
#include "settings/GameSettingContext.h"

#include "rules/account/AccountRows.h"
#include "rules/account/LoginGiftRows.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/asmr/ASMRRows.h"
#include "rules/battle/BattleRows.h"
#include "rules/damage/DamageBattleRows.h"
#include "rules/draw/DrawCardRows.h"
#include "rules/equips/EquipRows.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/events/CumulativeStoredRows.h"
#include "rules/events/VoteRows.h"
#include "rules/expeditions/ExpeditionRows.h"
#include "rules/explores/ExploreRows.h"
#include "rules/guides/GuideRows.h"
#include "rules/guilds/GuildRows.h"
#include "rules/guilds/GuildWarRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "rules/purchases/IAPRows.h"
#include "rules/purchases/VIPRows.h"
#include "rules/pvp/PVPRows.h"
#include "rules/quests/QuestRows.h"
#include "rules/raids/RaidRows.h"
#include "rules/residents/ResidentRows.h"
#include "rules/shops/ShopRows.h"
#include "rules/stages/StageRows.h"
#include "rules/temples/TempleRows.h"
#include "rules/towers/TowerRows.h"
#include "settings/EnvironmentVariableSetting.h"
#include "settings/ParameterSetting.h"
#include "settings/Settings.h"
#include "settings/SmallRows.h"
#include "settings/StringSetting.h"

#include <unordered_map>

namespace game {

// Names the table members of the class in the order of their declarations in the header. Keep the
// two in step when a table is added or removed.
SETTING_TABLE_LIST(GameSettingContext, ASMRItemDialogSettings, ASMRItemSettings, ASMRUnlockHeroEffectSettings, ActivityRewardBingoGift,
                   ActivityRewardBingoLink, ActivityRewardBingoQuest, ActivityRewardDesigns, ActivityRewardGroups, ActivityRewardLists,
                   ActivityRewardMonopolyCycle, ActivityRewardMonopolyNode, ActivityRewardMonopolyTouch, ActivityRewardNewReturnCalls,
                   Arrive, ArriveBook, ArriveBoss, ArriveBrushMaterial, ArriveRaidRankingRewards, ArriveScoreReward, ArriveStories,
                   BreakthroughLevelEffect, Buff, CG, CumulativeStoredGroups, CumulativeStoredRewardLists, DamageBattle,
                   DamageBattleMDRKReward, DamageBattleTDLVReward, DamageBattleTDRKReward, DamageBattleTalent, Designations, DrawCard,
                   DrawExtraItem, DrawExtraItemChange, DrawTurntable, ElementCounter, Enchant, EnvironmentVariable, Equip, EquipSet,
                   EquipSetEffect, Exp, Expedition, ExpeditionStage, Explore, FavorabilityEffect, Feature, Filter, Guide, GuildStickers,
                   GuildWarBosses, GuildWarExplores, GuildWarRankingRewards, GuildWarSkills, GuildWars, Help, Hero, HeroBook,
                   HeroBreakthroughMaterial, HeroDialog, HeroSelectGrowSp, HeroStimulatePotential, HeroTouchAni, IAP, Item,
                   ItemSynthesisSets, ItemSynthesises, LoadingComment, LoginGift, MainBg, Materials, Monster, MonsterGroup,
                   MonthlyActivities, MonthlyActivityQuests, MonthlyActivityRewards, PVPAwards, PVPBots, PVPOverweights, PVPScores, PVPSets,
                   PVPTimes, Parameter, Quest, QuestNoviceSprint, QuestVeteranReturns, RaidBoss, RankUpEffect, Reserved, Resident,
                   ResidentHeroEvent, ReviewDialog, SetAwardSettings, Shop, ShopTab, Skill, SkillEffect, Stage, StageArea, StageAreaIcon,
                   String, TempleStages, TempleStarRewards, Temples, Tower, TowerStage, Treasures, VIP, Voice, VoteSetSettings,
                   VoteTargetRankingAwardSettings, VoteTargetSettings, WndBgmSettings, WndOpenSettings, WorldInfo)

// In the order in which they are filled.
#define GROUPS                                                                                                                             \
    ActivityRewardBingoGiftGroup, ActivityRewardBingoLinkGroup, ActivityRewardBingoQuestGroup, ActivityRewardSettingGroup,                 \
        ActivityRewardMonopolyCycleGroup, ActivityRewardMonopolyNodeGroup, ActivityRewardMonopolyTouchGroup, ArriveBossGroup,              \
        ArriveRaidRankingRewardGroup, ArriveStoryGroup, DamageBattleMDRKRewardGroup, DamageBattleTalentGroup, DamageBattleTDLVRewardGroup, \
        DamageBattleTDRKRewardGroup, GuildWarBossGroup, GuildWarExploreGroup, GuildWarRankingRewardGroup, GuildWarSkillGroup,              \
        MonsterGroups, MonthlyActivityQuestGroup, MonthlyActivityRewardGroup, QuestSettingGroup, RaidBossGroup, TempleStageSettingGroup

struct GameSettingContext::Derived {
// The type needs the game:: prefix because the member has the same name and would otherwise change
// what that name means inside the struct.
#define MEMBER(_, Group) game::Group Group;
    NX_EACH(MEMBER, _, GROUPS)
    QuestSettingRelationCollection QuestSettingRelation;
    // These relations and the events below are not in SettingGroups, so OnLoadFinished and OnClear
    // handle each of them by name.
    EquipSettingRelationCollection EquipSettingRelation;
    PVPSettingRelationCollection PVPSettingRelation;
    BeforehandData Beforehand;
    VeteranReturnsData VeteranReturns;

#define ADDRESS(_, Group) &Group,
    // The size has to match the length of GROUPS. A longer list does not compile, but a shorter
    // one leaves null pointers at the end, which the loops over this array would call through.
    const std::array<IGameSettingGroup*, 24> SettingGroups {NX_EACH(ADDRESS, _, GROUPS)};
};

// The comma comes first because the list follows the initializer of _derived.
#define REFERENCE(_, Group) , Group(_derived->Group)
// The references bind to members of the struct on the heap, so that struct has to exist first and
// is not replaced later. A reload changes the contents of the objects, not their addresses.
GameSettingContext::GameSettingContext()
    : _derived(std::make_unique<Derived>()) NX_EACH(REFERENCE, _, GROUPS),
      QuestSettingRelation(_derived->QuestSettingRelation),
      EquipSettingRelation(_derived->EquipSettingRelation),
      PVPSettingRelation(_derived->PVPSettingRelation),
      Beforehand(_derived->Beforehand),
      VeteranReturns(_derived->VeteranReturns) {}

// Defined here because unique_ptr can only delete Derived where the struct is complete.
GameSettingContext::~GameSettingContext() = default;

// One value for the whole process, shared by all registries. It is 0 until a load sets it.
std::atomic<int32_t> GameSettingContext::TimeZone = 0;

// Gives the rows of a table without their type, for code that knows the row only by its type
// information. The caller has to cast the pointers to the type that `row` describes.
std::span<const void* const> RowsOf(const GameSettingContext& context, const TypeInfo& row) {
    return context.FindTable(row).Entries();
}

namespace {

/// Reads an environment variable that describes an event, one part after the other. Throws when a part is missing or can't be read.
class EventParts {
public:
    // The parts are read strictly from left to right, so the order of the calls to Number and Time
    // is the format of the text.
    explicit EventParts(const Text& value) : _parts(value.Split("#")) {}

    template <class N>
    N Number() {
        // The type decides the accepted range as well, since TryParse gets a variable of exactly
        // that type.
        N number;
        if (!TryParse(_parts[_next++], number)) throw FormatError("Not a number.");
        return number;
    }
    // The text holds game time and the result is UTC. OnLoadFinished therefore sets up the time
    // zone before it creates the events.
    DateTime Time() {
        DateTime time;
        if (!DateTime::TryParse(_parts[_next++].Trim(), time)) throw FormatError("Not a time.");
        return Settings::GameToUtc(time);
    }

private:
    Array<Text> _parts;
    size_t _next = 0;
};

// The keys are views of the texts in the rows, so the map may not outlive them.
void CheckProductIds(const SettingGroup<IAPSetting>& purchases) {
    std::unordered_map<std::string_view, uint32_t> ids;
    for (Row<IAPSetting> row : purchases) {
        // try_emplace leaves an existing entry alone, so on a duplicate `first` still points to
        // the earlier row's id and the message can name both rows.
        auto [first, isNew] = ids.try_emplace(row->ProductId, row->Id);
        if (!isNew) {
            throw InvalidOperation(Format("儲值商品 Id: {0} 與 {1} 平台商品ID({2})重複，請檢查", row->Id, first->second, row->ProductId));
        }
    }
}

}  // namespace

// Returns a reference to the text inside the row, not a copy, so it is tied to the life of the
// table's row.
const Text& GameSettingContext::GetEnvironment(EnvironmentVariableDefine define) const {
    if (auto row = EnvironmentVariable.Find(define)) return row->Value;
    throw KeyNotFound(Format("The table of environment variables has no row for {0}.", define));
}

// Expects the tables to be filled. An exception can leave this half done, with TimeZone already
// changed for the process.
void GameSettingContext::OnLoadFinished() {
    const Text& reset = GetEnvironment(EnvironmentVariableDefine::TimeReset);
    if (!reset.Contains(":")) throw InvalidOperation("TimeReset Value Error:" + reset);
    // The result is discarded; the call only tests that the text can be parsed.
    TimeSpan::Parse(reset);

    const Text& zone = GetEnvironment(EnvironmentVariableDefine::TimeZone);
    int32_t number = 0;
    // Text that is no whole number counts as 0, while InitializeTimes below gets the original
    // text.
    TimeZone = TryParse(zone, number) ? number : 0;
    InitializeTimes(zone);

    // Fills the groups in the order of GROUPS.
    for (IGameSettingGroup* group : _derived->SettingGroups) group->SetGroup(*this);
    _derived->QuestSettingRelation.LoadData(Quest, QuestNoviceSprint, QuestVeteranReturns);
    _derived->EquipSettingRelation.LoadData(EquipSet);
    _derived->PVPSettingRelation.LoadData(PVPOverweights);
    CreateBeforehand();
    CreateVeteranReturns();
    // Comes last, so the lookups are already filled when a duplicate makes this throw.
    CheckProductIds(IAP);
}

// The variable has four parts: "5#101#102#" followed by a time gives 5 daily draws, the ids 101
// and 102, and that time.
void GameSettingContext::CreateBeforehand() {
    BeforehandData& event = _derived->Beforehand;
    // Clearing first means that a value that can't be read leaves the event empty and not as an
    // earlier load set it.
    event.OnClear();
    try {
        EventParts parts(GetEnvironment(EnvironmentVariableDefine::BeforehandSet));
        auto dailyDraw = parts.Number<int32_t>();
        // Declarators are evaluated from left to right, so id1 is the second part of the text and
        // id2 the third.
        auto id1 = parts.Number<uint32_t>(), id2 = parts.Number<uint32_t>();
        event.SetValue(dailyDraw, id1, id2, parts.Time());
    } catch (const Error&) {
        // The event is not on.
    }
}

// Works like CreateBeforehand, with six parts: the tag, the hours, and four times.
void GameSettingContext::CreateVeteranReturns() {
    VeteranReturnsData& event = _derived->VeteranReturns;
    event.OnClear();
    try {
        EventParts parts(GetEnvironment(EnvironmentVariableDefine::VeteranReturnsSet));
        auto tag = parts.Number<uint8_t>();
        auto drawShowHours = parts.Number<int32_t>();
        // The times are read into variables first because C++ does not fix the order in which the
        // arguments of a call are evaluated. Four calls to Time inside SetValue could swap them.
        DateTime created = parts.Time(), login = parts.Time(), start = parts.Time(), end = parts.Time();
        // Reached only when all parts were read, so the event is never set from half of the text.
        event.SetValue(tag, drawShowHours, created, login, start, end);
    } catch (const Error&) {
        // The event is not on.
    }
}

// Empties the derived data but leaves TimeZone as it is, since that belongs to the process and not
// to this registry.
void GameSettingContext::OnClear() {
    SettingBytesHash = "";
    for (IGameSettingGroup* group : _derived->SettingGroups) group->ClearGroup();
    _derived->QuestSettingRelation.OnClear();
    _derived->EquipSettingRelation.OnClear();
    _derived->PVPSettingRelation.OnClear();
    _derived->Beforehand.OnClear();
    _derived->VeteranReturns.OnClear();
}

}  // namespace game
