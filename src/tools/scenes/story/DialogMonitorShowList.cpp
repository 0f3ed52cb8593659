#include "tools/scenes/story/DialogMonitorShowList.h"

#include "core/Widgets.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/TextInput.h"
#include "tools/sources/StepTable.h"

namespace game {

COMPONENT_FIELDS(ShowParameter, _title, _input, _dropdown)
COMPONENT_FIELDS(DialogMonitorShowList, _showType, _parameters, _delay, _setBtn, _resetBtn, _deleteBtn, _insertBtn)

static const StepKind& KindOf(ShowType showType) {
    static constexpr StepKind none {};
    const StepKind* kind = FindStepKind(NameOf(showType));
    return kind ? *kind : none;
}

void ShowParameter::OnCreated() {
    _dropdown->Changed.Add({this, [this](int32_t index) { OnDropdown.Raise(index); }});
}

void ShowParameter::SetData(const StepColumn& column, const Text& value) {
    Show(!column.Title.empty());
    _title->text = column.Title;
    _define = column.Defines;
    _input->Show(!_define);
    _dropdown->Show(_define);
    SetText(value);
    if (!_define) return;
    _dropdown->options = Empty;
    for (const PickEntry& entry : _define->All()) _dropdown->options.Add(entry.Label);
    _dropdown->SetSilently(std::max(DialogMonitorShowList::FindDefineIndex(*_define, value), 0));
}

void ShowParameter::SetText(const Text& value) {
    _input->SetSilently(value);
}

Text ShowParameter::Value() const {
    return _define ? Text(_define->All()[static_cast<size_t>(_dropdown->Index())].Value) : _input->Text();
}

// The editor

void DialogMonitorShowList::OnCreated() {
    for (const MemberInfo& member : TypeOf<ShowType>().Members) {
        _showTypeOptions.Add(static_cast<ShowType>(member.Value));
        _showType->options.Add(ToString(_showTypeOptions.Last()));
    }
    _showType->Changed.Add({this, [this](int32_t index) {
        _currentShowType = _showTypeOptions[static_cast<size_t>(index)];
        SetParameters();
    }});
    _setBtn->Click.Add({this, &DialogMonitorShowList::SetBtnClick});
    _resetBtn->Click.Add({this, &DialogMonitorShowList::ResetFromXml});
    _deleteBtn->Click.Add({this, [this] { onClickDelete(); }});
    _insertBtn->Click.Add({this, [this] { onClickInsert(); }});
}

void DialogMonitorShowList::SetData(const Ref<DialogShowSetting>& xml) {
    Xml = xml;
    ResetFromXml();
}

void DialogMonitorShowList::ResetFromXml() {
    if (!Xml) return;
    _currentShowType = Xml->Show;
    for (int i = 0; i < ParameterCount; ++i) _currentParameters[static_cast<size_t>(i)] = Xml->Parameter(i + 1);
    _currentDelay = Xml->Delay;
    _showType->SetSilently(_showTypeOptions.IndexOf(_currentShowType));
    _delay->SetText(Format("{0}", _currentDelay));
    SetParameters();
}

void DialogMonitorShowList::SetParameters() {
    const StepKind& kind = KindOf(_currentShowType);
    for (size_t i = 0; i < ParameterCount; ++i) _parameters[i]->SetData(kind.Columns[i], _currentParameters[i]);
}

void DialogMonitorShowList::SetBtnClick() {
    for (size_t i = 0; i < ParameterCount; ++i) {
        _currentParameters[i] = KindOf(_currentShowType).Columns[i].Title.empty() ? Text("") : _parameters[i]->Value();
    }
    if (float delay; TryParse(_delay->Value(), delay)) _currentDelay = delay;
    Xml->Show = _currentShowType;
    for (int i = 0; i < ParameterCount; ++i) Xml->Parameter(i + 1) = _currentParameters[static_cast<size_t>(i)];
    Xml->Delay = _currentDelay;
    onClickSet();
}

// The writers' table

Text DialogMonitorShowList::ToString(ShowType showType) {
    const Text name = KindOf(showType).Name;
    return name.IsEmpty() ? Format("{0}", static_cast<int32_t>(showType)) : name;
}

Text DialogMonitorShowList::ToGroupString(ShowType showType) {
    return KindOf(showType).Group;
}

std::optional<ShowType> DialogMonitorShowList::ParseShowType(const Text& text) {
    if (int64_t value = 0; ParseMember(TypeOf<ShowType>(), text, value)) return static_cast<ShowType>(value);
    const auto kinds = StepKinds();
    const auto kind = std::ranges::find(kinds, text.View(), &StepKind::Name);
    return kind == kinds.end() ? std::nullopt : ParseShowType(kind->Member);
}

int32_t DialogMonitorShowList::FindDefineIndex(const PickList& define, std::string_view input) {
    const auto entries = define.All();
    const auto entry = std::ranges::find(entries, input, &PickEntry::Value);
    return entry == entries.end() ? -1 : static_cast<int32_t>(entry - entries.begin());
}

Text DialogMonitorShowList::ParameterToCopy(const Text& parameter) {
    return parameter.IsEmpty() ? Text("") : "\"" + parameter.Replace("\"", "\"\"") + "\"";
}

Text DialogMonitorShowList::GetParameter(const StepColumn& column, const Text& input) {
    if (column.Title.empty()) return "";
    if (!column.Defines) return input.IsEmpty() ? Text("\"\"") : ParameterToCopy(input);
    const int32_t index = FindDefineIndex(*column.Defines, input);
    return index < 0 ? Text("") : ParameterToCopy(column.Defines->All()[static_cast<size_t>(index)].Label);
}

void DialogMonitorShowList::AppendCopyLine(std::string& lines, uint32_t groupId, const DialogShowSetting& xml) {
    lines +=
        Format("{0}\t{1}\t{2}\t{3}", groupId, xml.Id, ToGroupString(xml.Show), xml.Show == ShowType::None ? Text("") : ToString(xml.Show));
    for (int i = 0; i < ParameterCount; ++i) {
        lines += '\t';
        lines += GetParameter(KindOf(xml.Show).Columns[i], xml.Parameter(i + 1));
    }
    lines += '\t';
    if (xml.Delay != 0) lines += Format("{0}", xml.Delay);
    lines += '\n';
}

}  // namespace game
