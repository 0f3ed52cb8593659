#include "server/rules/WarHits.h"

#include "server/people/Habits.h"
#include "server/rules/Battle.h"
#include "settings/Percent.h"

namespace server {

RECORD_FIELDS("Server.OwnWar", OwnWar, Start, Score, Hits, EarlierHits, Finds, Gifts, Explores, Rewarded, Battle)

static constexpr Habit kHits {.Name = "GuildWarHits", .Amount = 12};  // thousandths of a boss

int64_t WarHits::FullHp(uint32_t serialNo) {
    int64_t& hp = _fullHp[RowOf(serialNo)->SerialNo];
    if (hp == 0) hp = FullBossHp(_player, RowOf(serialNo)->StageId);
    return hp;
}

std::vector<WarHit> WarHits::Of(const Guid& guildId, DateTime start, DateTime until) {
    std::vector<Act> acts;
    for (const GuildStay& stay : StaysIn(_player, guildId)) {
        if (stay.AccountId == _player.Id()) continue;
        for (const Act& act : ActsOf({stay.AccountId}, kHits, start, std::min(until, stay.Until))) {
            if (act.Time >= stay.Since) acts.push_back(act);
        }
    }
    std::vector<uint32_t> ownBosses;
    const OwnWar& own = _player.Kept<OwnWar>();
    for (const auto& hits : {own.EarlierHits, own.Hits}) {
        for (const Ref<GuildWarBossDmgData>& hit : hits) {
            if (hit->GuildId != guildId || hit->DmgTime <= start || hit->DmgTime > start + kLengthOfWar) continue;
            if (hit->Dmg == 0) continue;  // the attack has only begun
            acts.push_back({hit->AccountId, hit->DmgTime, hit->Dmg});
            ownBosses.push_back(hit->SerialNo);
        }
    }
    std::ranges::stable_sort(acts, {}, [](const Act& act) { return std::tie(act.Time, act.AccountId); });

    auto damageOf = [&](const Act& act, uint32_t serialNo) {
        const int64_t usual = FullHp(serialNo) * act.Amount / 1000;
        // The rival grows with the player, and that must not change what has happened before.
        return act.AccountId == PersonId(Known::Rival) ? usual : ByStrength(_player, act.AccountId, usual);
    };
    std::vector<WarHit> hits;
    hits.reserve(acts.size());
    uint32_t serialNo = 1;
    int64_t hp = FullHp(serialNo);
    for (auto ownBoss = ownBosses.begin(); const Act& act : acts) {
        const bool isOwn = act.AccountId == _player.Id();
        if (isOwn) {
            const uint32_t attacked = *ownBoss;
            ++ownBoss;
            if (attacked != serialNo) continue;  // that boss had fallen to others by then
        }
        const int64_t damage = std::min(isOwn ? act.Amount : damageOf(act, serialNo), hp);
        const int64_t score = Scaled(damage, RowOf(serialNo)->ScoreAddScale);
        hp -= damage;
        hits.push_back({act.AccountId, act.Time, serialNo, damage, score, hp == 0});
        if (hp == 0) hp = FullHp(++serialNo);
    }
    return hits;
}

}  // namespace server
