#include "ui/guild/GuildWarPoints.h"

#include "core/Tables.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "settings/ParameterSetting.h"
#include "state/managers/GuildManager.h"
#include "ui/guild/war/WarFacts.h"
#include "ui/widgets/rewards/ItemReward.h"

namespace game {

static constexpr uint32_t kTitle = 1301, kQuestion = 1302, kGoThere = 1303, kLater = 1007, kLastBossInRound = 20037, kBossNumber = 20060;

bool IsGuildWarOpen(DateTime utcNow) {
    return std::ranges::any_of(Tables().GuildWars, [=](Row<GuildWarSetting> war) { return war->IsOpenTime(utcNow); });
}

bool HasGuildWarAttempts() {
    return WarFacts::AttemptsLeft() > 0;
}

uint32_t GuildWarApForAll() {
    return uint32_t {GuildManager::GuildWarTimesMax()} * GuildManager::GuildWarCostAPToTimes();
}

float GuildWarAttemptsShare(uint32_t todayCostAp) {
    const uint32_t apForAll = GuildWarApForAll();
    return todayCostAp >= apForAll ? 1 : static_cast<float>(todayCostAp) / static_cast<float>(apForAll);
}

Ref<ShowGetResult> GuildWarResReward(uint32_t amount) {
    return ItemReward(GetParameter<uint32_t>(ParameterDefine::ItemShow_GuildWarResItemId), amount);
}

void AskToVisitGuildWar(Action<> go, Action<> later) {
    AlertYesNoWnd::Create(GetString(kTitle), GetString(kQuestion), GetString(kGoThere), GetString(kLater), std::move(go), std::move(later));
}

Text GuildWarBossNumber(const GuildWarBossSetting& xml, uint32_t serialNo) {
    const uint32_t last = Tables().GuildWarBossGroup.GetMaxSerialNo(xml.Id);
    if (serialNo < last) return FormatString(kBossNumber, xml.SerialNo);
    const uint32_t round = serialNo - last + 1;
    return FormatString(kLastBossInRound, xml.SerialNo, round);
}

}  // namespace game
