#include "ui/pvp/rivals/PVPProfile.h"

#include "core/Widgets.h"
#include "protocol/records/PVP.h"
#include "rules/pvp/PVPRows.h"
#include "state/managers/PVPManager.h"
#include "ui/shared/ranking/PVPTier.h"
#include "ui/shared/titles/DesignationObj.h"
#include "ui/widgets/figures/ShowMainPicObj.h"

namespace game {

COMPONENT_FIELDS(PVPProfile, _rankPic, _rankName, _score, _lv, _name, _battlePower, _mainHero, _designation, _levelTextId)

PVPPerson PVPPerson::Of(Row<PVPBotSetting> bot) {
    if (!bot) return {};
    return {.Name = bot->Name, .Lv = bot->BotLv, .Score = bot->Score, .MainHeroBookId = bot->MainHeroId};
}

PVPPerson PVPPerson::Of(const PVPRivalData& rival) {
    if (rival.NpcId != 0) {
        PVPPerson bot = Of(Tables().PVPBots.Find(rival.NpcId));
        bot.DesignationId = rival.DesignationId;
        return bot;
    }
    return {rival.Name, rival.Lv, rival.Score, rival.MainHeroBookId, rival.DesignationId};
}

PVPPerson PVPPerson::Of(const Ref<PVPReportClient>& client) {
    if (!client) return {.Lv = 1, .DesignationId = 0};
    return {client->Name, client->Lv, client->Score, client->MainHeroBookId, client->DesignationId};
}

void PVPProfile::SetData(uint32_t setId, const PVPPerson& person, int64_t battlePower, const Asset<SpriteAtlas>& rankAtlas) {
    PVPTier::Show(_rankPic, _rankName, rankAtlas, person.Score ? PVPManager::GetNowScoreSetting(setId, *person.Score) : nullptr);
    _score->text = person.Score ? Format("{0}", *person.Score) : Text("-");
    _mainHero->SetData(/*useDisplayValue=*/false, person.MainHeroBookId, 0, nullptr);
    _designation->Show(person.DesignationId.has_value());
    if (person.DesignationId) _designation->SetData(*person.DesignationId);
    _lv->text = person.Lv ? FormatString(_levelTextId, *person.Lv) : Text();
    _name->text = person.Name;
    _battlePower->text = Format("{0}", battlePower);
}

}  // namespace game
