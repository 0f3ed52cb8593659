#include "state/managers/FatigueManager.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "core/platform/PlatformNative.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "rules/account/FatigueProcess.h"
#include "rules/purchases/IAPRows.h"
#include "rules/purchases/VIPProcess.h"
#include "rules/purchases/VIPRows.h"
#include "settings/EnvironmentVariableSetting.h"
#include "settings/ParameterSetting.h"
#include "settings/Settings.h"
#include "state/managers/Character.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/VIPManager.h"

namespace game {

static const ManagerService<FatigueManager> service;

namespace {

constexpr uint32_t kMaxLevelText = 247, kExpText = 248, kSpanText = 249, kVipBonusText = 254;
constexpr uint32_t kNextAPText = 250, kFullAPText = 251, kNextBPText = 252, kFullBPText = 253;
constexpr uint32_t kFullNotificationTitle = 12121, kFullNotificationText = 12122;

Text ExpLine() {
    const Character& character = Service<Character>();
    if (character.Level() >= GetParameter(ParameterDefine::Player_Max_Level)) return GetString(kMaxLevelText);
    return FormatString(kExpText, character.Exp(), character.Exp() + character.GetLevelUpRemainsExp());
}

Text SpanText(TimeSpan span) {
    return FormatString(kSpanText, span.Ticks / TimeSpan::TicksPerHour, span.Minute(), span.Second());
}

Text RecoveryLines(DateTime fullTime, float minutesPerPoint, uint32_t nextText, uint32_t fullText) {
    const TimeSpan untilFull = std::max(fullTime - GData::ServerTime(), TimeSpan());
    const auto point = static_cast<int64_t>(static_cast<double>(minutesPerPoint) * TimeSpan::TicksPerMinute);
    const TimeSpan untilNext = point > 0 ? TimeSpan {untilFull.Ticks % point} : untilFull;
    return FormatString(nextText, SpanText(untilNext)) + "\n" + FormatString(fullText, SpanText(untilFull));
}

/// A line for each benefit that raises the limit of AP, after a line break.
Text VipBonusLines() {
    Text lines = "";
    for (const Ref<VIPData>& bought : Service<VIPManager>().Datas()) {
        Row<IAPSetting> product = IAPShopManager::GetIAPSetting(bought->IAPId);
        if (!product || !VIPManager::CalcHaveFunc(bought, product, GData::ServerTime())) continue;
        for (Row<VIPSetting> benefit : Tables().VIP) {
            if (benefit->GroupId == product->VIPGroupId() && benefit->ArticleType == VIPArticleType::AP上限擴充)
                lines += "\n" + FormatString(kVipBonusText, benefit->Article_AP上限擴充數量(), product->Name);
        }
    }
    return lines;
}

}  // namespace

void FatigueManager::LoadData(const Ref<FatigueData>& data) {
    UpdateData(data);
    SetReady();
}

void FatigueManager::UpdateData(const Ref<FatigueData>& data) {
    if (!data) return;
    _data = data;
    UpdateAction.Raise();
    UpdateNotification();
}

void FatigueManager::UpdateNotification() const {
    if (!_data) return;
    const DateTime now = GData::ServerTime();
    const TimeSpan range = _data->APFullTime - now;
    const bool isWanted = PlayerPrefsManager::ApNotification.Get() && range > TimeSpan();
    const bool disturbsNight = PlayerPrefsManager::NightNotification.Get() && CheckIsNightNotification(now, range);
    if (!isWanted || disturbsNight) return PlatformNative::Instance().DeleteNotification(MobileNotificationIdType::APFull);
    PlatformNative::Instance().SendNotification(MobileNotificationIdType::APFull, range, GetString(kFullNotificationTitle),
                                                GetString(kFullNotificationText));
}

bool FatigueManager::CheckIsNightNotification(DateTime utcNow, TimeSpan range) {
    auto startRow = Tables().EnvironmentVariable.Find(EnvironmentVariableDefine::NightNotificationStart);
    auto hoursRow = Tables().EnvironmentVariable.Find(EnvironmentVariableDefine::NightNotificationRange);
    TimeSpan start;
    int32_t hours = 0;
    if (!startRow || !hoursRow || !TimeSpan::TryParse(startRow->Value, start) || !TryParse(hoursRow->Value, hours)) return false;
    // A clock set back by `start` shows how long ago the last night began.
    const TimeSpan sinceNightfall = (Settings::UtcToGame(utcNow) + range - start).TimeOfDay();
    return sinceNightfall <= TimeSpan::Hours(hours);
}

float FatigueManager::NeedTimePerRecoverOneAP() const {
    return FatigueProcess::NeedTimePerRecoverOneAP(Tables());
}

float FatigueManager::NeedTimePerRecoverOneBP() const {
    return FatigueProcess::NeedTimePerRecoverOneBP(Tables());
}

int32_t FatigueManager::GetMaxAP(int32_t level) const {
    return FatigueProcess::GetMaxAP(Tables(), level, Service<VIPManager>().GetVIPPeriodAdd(GData::ServerTime()));
}

int32_t FatigueManager::GetMaxBP(int32_t level) const {
    return FatigueProcess::GetMaxBP(Tables(), level);
}

int32_t FatigueManager::GetAP(DateTime nowTime, int32_t maxAP) const {
    return _data ? FatigueProcess::GetNowAP(Tables(), nowTime, _data->APFullTime, _data->ExtraAP, maxAP) : 0;
}

int32_t FatigueManager::GetBP(DateTime nowTime, int32_t maxBP) const {
    return _data ? FatigueProcess::GetNowBP(Tables(), nowTime, _data->BPFullTime, _data->ExtraBP, maxBP) : 0;
}

int32_t FatigueManager::NowAP() const {
    return GetAP(GData::ServerTime(), GetMaxAP(Service<Character>().Level()));
}

bool FatigueManager::APIsEnough(int32_t needAP, int32_t level) const {
    return GetAP(GData::ServerTime(), GetMaxAP(level)) >= needAP;
}

Text FatigueManager::GetExpAPBPTip() const {
    const FatigueData data = _data ? *_data : FatigueData();
    const Text bonuses = VipBonusLines();
    return ExpLine() + "\n\n" + RecoveryLines(data.APFullTime, NeedTimePerRecoverOneAP(), kNextAPText, kFullAPText) + "\n\n" +
           RecoveryLines(data.BPFullTime, NeedTimePerRecoverOneBP(), kNextBPText, kFullBPText) +
           (bonuses.IsEmpty() ? bonuses : "\n" + bonuses);
}

}  // namespace game
