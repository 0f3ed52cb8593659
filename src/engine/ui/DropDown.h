#pragma once

#include "engine/ui/Control.h"
#include "engine/ui/Label.h"

namespace engine {

/// One of several texts, picked from a list that opens on a click.
class DropDown final : public Control {
    COMPONENT(DropDown)

public:
    Array<Text> options;
    /// Shows the selected text; the entries of the list look like it. One is made where there is none.
    Handle<Label> label;
    Event<int32_t> Changed;

    int32_t Index() const { return _index; }
    void SetIndex(int32_t index);
    void SetSilently(int32_t index) { _index = index; }
    /// Empty when the index is that of no option.
    Text SelectedText() const;

protected:
    void OnCreated() override;
    void OnLateFrame() override;
    void OnHidden() override;
    void OnClick() override;

private:
    int32_t _index = 0;
    Handle<SceneObject> _list;

    void Open();
    /// Of the list, at a place in the field's own space.
    Handle<SceneObject> AddPart(const Text& name, const Rect& place);
    void Close();
};

}  // namespace engine
