#include "ui/widgets/progress/UnlockSystemWnd.h"

#include "core/Doors.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "engine/tween/Tween.h"
#include "rules/stages/StageRows.h"
#include "state/managers/Character.h"
#include "state/managers/StageManager.h"

namespace game {

COMPONENT_FIELDS(UnlockSystemWnd, _aniObj, _unlockText, _ta, _btn)
const WindowSetup UnlockSystemWnd::Setup {.Template = "Assets/Bundles/GUI/Common/UnlockSystemWnd", .Back = BackKey::Inert};

namespace {

using enum WndOpenType;

constexpr uint32_t kConditions = 26141, kStageCondition = 26142, kLevelCondition = 26143;

constexpr std::pair<WndOpenType, uint32_t> kAnnouncements[] {{公會, 26121},     {裝備, 26122},   {裝備強化, 26123},   {探索, 26124},
                                                             {PVP, 26125},      {塔, 26126},     {地下城, 26127},     {常駐RAID, 26128},
                                                             {極限傷害, 26129}, {派駐, 26130},   {會館工作, 26131},   {PVP3V3, 26132},
                                                             {主線HARD, 26133}, {主線VH, 26134}, {會館AP工作, 26135}, {神殿, 26136}};

}  // namespace

bool UnlockSystemWnd::IsWndOpen(WndOpenType wndOpenType) {
    return IsWndOpen(Service<Character>().Level(), wndOpenType);
}

bool UnlockSystemWnd::IsWndOpen(int32_t playerLv, WndOpenType wndOpenType) {
    Row<WndOpenSetting> row = Tables().WndOpenSettings.Find(wndOpenType);
    if (!row || (row->StageId != 0 && !Service<StageManager>().StageIsPass(row->StageId))) return false;
    return row->PlayerLv == 0 || std::cmp_greater_equal(playerLv, row->PlayerLv);
}

Text UnlockSystemWnd::ConditionsOf(WndOpenType wndOpenType) {
    Row<WndOpenSetting> row = Tables().WndOpenSettings.Find(wndOpenType);
    Text conditions = "";
    if (!row) return conditions;
    if (row->StageId != 0) {
        Row<StageSetting> stage = Tables().Stage.Find(row->StageId);
        conditions = FormatString(kStageCondition, stage ? stage->Chapter : Text());
    }
    if (row->PlayerLv != 0) conditions = conditions + (conditions.IsEmpty() ? "" : "\n") + FormatString(kLevelCondition, row->PlayerLv);
    return conditions;
}

void UnlockSystemWnd::LockBtnClickInfo(WndOpenType wndOpenType) {
    if (!Tables().WndOpenSettings.Find(wndOpenType)) return;
    AlertWnd::Create(Text(), FormatString(kConditions, ConditionsOf(wndOpenType)));
}

void UnlockSystemWnd::LockBtnClickInfo(StageDegreeType stageDegreeType) {
    if (stageDegreeType == StageDegreeType::Hard) LockBtnClickInfo(主線HARD);
    if (stageDegreeType == StageDegreeType::Very_Hard) LockBtnClickInfo(主線VH);
}

Array<WndOpenType> UnlockSystemWnd::GetShowOpenDatas(uint32_t firstClearStageId, int32_t oldLv, int32_t newLv) {
    Array<Row<WndOpenSetting>> rows;
    for (Row<WndOpenSetting> row : Tables().WndOpenSettings) {
        const bool meetsStage = row->StageId == 0 || row->StageId == firstClearStageId;
        const bool meetsLevel = row->PlayerLv == 0 || (std::cmp_less(oldLv, row->PlayerLv) && std::cmp_less_equal(row->PlayerLv, newLv));
        if ((row->StageId != 0 || row->PlayerLv != 0) && meetsStage && meetsLevel) rows.Add(row);
    }
    std::ranges::stable_sort(rows, std::greater(), [](Row<WndOpenSetting> row) { return row->Order; });
    Array<WndOpenType> opened = Empty;
    for (Row<WndOpenSetting> row : rows) opened.Add(row->Wnd);
    return opened;
}

void UnlockSystemWnd::Create(const Handle<UnlockSystemWnd>& pattern, const Array<WndOpenType>& showTypes, Action<> closeAction) {
    OpenFrom(pattern, closeAction, showTypes);
}

void UnlockSystemWnd::OnCreated() {
    _btn->Click.Add({this, &UnlockSystemWnd::BtnClic});
    _ta->Finished.Add({this, [this](Tween&) { _btn->Show(); }});
}

void UnlockSystemWnd::SetData(const Array<WndOpenType>& showTypes) {
    _showTypes = showTypes;
    if (_showTypes.IsEmpty()) return Close();
    ShowEntry();
}

void UnlockSystemWnd::ShowEntry() {
    _btn->Hide();
    SetText(_showTypes[_runIndex]);
    _aniObj->Hide();  // its tweens play each time it is shown
    _aniObj->Show();
}

void UnlockSystemWnd::SetText(WndOpenType type) {
    auto found = std::ranges::find(kAnnouncements, type, &std::pair<WndOpenType, uint32_t>::first);
    _unlockText->text = found == std::end(kAnnouncements) ? Text() : GetString(found->second);
}

void UnlockSystemWnd::BtnClic() {
    ++_runIndex;
    if (_runIndex < _showTypes.Count()) return ShowEntry();
    Doors::MainBarLocks();
    Close();
}

}  // namespace game
