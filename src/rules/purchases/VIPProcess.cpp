#include "rules/purchases/VIPProcess.h"

#include "settings/ParameterSetting.h"
#include "settings/Texts.h"

namespace game {

VIPPeriodAdd& VIPPeriodAdd::operator+=(const VIPSetting& benefit) {
    switch (benefit.ArticleType) {
        case VIPArticleType::每日關卡次數增加: 每日關卡次數增加 += benefit.Article_每日關卡次數增加(); break;
        case VIPArticleType::主線關卡掉落物增加倍數: 主線關卡掉落物增加倍數 += benefit.Article_主線關卡掉落物增加倍數(); break;
        case VIPArticleType::主線關卡玩家EXP增加倍數: 主線關卡玩家EXP增加倍數 += benefit.Article_主線關卡玩家EXP增加倍數(); break;
        case VIPArticleType::主線關卡角色EXP增加倍數: 主線關卡角色EXP增加倍數 += benefit.Article_主線關卡角色EXP增加倍數(); break;
        case VIPArticleType::AP上限擴充: AP上限擴充數量 += benefit.Article_AP上限擴充數量(); break;
        default: break;
    }
    return *this;
}

DateTime VIPProcess::GetExpireTime(const GameSettingContext& settings, DateTime utcNow, DateTime startTime, uint32_t effectDay,
                                   int32_t stackCount, bool hasProtect) {
    DateTime expireTime = startTime + TimeSpan::Days(int64_t {effectDay} * (int64_t {stackCount} + 1));
    if (expireTime > utcNow || !hasProtect) return expireTime;
    return expireTime + TimeSpan::Hours(GetIntParameter(settings, ParameterDefine::PassProtectionTime, 0));
}

}  // namespace game
