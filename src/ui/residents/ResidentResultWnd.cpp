#include "ui/residents/ResidentResultWnd.h"

#include "core/Widgets.h"
#include "protocol/Residents.h"
#include "rules/heroes/HeroRows.h"
#include "rules/residents/ResidentRows.h"
#include "ui/widgets/figures/HeroSDObj.h"
#include "ui/widgets/icons/HeroObj.h"
#include "ui/widgets/layout/ShowOnly.h"
#include "ui/widgets/rewards/SlotRow.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(HeroShowResult, _heroObj, _titles, _value, _bonus)
COMPONENT_FIELDS(ResidentSimpleResultObj, _typeObjs, _name, _time, _heroResults)
COMPONENT_FIELDS(ResidentResultWnd, _resultObj, _heroSDObjs, _awards, _noAward)
COMPONENT_FIELDS(ResidentResultAllWnd, _scroller, _cellTemplate, _awards)
const WindowSetup ResidentResultWnd::Setup {.Template = "Assets/Bundles/GUI/ResidentWnd/ResidentResultWnd"};
const WindowSetup ResidentResultAllWnd::Setup {.Template = "Assets/Bundles/GUI/ResidentWnd/ResidentResultAllWnd"};

static constexpr uint32_t kFull = 27208;

void HeroShowResult::SetData(const ResidentHeroResult& result, bool isFavorability) {
    _heroObj->SetData(Tables().Hero.Find(result.HeroXid));
    ShowOnly(_titles, isFavorability ? 0 : 1);
    const int64_t gain = isFavorability ? result.AddFavorability : result.AddExp;
    _value->text = gain < 0 ? GetString(kFull) : Format("{0}", gain);
    _bonus->Show(gain >= 0 && result.BonusAdd);
}

void ResidentSimpleResultObj::SetData(const ResidentShowResult& result) {
    const Row<ResidentSetting> room = Tables().Resident.Find(result.ResidentId);
    const bool isFavorability = room && room->GetHeroFavorability != 0;
    _time->text = ClockText(TimeSpan::Minutes(room ? int64_t {room->GetAwardTimeUnit} * result.ProcessCount : 0));
    ShowOnly(_typeObjs, isFavorability ? 0 : 1);
    _name->text = room ? room->Name : Text("");
    for (uint32_t i = 0; i < _heroResults.Count(); ++i) {
        const bool isThere = i < result.ShowHeroResult.Count();
        _heroResults[i]->Show(isThere);
        if (isThere) _heroResults[i]->SetData(*result.ShowHeroResult[i], isFavorability);
    }
}

void ResidentResultWnd::Create(const Ref<M2C_ResidentGetAward>& protocol) {
    Open<ResidentResultWnd>(protocol);
}

void ResidentResultWnd::SetData(const Ref<M2C_ResidentGetAward>& protocol) {
    const ResidentShowResult& result = *protocol->ResidentShowResult.First();
    _resultObj->SetData(result);
    for (uint32_t i = 0; i < _heroSDObjs.Count(); ++i) {
        HeroSDObj& figure = *_heroSDObjs[i];
        const bool isThere = i < result.ShowHeroResult.Count();
        figure.Show(isThere);
        if (isThere) figure.SetData(result.ShowHeroResult[i]->HeroXid, {.Animation = "ct"});
    }
    _awards->SetData(protocol->ShowResult);
    _noAward->Show(protocol->ShowResult.IsEmpty());
}

void ResidentResultAllWnd::Create(const Ref<M2C_ResidentGetAward>& protocol) {
    Open<ResidentResultAllWnd>(protocol);
}

void ResidentResultAllWnd::SetData(const Ref<M2C_ResidentGetAward>& protocol) {
    _list.Init(_scroller, _cellTemplate,
               [](const Ref<ResidentShowResult>& result, ResidentSimpleResultObj& cell) { cell.SetData(*result); });
    _list.Show(protocol->ResidentShowResult);
    _awards->SetData(protocol->ShowResult);
}

}  // namespace game
