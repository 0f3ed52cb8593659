#include "ui/pvp/PVPSelectWnd.h"

#include "core/Widgets.h"
#include "protocol/records/PVP.h"
#include "rules/pvp/PVPRows.h"
#include "rules/stages/StageRows.h"
#include "state/managers/PVPManager.h"
#include "ui/pvp/PVPWnd.h"
#include "ui/stages/StageAreaWnd.h"
#include "ui/widgets/info/StageBanBlock.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

RECORD_FIELDS("PVPBtnSet.LimitObj", PVPBtnSet::LimitObj, _obj, _text)
COMPONENT_FIELDS(PVPBtnSet, _btn, _name, _directions, _time, _timeObj, _tip, _limitIn, _limitOut)
COMPONENT_FIELDS(PVPSelectWnd, _titleText, _backText, _btnSets, _noSets)
const WindowSetup PVPSelectWnd::Setup {.Template = "Assets/Bundles/GUI/PVP/PVPSelectWnd", .On = Layer::Main};

static constexpr uint32_t kDuel = 16001, kRelay = 16002, kBack = 16003, kTimeLeft = 7037, kEntryOver = 7038, kNameAndPart = 7212,
                          kHeroesOnly = 11529, kRarityOnly = 11530;

void PVPBtnSet::OnCreated() {
    _btn->Click.Add({this, [this] { PVPWnd::Create(nullptr, _pvpOpenData->Id, {}); }});
}

void PVPBtnSet::LimitObj::SetData(const StageLimitTypeCheck& limit) const {
    const Text words = StageBanBlock::GetLimitStrSingle(limit);
    _obj->Show(!words.IsEmpty());
    _text->text = words + GetString(limit.LimitRares.IsEmpty() ? kHeroesOnly : kRarityOnly);
}

void PVPBtnSet::SetData(const Ref<PVPOpenData>& openData) {
    Show(bool(openData));
    if (!openData) return;
    _pvpOpenData = openData;
    const Row<PVPSetSetting> set = Tables().PVPSets.Find(openData->Id);
    _name->text = set->Title;
    _directions->text = set->Directions;
    const Row<StageSetting> stage = Tables().Stage.Find(set->StageId);
    _limitIn.SetData(stage ? stage->LimitInTypeCheck : StageLimitTypeCheck());
    _limitOut.SetData(stage ? stage->LimitOutTypeCheck : StageLimitTypeCheck());

    const DateTime end = openData->EnterEndTime, now = GData::ServerTime();
    const bool isEndless = end.Year() == 1, isOver = !isEndless && now >= end;
    _timeObj->Show(!isEndless);
    const Text left = FormatString(kTimeLeft, TimeLeftText((isOver ? openData->EndTime : end) - now));
    _time->text = isOver ? FormatString(kNameAndPart, GetString(kEntryOver), left) : left;
    _tip->Show(!isOver && Service<PVPManager>().GetPVPTimes(openData->Id) != 0);
}

void PVPSelectWnd::SetData(PVPBattleType battleType) {
    _battleType = battleType;
    _titleText->text = GetString(battleType == PVPBattleType::_3v3 ? kRelay : kDuel);
    _backText->text = GetString(kBack);
    const Array<Ref<PVPOpenData>> sets = Service<PVPManager>().GetPVPOpenDatas(battleType);
    for (uint32_t i = 0; i < _btnSets.Count(); ++i) _btnSets[i]->SetData(i < sets.Count() ? sets[i] : nullptr);
    _noSets->Show(sets.IsEmpty());
}

void PVPSelectWnd::Back() {
    StageAreaWnd::Create();
}

}  // namespace game
