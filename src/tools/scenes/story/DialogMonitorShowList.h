#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"
#include "ui/story/script/DialogSettingContext.h"

namespace game {

struct PickList;
struct StepColumn;

/// A value of a step, with the title that the writers' table gives it: written freely, or picked from a list.
class ShowParameter final : public Component {
    COMPONENT(ShowParameter)

public:
    Event<int32_t> OnDropdown;

    void SetData(const StepColumn& column, const Text& value);
    void SetText(const Text& value);
    /// The value as scripts store it.
    Text Value() const;

protected:
    void OnCreated() override;

private:
    Handle<Label> _title;
    Handle<TextInput> _input;
    Handle<DropDown> _dropdown;
    const PickList* _define = nullptr;
};

/// The editor of one step. Nothing changes in the step until the writer presses Set.
class DialogMonitorShowList final : public Component {
    COMPONENT(DialogMonitorShowList)

public:
    static constexpr int ParameterCount = 10;

    Ref<DialogShowSetting> Xml;
    Action<> onClickSet, onClickDelete, onClickInsert;

    void SetData(const Ref<DialogShowSetting>& xml);
    void ResetFromXml();

    // The writers' table

    /// The name of a kind; its number if the table lacks it.
    static Text ToString(ShowType showType);
    static Text ToGroupString(ShowType showType);
    /// Reads that name, a member's name or a number; none for any other text.
    static std::optional<ShowType> ParseShowType(const Text& text);
    /// -1 when the list lacks the value.
    static int32_t FindDefineIndex(const PickList& define, std::string_view input);
    /// The parameter in a copied line.
    static Text GetParameter(const StepColumn& column, const Text& input);
    /// Adds the step as a line of 15 fields.
    static void AppendCopyLine(std::string& lines, uint32_t groupId, const DialogShowSetting& xml);
    /// Puts a text in quotes, so that it may hold anything.
    static Text ParameterToCopy(const Text& parameter);

protected:
    void OnCreated() override;

private:
    Handle<DropDown> _showType;
    Array<Handle<ShowParameter>> _parameters;
    Handle<ShowParameter> _delay;
    Handle<Button> _setBtn, _resetBtn, _deleteBtn, _insertBtn;

    Array<ShowType> _showTypeOptions;
    ShowType _currentShowType {};
    std::array<Text, ParameterCount> _currentParameters;
    float _currentDelay = 0;

    void SetParameters();
    void SetBtnClick();
};

}  // namespace game
