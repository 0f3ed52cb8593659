#include "ui/team/TeamPages.h"

#include "core/Widgets.h"
#include "engine/ui/DropDown.h"
#include "settings/ParameterSetting.h"
#include "ui/widgets/tabs/TabButtonObj.h"

namespace game {

COMPONENT_FIELDS(TeamPage, _selectObj)
COMPONENT_FIELDS(TeamPageObj, _dropDown, _tabArea, _tabs)

static constexpr uint32_t kPageText = 6071;

void TeamPageObj::Initialization(bool withTab, Action<int32_t> tabCallBack, Action<int32_t> dropDownCallBack,
                                 Func<int32_t()> getSelectTeamId) {
    _tabCallBack = std::move(tabCallBack);
    _dropDownCallBack = std::move(dropDownCallBack);
    _getSelectTeamId = std::move(getSelectTeamId);
    _maxNum = GetParameter(ParameterDefine::Team_Amount);
    _tabArea->Show(withTab);
    for (int32_t i = 0; i < OnePageNum(); ++i) _tabs[i]->Initialization({this, [this, i] { TabBack(TabId(i)); }});
    const int32_t pages = (_maxNum + OnePageNum() - 1) / OnePageNum();
    for (int32_t page = 1; page <= pages; ++page) _dropDown->options.Add(FormatString(kPageText, page));
    _dropDown->Show(pages > 1);
    _dropDown->Changed.Add({this, &TeamPageObj::DropDownChange});
    UpdateObj();
}

void TeamPageObj::UpdateObj() {
    const int32_t page = std::max(_getSelectTeamId() - 1, 0) / OnePageNum();
    _dropDown->SetSilently(std::cmp_less(page, _dropDown->options.Count()) ? page : 0);
    UpdateTab();
}

int32_t TeamPageObj::TabId(int32_t index) const {
    return _dropDown->Index() * OnePageNum() + index + 1;
}

void TeamPageObj::UpdateTab() {
    for (int32_t i = 0; i < OnePageNum(); ++i) {
        _tabs[i]->Show(TabId(i) <= _maxNum);
        _tabs[i]->SetText(Format("{0}", TabId(i)));
        _tabs[i]->SetSelect(TabId(i) == _getSelectTeamId());
    }
}

void TeamPageObj::TabBack(int32_t tabId) {
    _tabCallBack(tabId);
    UpdateTab();
}

void TeamPageObj::DropDownChange(int32_t page) {
    UpdateTab();
    _dropDownCallBack(page);
}

}  // namespace game
