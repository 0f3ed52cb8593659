#include "ui/pvp/rivals/PVPRivalObj.h"

#include "core/Widgets.h"
#include "protocol/records/PVP.h"
#include "rules/pvp/PVPRows.h"
#include "state/managers/PVPManager.h"
#include "ui/pvp/rivals/PVPProfile.h"
#include "ui/shared/ranking/PVPLineup.h"

#include <cmath>

namespace game {

COMPONENT_FIELDS(PVPRivalInfo, _profile, _baseGain, _realGain, _baseGainObj, _overweightTag)
COMPONENT_FIELDS(PVPRivalObj, _btn, _info, _lineup)

static constexpr uint32_t kGain = 16233;

PVPStanding::Gain PVPStanding::ForAWin() const {
    bool withBonus = false;
    const int32_t base =
        PVPManager::GetAddScore(Set, /*isWin=*/true, Player ? Player->Score : 0, Player ? Player->WiningTimes : 0, withBonus);
    if (!Overweight || Overweight->AwardType != PVPOverweightAwardType::PVPScoreRadio) return {base, base};
    return {base, static_cast<int32_t>(std::ceil(Overweight->PVPScoreRadio() * static_cast<float>(base)))};
}

bool PVPStanding::HasBonusAgainst(const PVPRivalData& rival) const {
    if (!Player || !Overweight) return false;
    auto tierOf = [&](uint32_t score) {
        const Row<PVPScoreSetting> tier = PVPManager::GetNowScoreSetting(Player->SetId, score);
        return tier ? tier->Score : 0;
    };
    const uint32_t own = tierOf(Player->Score), theirs = tierOf(rival.Score);
    switch (Overweight->ConditionType) {
        case PVPOverweightConditionType::SameHighClass: return theirs >= own;
        case PVPOverweightConditionType::SameLowerClass: return own >= theirs;
        default: return true;
    }
}

void PVPRivalInfo::SetData(const PVPStanding& own, const PVPRivalData& rival, int64_t battlePower, const Asset<SpriteAtlas>& rankAtlas) {
    _profile->SetData(own.Set->Id, PVPPerson::Of(rival), battlePower, rankAtlas);
    const PVPStanding::Gain gain = own.ForAWin();
    _baseGain->text = FormatString(kGain, gain.Base);
    _realGain->text = FormatString(kGain, gain.Real);
    _baseGainObj->Show(gain.Base != gain.Real);
    _overweightTag->Show(own.HasBonusAgainst(rival));
}

void PVPRivalObj::Init(const Asset<SpriteAtlas>& pvpRankAtlas, Action<Guid> callBack) {
    _pvpRankAtlas = pvpRankAtlas;
    _callBack = std::move(callBack);
    _btn->Click.Add({this, &PVPRivalObj::BtnClick});
}

void PVPRivalObj::SetData(const PVPStanding& own, const Ref<PVPRivalData>& rivalData) {
    _rivalData = rivalData;
    Show(bool(rivalData));
    if (!rivalData) return;
    const PVPLineup::Heroes heroes = PVPLineup::Of(*rivalData);
    _info->SetData(own, *rivalData, PVPLineup::PowerOf(heroes), _pvpRankAtlas);
    _lineup->SetData(own.Set->BattleType, heroes);
}

void PVPRivalObj::BtnClick() {
    _callBack(_rivalData->AccountId);
}

}  // namespace game
