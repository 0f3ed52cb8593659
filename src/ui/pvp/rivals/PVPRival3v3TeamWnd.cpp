#include "ui/pvp/rivals/PVPRival3v3TeamWnd.h"

#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "protocol/records/PVP.h"
#include "rules/equips/EquipRows.h"
#include "rules/pvp/PVPRows.h"
#include "state/extensions/EquipExtensions.h"
#include "ui/shared/ranking/PVPLineup.h"
#include "ui/widgets/teams/TeamStrip.h"

namespace game {

COMPONENT_FIELDS(PVPRival3v3TeamWnd, _rivalObj, rival_waves, _wave_Powers, _sureBtn)
const WindowSetup PVPRival3v3TeamWnd::Setup {.Template = "Assets/Bundles/GUI/PVP/PVPRival3v3TeamWnd", .On = Layer::Front};

/// The gear is shown, but not counted. The record has it in any order.
static TeamPlace RivalPlaceOf(const PVPRivalHero& hero) {
    TeamPlace place = TeamPlace::Of(hero.Hero);
    for (const Ref<EquipData>& equip : {hero.Equip1, hero.Equip2, hero.Equip3}) {
        const Row<EquipSetting> xml = equip ? Tables().Equip.Find(equip->EquipId) : nullptr;
        if (xml) place.Equips.at(static_cast<size_t>(EquipExtensions::ToShowType(xml->Kind))) = equip;
    }
    place.IsHidden = hero.Hide;
    return place;
}

void PVPRival3v3TeamWnd::Create(const PVPStanding& own, Ref<PVPRivalData> rivalData, Action<> callBack) {
    Open<PVPRival3v3TeamWnd>(callBack, own, rivalData);
}

Array<Text> PVPRival3v3TeamWnd::Assets(const PVPStanding& own, const Ref<PVPRivalData>&) {
    return {GameDefine::PVPRankAtlasPath(own.Set->RankAtlasName)};
}

void PVPRival3v3TeamWnd::OnCreated() {
    _sureBtn->Click.Add({this, [this] { Answer(); }});
}

void PVPRival3v3TeamWnd::SetData(const PVPStanding& own, const Ref<PVPRivalData>& rivalData) {
    const PVPLineup::Heroes heroes = PVPLineup::Of(*rivalData);
    int64_t power = 0;
    for (uint32_t i = 0; i < rival_waves.Count(); ++i) {
        PVPLineup::Heroes wave = heroes;
        wave.RemoveIf([&](const Ref<PVPRivalHero>& hero) { return hero->Wave != static_cast<int32_t>(i) + 1; });
        rival_waves[i]->SetData(rival_waves[i]->Places(wave, RivalPlaceOf));
        _wave_Powers[i]->text = Format("{0}", rival_waves[i]->BattlePower());
        power += rival_waves[i]->BattlePower();
    }
    _rivalObj->SetData(own, *rivalData, power, Loaded<SpriteAtlas>(GameDefine::PVPRankAtlasPath(own.Set->RankAtlasName)));
}

}  // namespace game
