#include "ui/shared/help/HelpListWnd.h"

#include "core/Widgets.h"
#include "settings/SmallRows.h"
#include "ui/shared/help/HelpWnd.h"
#include "ui/widgets/tabs/FoldGroup.h"

namespace game {

COMPONENT_FIELDS(HelpListSubObj, _btn, _text)

void HelpListSubObj::SetData(const Text& title, Action<> click) {
    _text->text = title;
    _btn->Click.Add(std::move(click));
    Show();
}

COMPONENT_FIELDS(HelpListObj, _fold, _titleText, _subTemplate)

void HelpListObj::SetData(uint32_t groupId, const Text& title) {
    _groupId = groupId;
    _titleText->text = title;
    _fold->Changed.Add({this, [this](bool) { CreateSubs(); }});
    Show();
}

void HelpListObj::CreateSubs() {
    if (std::exchange(_subCreate, true)) return;
    std::map<uint32_t, Text> titles;
    for (Row<HelpSetting> row : Tables().Help) {
        if (row->GroupId == _groupId) titles.try_emplace(row->SubGroupId, row->SubTitle);
    }
    for (const auto& [subGroupId, title] : titles) {
        Duplicate(_subTemplate, _fold->Body())->SetData(title, {this, [this, subGroupId] { HelpWnd::Create(_groupId, subGroupId, 0); }});
    }
}

COMPONENT_FIELDS(HelpListWnd, _groupTemplate, _content)
const WindowSetup HelpListWnd::Setup {.Template = "Assets/Bundles/GUI/HelpWnd/HelpListWnd", .On = Layer::Front};

void HelpListWnd::Create() {
    Open<HelpListWnd>();
}

void HelpListWnd::SetData() {
    std::set<uint32_t> listed;
    for (Row<HelpSetting> row : Tables().Help) {
        if (row->HelpShow && listed.insert(row->GroupId).second) Duplicate(_groupTemplate, _content)->SetData(row->GroupId, row->Title);
    }
}

}  // namespace game
