#include "server/Player.h"

#include "libs/utilities/GuidExtensions.h"
#include "protocol/Activities.h"
#include "protocol/Purchases.h"
#include "rules/events/ActivityAdd.h"
#include "rules/heroes/HeroRows.h"
#include "rules/purchases/IAPProcess.h"
#include "rules/purchases/IAPRows.h"
#include "rules/purchases/VIPProcess.h"
#include "rules/quests/QuestProcess.h"
#include "settings/EnvironmentVariableSetting.h"

namespace server {

namespace {

struct GivenIds {
    uint64_t Count = 0;
    RECORD(GivenIds)
};
RECORD_FIELDS("Server.GivenIds", GivenIds, Count)

}  // namespace

TimeSpan Player::ResetTime() const {
    return TimeSpan::Parse(Tables.GetEnvironment(EnvironmentVariableDefine::TimeReset));
}

ActivityAddStageAdd Player::EventBonuses() {
    return ActivityAddProcess::GetActivityAddStageAdd(Get<M2C_LoadActivityAdd>()->Datas, Now);
}

VIPPeriodAdd Player::VIPBonuses() {
    return VIPBonuses(Now);
}

VIPPeriodAdd Player::VIPBonuses(DateTime time) {
    VIPPeriodAdd sum;
    for (const Ref<VIPData>& bought : Get<M2C_LoadVIP>()->Datas) {
        const Row<IAPSetting> row = Product(bought->IAPId);
        if (!row) continue;
        const IAPSetting& product = *row;
        const bool isProtected = product.Effect == IAPEffect::PeriodTicket;
        if (!VIPProcess::CalcHaveFunc(Tables, time, bought->StartTime, product.VIPEffectDay(), bought->StackCount, isProtected)) continue;
        for (Row<VIPSetting> benefit : Tables.VIP) {
            if (benefit->GroupId == product.VIPGroupId()) sum += *benefit;
        }
    }
    return sum;
}

Row<IAPSetting> Player::Product(uint32_t id) const {
    return IAPProcess::GetIAPSetting(Tables, id, ClientLoginPlatform::QTM_Deskplay_R18);
}

Guid Player::NewId() {
    // An odd factor gives each count a number of its own, and one that packs as badly as a real id.
    const uint64_t number = ++Kept<GivenIds>().Count * 0x9E3779B97F4A7C15;
    const uint64_t account = std::bit_cast<std::array<uint64_t, 2>>(Id().Bytes)[1];
    return TimeBasedGuid(Now, number ^ account);
}

Ref<HeroData> Player::Hero(const Guid& id) {
    const Ref<HeroData> hero = Find(Heroes(), &HeroData::UniqueId, id);
    return hero && Tables.Hero.Find(hero->HeroId) ? hero : nullptr;
}

bool Player::HasPassed(uint32_t stageId) {
    Ref<StageData> stage = Stage(stageId);
    return stage && stage->WinTimes > 0;
}

Ref<QuestData> Player::Quest(const QuestSetting& quest) {
    Ref<QuestData> record = FindOrAdd(Get<M2C_LoadQuest>()->Datas, &QuestData::QuestId, quest.Id);
    if (QuestProcess::CheckRefresh(&quest, record->UpdateTime, Now, ResetTime())) {
        *record = {.AccountId = Id(), .QuestId = quest.Id, .UpdateTime = Now};
    }
    return record;
}

void Player::MoveQuests(QuestTargetType type, const Array<uint32_t>& targets, const std::function<int64_t(int32_t)>& move) {
    const auto& byType = Tables.QuestSettingRelation.QuestTypeGroups;
    const auto byTarget = byType.find(type);
    if (byTarget == byType.end()) return;
    for (const auto& [target, quests] : byTarget->second) {
        if (target != 0 && !targets.Contains(target)) continue;
        for (Row<QuestSetting> quest : quests) {
            if (!quest->Open || !quest->IsTimeOpen(Now)) continue;
            Ref<QuestData> record = Quest(*quest);
            // The client announces every complete quest that a reply names, so a complete one stays as it is.
            const int64_t count = std::min<int64_t>(move(record->FinCount), quest->FinishNum);
            if (count <= record->FinCount) continue;
            record->FinCount = static_cast<int32_t>(count);
            record->UpdateTime = Now;
        }
    }
}

void Player::Count(QuestTargetType type, int64_t amount, const Array<uint32_t>& targets) {
    if (amount > 0) MoveQuests(type, targets, [=](int32_t count) { return count + amount; });
}

void Player::Reach(QuestTargetType type, int64_t value, const Array<uint32_t>& targets) {
    if (value > 0) MoveQuests(type, targets, [=](int32_t) { return value; });
}

}  // namespace server
