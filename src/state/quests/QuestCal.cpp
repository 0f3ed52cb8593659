#include "state/quests/QuestCal.h"

#include "core/Tables.h"
#include "rules/quests/QuestRows.h"
#include "state/managers/AccountExtensionManager.h"
#include "state/managers/Character.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/QuestManager.h"
#include "state/quests/StandingValue.h"

namespace game {

static const AutoInjectService<QuestCal> service;

namespace {

using Quests = Array<Row<QuestSetting>>;

Quests QuestsWhere(auto fits) {
    Quests quests = Empty;
    for (Row<QuestSetting> quest : Tables().Quest) {
        if (fits(*quest)) quests.Add(quest);
    }
    return quests;
}

bool IsQuestOf(const QuestSetting& quest, QuestPlaceType place) {
    return quest.QuestType == QuestType::Quest && quest.PlaceType == place;
}

Quests QuestsOfDays(QuestPlaceType place, const std::map<uint32_t, uint32_t>& days, int64_t first, int64_t last) {
    return QuestsWhere([&](const QuestSetting& quest) {
        auto day = quest.PlaceType == place ? days.find(quest.Id) : days.end();
        return day != days.end() && day->second >= first && day->second <= last;
    });
}

Quests NoviceSprint(int32_t firstDay, int32_t lastDay) {
    return QuestsOfDays(QuestPlaceType::NoviceSprint, Tables().QuestSettingRelation.QuestNoviceSprintDay, firstDay, lastDay);
}

Quests VeteranReturns(int32_t firstDay, int32_t lastDay) {
    return QuestsOfDays(QuestPlaceType::VeteranReturns, Tables().QuestSettingRelation.QuestVeteranReturnsDay, firstDay, lastDay);
}

}  // namespace

QuestCal::Memo::Memo() : _refreshTimeSpan(ResetTime()) {}

int32_t QuestCal::GetQuestFinCount(Row<QuestSetting> xml, DateTime utcNow, Memo& memo) const {
    if (!xml) return 0;
    if (const int32_t* known = memo._finCounts.Find(xml->Id)) return *known;
    const int32_t progress = CountProgress(xml, utcNow, memo);
    memo._finCounts[xml->Id] = progress;
    return progress;
}

int32_t QuestCal::CountProgress(Row<QuestSetting> xml, DateTime utcNow, Memo& memo) const {
    const QuestManager& records = Service<QuestManager>();
    int32_t count = records.QuestFinCount(xml, utcNow, memo._refreshTimeSpan);
    // Today's login, which the server has not counted yet.
    if (xml->TargetType == QuestTargetType::LoginDays_New &&
        HasReset(Period::Daily, records.QuestUpdateTime(xml), utcNow, memo._refreshTimeSpan))
        ++count;
    if (count >= std::max(xml->FinishNum, 1)) return count;  // a row may lack its `FinishNum`

    count = std::max(count, Accumulated(*xml, utcNow, memo));
    const std::pair measure {static_cast<uint8_t>(xml->TargetType), uint64_t {xml->FinishTarget} << 32 | xml->FinishTarget2};
    if (const int32_t* known = memo._targetCounts.Find(measure)) return std::max(count, *known);
    const int32_t standing = StandingValue(*xml, utcNow, memo._refreshTimeSpan);
    memo._targetCounts[measure] = standing;
    return std::max(count, standing);
}

int32_t QuestCal::Accumulated(const QuestSetting& quest, DateTime utcNow, Memo& memo) const {
    if (!quest.AccumulationQuest || quest.AccumulationGroupId == 0) return 0;
    const auto& groups = Tables().QuestSettingRelation.GroupsDatas;
    auto group = groups.find(quest.AccumulationGroupId);
    if (group == groups.end()) return 0;
    int32_t best = 0;
    for (Row<QuestSetting> other : group->second) {
        if (other->Id < quest.Id) best = std::max(best, GetQuestFinCount(other, utcNow, memo));
    }
    return best;
}

bool QuestCal::IsTaken(Row<QuestSetting> xml, DateTime utcNow, const Memo& memo) {
    return Service<QuestManager>().QuestIsGetAward(xml, utcNow, memo._refreshTimeSpan);
}

bool QuestCal::QuestIsGetAward(Row<QuestSetting> xml, DateTime utcNow) const {
    return IsTaken(xml, utcNow, Memo());
}

bool QuestCal::QuestIsComplete(Row<QuestSetting> xml, DateTime utcNow, Memo& memo) const {
    return xml && GetQuestFinCount(xml, utcNow, memo) >= xml->FinishNum;
}

bool QuestCal::QuestIsCanShow(Row<QuestSetting> xml, DateTime utcNow, Memo& memo) const {
    if (IsTaken(xml, utcNow, memo)) return xml->GetAwardShow;
    if (!xml || !xml->Open) return false;
    if (!xml->IsTimeOpen(utcNow)) return QuestIsComplete(xml, utcNow, memo);
    return xml->PreQuest == 0 || CheckQuestCanBeShowNext(Tables().Quest.Find(xml->PreQuest), utcNow, memo);
}

bool QuestCal::CheckQuestCanBeShowNext(Row<QuestSetting> xml, DateTime utcNow, Memo& memo) const {
    const SettingDictionary<QuestSetting>& quests = Tables().Quest;
    // A chain that is longer than the table is a ring.
    for (uint32_t links = 0; xml && links <= quests.Count(); ++links) {
        if (IsTaken(xml, utcNow, memo)) return true;
        if (!xml->Open || !xml->IsTimeOpen(utcNow) || !QuestIsComplete(xml, utcNow, memo)) return false;
        if (xml->PreQuest == 0) return true;
        xml = quests.Find(xml->PreQuest);
    }
    return false;
}

Quests QuestCal::GetShowBaseXml(QuestShowTabType tab) const {
    using enum QuestPlaceType;
    const bool hasFund = tab == QuestShowTabType::GrowthFund && Service<IAPShopManager>().IsGrowthFundBuy();
    const bool hasSecondFund = tab == QuestShowTabType::GrowthFund && Service<IAPShopManager>().IsGrowthFund_2_Buy();
    return QuestsWhere([&](const QuestSetting& quest) {
        switch (tab) {
            case QuestShowTabType::Normal: return IsQuestOf(quest, Normal) && quest.FinishType == QuestFinishType::Once;
            case QuestShowTabType::Daily: return IsQuestOf(quest, Normal) && quest.FinishType != QuestFinishType::Once;
            case QuestShowTabType::Activity: return quest.PlaceType == Activity;
            case QuestShowTabType::Achievement: return quest.QuestType == QuestType::Achievement && quest.PlaceType != Activity;
            case QuestShowTabType::GrowthFund:
                return (hasFund && IsQuestOf(quest, GrowthFund)) || (hasSecondFund && IsQuestOf(quest, GrowthFund2));
        }
        return false;
    });
}

Array<QuestCal::Listed> QuestCal::List(const Quests& quests, DateTime utcNow, Memo& memo) const {
    Array<Listed> list = Empty;
    for (Row<QuestSetting> quest : quests) {
        const bool isTaken = IsTaken(quest, utcNow, memo);
        list.Add({quest, !isTaken && QuestIsComplete(quest, utcNow, memo), isTaken});
    }
    return list;
}

Array<QuestCal::Listed> QuestCal::ListShown(Quests quests, DateTime utcNow, Memo& memo) const {
    quests.RemoveIf([&](Row<QuestSetting> quest) { return !QuestIsCanShow(quest, utcNow, memo); });
    return List(quests, utcNow, memo);
}

Array<QuestCal::Listed> QuestCal::GetShowXml(QuestShowTabType tab, DateTime utcNow, Memo& memo) const {
    return ListShown(GetShowBaseXml(tab), utcNow, memo);
}

Array<QuestCal::Listed> QuestCal::GetTotalShowXml(DateTime utcNow, Memo& memo) const {
    return ListShown(Tables().Quest.All(), utcNow, memo);
}

Array<QuestCal::Listed> QuestCal::GetHeroShowXml(uint32_t heroId, DateTime utcNow, Memo& memo) const {
    auto isOfHero = [&](const QuestSetting& quest) {
        return IsQuestOf(quest, QuestPlaceType::Hero) && (quest.FinishTarget == heroId || quest.FinishTarget2 == heroId);
    };
    return ListShown(QuestsWhere(isOfHero), utcNow, memo);
}

Array<QuestCal::Listed> QuestCal::GetShowXmlForNoviceSprint(int32_t day, DateTime utcNow, Memo& memo) const {
    return List(NoviceSprint(day, day), utcNow, memo);
}

Array<QuestCal::Listed> QuestCal::GetShowXmlForVeteranReturns(int32_t day, DateTime utcNow, Memo& memo) const {
    return List(VeteranReturns(day, day), utcNow, memo);
}

int32_t QuestCal::GetShowTipNum(QuestShowTabType tab, DateTime utcNow) const {
    Memo memo;
    return static_cast<int32_t>(std::ranges::count_if(GetShowXml(tab, utcNow, memo), &Listed::CanGet));
}

bool QuestCal::CanGetAny(const Quests& quests, DateTime utcNow) const {
    Memo memo;
    return std::ranges::any_of(List(quests, utcNow, memo), &Listed::CanGet);
}

bool QuestCal::GetShowTipForNoviceSprint(int32_t day, DateTime utcNow) const {
    return CanGetAny(NoviceSprint(day, day), utcNow);
}

bool QuestCal::GetShowTipForNoviceSprintAll(DateTime utcNow) const {
    return CanGetAny(NoviceSprint(0, Service<Character>().CreateRoleDays()), utcNow);
}

bool QuestCal::GetShowTipForVeteranReturns(int32_t day, DateTime utcNow) const {
    return CanGetAny(VeteranReturns(day, day), utcNow);
}

bool QuestCal::GetShowTipForVeteranReturnsAll(DateTime utcNow) const {
    return CanGetAny(VeteranReturns(0, Service<AccountExtensionManager>().VeteranReturnsCreateDays()), utcNow);
}

}  // namespace game
