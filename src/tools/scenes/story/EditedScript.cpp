#include "tools/scenes/story/EditedScript.h"

#include "libs/settings/XmlSettingSerializer.h"
#include "tools/scenes/story/DialogMonitorShowList.h"
#include "tools/sources/StepTable.h"

#include <set>

namespace game {

namespace {

EditedScript::Step NewStep(uint32_t id) {
    auto step = New<DialogShowSetting>();
    step->Id = id;
    return step;
}

/// The enumeration from which a pick list chooses; null if it is unknown.
const TypeInfo* EnumerationOf(const PickList& list) {
    const auto types = AllTypes();
    auto type = std::ranges::find_if(types, [&](const TypeInfo* type) { return type->Name == "NX.Dialog." + Text(list.Enumeration); });
    return type == types.end() ? nullptr : *type;
}

/// Replaces the names of members by their numbers: files may have both.
void NumberParameters(DialogShowSetting& step) {
    const StepKind* kind = FindStepKind(NameOf(step.Show));
    for (int i = 0; kind && i < DialogMonitorShowList::ParameterCount; ++i) {
        Text& parameter = step.Parameter(i + 1);
        const TypeInfo* type = kind->Columns[i].Defines ? EnumerationOf(*kind->Columns[i].Defines) : nullptr;
        int64_t value = 0;
        if (type && !parameter.IsEmpty() && ParseMember(*type, parameter, value)) parameter = Format("{0}", value);
    }
}

}  // namespace

Array<DialogShowSetting> ValuesOf(const EditedScript::Steps& steps) {
    Array<DialogShowSetting> values = Empty;
    for (const EditedScript::Step& step : steps) values.Add(*step);
    return values;
}

void EditedScript::Read(std::string_view shows, std::string_view texts) {
    Steps showXmls = Empty;
    Array<DialogTextSetting> textXmls = Empty;
    // Not through SettingIO, which leaves out rows without an id.
    XmlSettingSerializer(TypeOf<DialogShowSetting>()).ReadXml(shows, {"dialog_show.xml", "dialog_show"}, [&] {
        return showXmls.Emplace(New<DialogShowSetting>()).Address();
    });
    XmlSettingSerializer(TypeOf<DialogTextSetting>()).ReadXml(texts, {"dialog_text.xml", "dialog_text"}, [&] {
        return &textXmls.Emplace();
    });

    _showXmls = std::move(showXmls);
    _textXmls = std::move(textXmls);
    _frameShowXmls.clear();
    for (const Step& step : _showXmls) {
        NumberParameters(*step);
        _frameShowXmls[step->Id].Add(step);
    }
}

std::shared_ptr<DialogSettingContext> EditedScript::CreateContext() const {
    // A row without an id would end the load.
    Array<DialogShowSetting> shows = ValuesOf(_showXmls);
    Array<DialogTextSetting> texts = _textXmls;
    shows.RemoveIf([](const DialogShowSetting& step) { return step.Id == 0; });
    texts.RemoveIf([](const DialogTextSetting& text) { return text.Id == 0; });
    auto context = std::make_shared<DialogSettingContext>();
    context->LoadShowSetting(std::move(shows));
    context->LoadTextSetting(std::move(texts));
    return context;
}

Array<uint32_t> EditedScript::FrameIds() const {
    Array<uint32_t> ids = Empty;
    for (const auto& [id, steps] : _frameShowXmls) ids.Add(id);
    return ids;
}

EditedScript::Steps EditedScript::FrameOf(uint32_t id) const {
    auto frame = _frameShowXmls.find(id);
    return frame == _frameShowXmls.end() ? Steps(Empty) : frame->second;
}

// The way to a frame

std::optional<uint32_t> EditedScript::FrameBefore(uint32_t id) const {
    for (const Step& step : _showXmls) {
        if (step->Show != ShowType::InsertOption || !HasFrame(step->Id)) continue;
        for (const Text& target : {step->Parameter3, step->Parameter6, step->Parameter9}) {
            if (uint32_t next; TryParse(target, next) && next == id) return step->Id;
        }
    }
    if (id <= 1 || FrameOf(id - 1).IsEmpty()) return std::nullopt;
    return id - 1;
}

Array<DialogShowSetting> EditedScript::StepsBefore(uint32_t id) const {
    std::vector<uint32_t> way;
    std::set<uint32_t> met {id};
    for (auto before = FrameBefore(id); before; before = FrameBefore(*before)) {
        const bool isNew = met.insert(*before).second;
        if (!isNew) break;  // a choice leads back
        way.push_back(*before);
    }
    Array<DialogShowSetting> steps = Empty;
    for (uint32_t frame : way | std::views::reverse) steps.AddRange(ValuesOf(FrameOf(frame)));
    return steps;
}

// Changes

void EditedScript::DeleteFrame(uint32_t id) {
    _showXmls.RemoveIf([&](const Step& step) { return step->Id == id; });
    _frameShowXmls.erase(id);
}

void EditedScript::InsertFrame(uint32_t beforeId) {
    const auto first = std::ranges::find(_showXmls, beforeId, [](const Step& step) { return step->Id; });
    if (beforeId < 2 || first == _showXmls.end()) return;
    const uint32_t id = beforeId - 1;
    if (HasFrame(id)) return Log::Warning(Format("要插入的ID已存在, ID:{0}", id));
    const Step step = NewStep(id);
    _showXmls.Insert(static_cast<uint32_t>(first - _showXmls.begin()), step);
    _frameShowXmls[id] = {step};
}

void EditedScript::AppendFrame() {
    const uint32_t id = _frameShowXmls.empty() ? 1 : _frameShowXmls.rbegin()->first + 1;
    _frameShowXmls[id] = {_showXmls.Emplace(NewStep(id))};
}

void EditedScript::AppendStep(uint32_t frame) {
    uint32_t end = _showXmls.Count();
    while (end > 0 && _showXmls[end - 1]->Id != frame) --end;
    if (end == 0 || !HasFrame(frame)) return;
    const Step step = NewStep(frame);
    _showXmls.Insert(end, step);
    _frameShowXmls[frame].Add(step);
}

void EditedScript::InsertStep(const Step& before) {
    auto frame = _frameShowXmls.find(before->Id);
    const int32_t place = _showXmls.IndexOf(before);
    const int32_t placeInFrame = frame == _frameShowXmls.end() ? -1 : frame->second.IndexOf(before);
    if (place < 0 || placeInFrame < 0) return;
    const Step step = NewStep(before->Id);
    _showXmls.Insert(static_cast<uint32_t>(place), step);
    frame->second.Insert(static_cast<uint32_t>(placeInFrame), step);
}

void EditedScript::DeleteStep(const Step& step) {
    auto frame = _frameShowXmls.find(step->Id);
    if (frame == _frameShowXmls.end()) return;
    auto isIt = [&](const Step& other) { return other == step; };
    _showXmls.RemoveIf(isIt);
    frame->second.RemoveIf(isIt);
}

Text EditedScript::ToLines(uint32_t group) const {
    std::string lines;
    uint32_t last = 0;
    for (const Step& step : _showXmls) {
        if (last != 0 && step->Id != last) lines += '\n';
        last = step->Id;
        DialogMonitorShowList::AppendCopyLine(lines, group, *step);
    }
    return lines;
}

}  // namespace game
