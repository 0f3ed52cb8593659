#include "ui/residents/ResidentSelectHeroWnd.h"

#include "core/Widgets.h"
#include "rules/residents/ResidentProcess.h"
#include "state/managers/HeroManager.h"
#include "ui/residents/ResidentFacts.h"
#include "ui/shared/heroes/HeroChoiceBox.h"
#include "ui/widgets/icons/HeroObj.h"

namespace game {

COMPONENT_FIELDS(ResidentSelectHeroWnd, _choice, _sureBtn)
COMPONENT_FIELDS(ResidentAlertWnd, _info, _heroTrans, _heroTemplate, _sureBtn)
const WindowSetup ResidentSelectHeroWnd::Setup {.Template = "Assets/Bundles/GUI/ResidentWnd/ResidentSelectHeroWnd"};
const WindowSetup ResidentAlertWnd::Setup {.Template = "Assets/Bundles/GUI/ResidentWnd/ResidentAlertWnd"};

static constexpr uint32_t kStayQuestion = 27102;

void ResidentSelectHeroWnd::Create(Row<ResidentSetting> xml, const Array<Guid>& defaultSelects, const SelectHeroBack& selectHeroBack) {
    Open<ResidentSelectHeroWnd>(xml, defaultSelects, selectHeroBack);
}

void ResidentSelectHeroWnd::SetData(Row<ResidentSetting> xml, const Array<Guid>& defaultSelects, const SelectHeroBack& selectHeroBack) {
    _xml = xml;
    _heroInTime = ResidentFacts::HeroInTime(*xml);
    _choice->SetData({.Most = static_cast<int32_t>(xml->InAmount),
                      .Use = HeroSortFilterData::WndUseType::HeroSelectWnd,
                      .EarnsBonus = [xml](uint32_t heroId) { return ResidentProcess::IsBonusHero(*xml, heroId); },
                      .Ban = [xml](const Guid& hero) { return ResidentFacts::IsHeroBan(hero, *xml); }},
                     defaultSelects);
    _sureBtn->Click.Add({this, [this, selectHeroBack] { selectHeroBack(_choice->Chosen(), *this); }});
}

void ResidentSelectHeroWnd::OnOutdated() {
    if (ResidentFacts::HeroInTime(*_xml) != _heroInTime) return Close();
    _choice->Renew();
}

void ResidentAlertWnd::Create(Row<ResidentSetting> xml, const Array<Guid>& selects, const SelectCall& selectCall) {
    Open<ResidentAlertWnd>(xml, selects, selectCall);
}

void ResidentAlertWnd::SetData(Row<ResidentSetting> xml, const Array<Guid>& selects, const SelectCall& selectCall) {
    _xml = xml;
    _heroInTime = ResidentFacts::HeroInTime(*xml);
    _info->text = FormatString(kStayQuestion, xml->HeroMinInTime);
    _heroes.Fill(selects, _heroTemplate, _heroTrans,
                 [](const Guid& id, HeroObj& hero) { hero.SetData(Service<HeroManager>().GetHero(id)); });
    _sureBtn->Click.Add({this, [this, selects, selectCall] { selectCall(selects, *this); }});
}

void ResidentAlertWnd::OnOutdated() {
    if (ResidentFacts::HeroInTime(*_xml) != _heroInTime) Close();
}

}  // namespace game
