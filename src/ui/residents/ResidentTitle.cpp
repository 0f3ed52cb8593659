#include "ui/residents/ResidentTitle.h"

#include "core/GData.h"
#include "core/Widgets.h"
#include "rules/residents/ResidentRows.h"
#include "state/managers/ResidentManager.h"
#include "ui/widgets/layout/ShowOnly.h"

namespace game {

COMPONENT_FIELDS(ResidentTitle, _typeObjs, _name, _heroNum)
COMPONENT_FIELDS(ResidentButtons, _selectHeroBtn, _getAwardBtn, _selectHeroMask, _getAwardMask, _getAwardTip, _getAwardBtnText,
                 _selectHeroCDTime, _getAwardCDTime)

static constexpr uint32_t kClaim = 27006;

void ResidentTitle::SetData(Row<ResidentSetting> xml) {
    ShowOnly(_typeObjs, xml->GetHeroFavorability != 0 ? 0 : 1);
    _name->text = xml->Name;
    _heroNum->text = Format("{0}/{1}", Service<ResidentManager>().GetInNum(xml->Id), xml->InAmount);
}

void ResidentButtons::OnCreated() {
    _selectHeroBtn->Click.Add({this, [this] { SelectHero(); }});
    _getAwardBtn->Click.Add({this, [this] { GetAward(); }});
}

void ResidentButtons::UpdateTimeInfo(Row<ResidentSetting> xml) {
    ObjBtnCDTimeSet timer;
    timer.SetTimeText(xml, GData::ServerTime());
    _getAwardBtnText->text = FormatString(kClaim, timer.CanGetAwardCount);
    _getAwardTip->Show(timer.CanGetAward);
    _selectHeroMask->Show(!timer.CanSelectHero || timer.CanGetAward);
    _getAwardMask->Show(!timer.CanGetAward);
    auto until = [](const char* words, const Text& time) { return time.IsEmpty() ? Text("") : FormatString(TextId(words), time); };
    _selectHeroCDTime->text = until("Residents.ChangeIn", timer.SelectHeroCDTimeStr());
    _getAwardCDTime->text = until("Residents.NextIn", timer.GetAwardCDTimeStr());
}

}  // namespace game
