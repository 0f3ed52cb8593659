#include "ui/shared/ranking/PVPLineup.h"

#include "core/Widgets.h"
#include "protocol/records/PVP.h"
#include "rules/pvp/PVPRows.h"
#include "state/managers/PVPManager.h"
#include "ui/widgets/icons/HeroObj.h"
#include "ui/widgets/teams/TeamStrip.h"

namespace game {

RECORD_FIELDS("PVPLineup.RivalHeros", PVPLineup::RivalHeros, _heroObjs, rivalHeroHideObjs, teamPowers)
COMPONENT_FIELDS(PVPLineup, _oneWave, _threeWaves, _rivalHero_1V1, _rivalHero_3V3)

PVPLineup::Heroes PVPLineup::OfBot(Row<PVPBotSetting> bot) {
    Heroes heroes = Empty;
    for (int32_t wave = 1; wave <= 3; ++wave) {
        for (uint8_t position = 1; const Ref<HeroData>& hero : PVPManager::CreateBotRivalHeros(bot, wave)) {
            heroes.Add(New<PVPRivalHero>({.Wave = wave, .Position = position, .Hero = hero}));
            ++position;
        }
    }
    return heroes;
}

PVPLineup::Heroes PVPLineup::Of(const PVPRivalData& rival) {
    return rival.NpcId != 0 ? OfBot(Tables().PVPBots.Find(rival.NpcId)) : rival.TeamHeros;
}

int64_t PVPLineup::PowerOf(const Heroes& heroes, int32_t wave) {
    int64_t power = 0;
    for (const Ref<PVPRivalHero>& hero : heroes) {
        if (!hero || (wave != 0 && hero->Wave != wave)) continue;
        power += TeamPlace::Of(hero->Hero, {hero->Equip1, hero->Equip2, hero->Equip3}).BattlePower();
    }
    return power;
}

void PVPLineup::RivalHeros::SetHero(uint32_t place, const Ref<PVPRivalHero>& hero, bool isHidden) const {
    _heroObjs[place]->SetData(hero && !isHidden ? hero->Hero : nullptr);
    _heroObjs[place]->SetRareActive(true);
    _heroObjs[place]->SetLvActive(true);
    rivalHeroHideObjs[place]->Show(isHidden);
}

void PVPLineup::SetData(PVPBattleType battleType, const Heroes& heroes) {
    _oneWave->Show(battleType == PVPBattleType::_1v1);
    _threeWaves->Show(battleType == PVPBattleType::_3v3);
    if (_oneWave->IsShown()) {
        for (uint32_t place = 0; place < _rivalHero_1V1._heroObjs.Count(); ++place) {
            const auto found = std::ranges::find_if(
                heroes, [&](const Ref<PVPRivalHero>& hero) { return hero && hero->Wave == 1 && hero->Position == place + 1; });
            const Ref<PVPRivalHero> hero = found == heroes.end() ? nullptr : *found;
            _rivalHero_1V1.SetHero(place, hero, hero && hero->Hide);
        }
        return;
    }
    for (uint32_t place = 0; place < _rivalHero_3V3._heroObjs.Count(); ++place) {
        const auto wave = static_cast<int32_t>(place) + 1;
        Ref<PVPRivalHero> first;
        for (const Ref<PVPRivalHero>& hero : heroes) {
            if (hero && hero->Wave == wave && !hero->Hide && (!first || hero->Position < first->Position)) first = hero;
        }
        _rivalHero_3V3.SetHero(place, first, !first && !heroes.IsEmpty());  // an unreadable report has no heroes
        _rivalHero_3V3.teamPowers[place]->text = Format("{0}", PowerOf(heroes, wave));
    }
}

}  // namespace game
