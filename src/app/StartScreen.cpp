#include "app/StartScreen.h"

#include "engine/scene/Duplicate.h"
#include "libs/utilities/Format.h"

namespace game {

COMPONENT_FIELDS(StartAlert, _title, _comment, _sureText, _sureBtn, _cancelBtn)
COMPONENT_FIELDS(LanternRow, _name, _place, _dark, _lit, _lightBtn)
COMPONENT_FIELDS(StartScreen, _list, _row, _alert, _count)

namespace {

constexpr Text places[] {
    "by the mill",    "at the old bridge",     "under the linden tree", "on the market square", "above the baker's door", "beside the well",
    "at the harbour", "along the garden wall", "in the school yard",    "on the watchtower",    "next to the smithy"};

}  // namespace

void StartAlert::OnCreated() {
    _sureBtn->Click.Add({this, [this] {
                             Object().Destroy();
                             std::exchange(_answer, {})();
                         }});
    _cancelBtn->Click.Add({this, [this] { Object().Destroy(); }});
}

void StartAlert::SetData(const Text& title, const Text& comment, const Text& sure, bool hasCancel, Action<> answer) {
    _title->text = title;
    _comment->text = comment;
    _sureText->text = sure;
    _cancelBtn->Show(hasCancel);
    _answer = std::move(answer);
}

void LanternRow::OnCreated() {
    _lightBtn->Click.Add({this, [this] { LightClick.Raise(DataIndex()); }});
}

void LanternRow::SetData(int number, bool isLit) {
    _name->text = Format("Lantern {0}", number + 1);
    _place->text = places[static_cast<size_t>(number) % std::size(places)];
    _dark->Show(!isLit);
    _lit->Show(isLit);
    _lightBtn->Show(!isLit);
}

void StartScreen::OnCreated() {
    _list->SetSource(this);
    _count->text = "all dark";
}

Routine StartScreen::OnStart() {
    Duplicate(_alert, Object())
        ->SetData("Good evening", "It is getting dark in Lindenhall, and a thousand lanterns wait. Would you light the first ones?",
                  "Gladly", false, {});
    return {};
}

Handle<ListCell> StartScreen::CellAt(ScrollList& list, int index) {
    auto row = list.Take(_row);
    if (!std::exchange(row->Initialised, true)) row->LightClick.Add({this, &StartScreen::AskToLight});
    row->SetData(index, _isLit[static_cast<size_t>(index)]);
    return row;
}

void StartScreen::AskToLight(int number) {
    Duplicate(_alert, Object())
        ->SetData(Format("Lantern {0}", number + 1), "It has oil for one night. Light it now?", "Light it", true,
                  {this, [this, number] { Light(number); }});
}

void StartScreen::Light(int number) {
    _isLit[static_cast<size_t>(number)] = true;
    _count->text = Format("{0} of {1} lit", std::ranges::count(_isLit, true), _isLit.size());
    _list->Rebind();
}

}  // namespace game
