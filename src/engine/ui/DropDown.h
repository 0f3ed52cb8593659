#pragma once

#include "engine/ui/Control.h"
#include "engine/ui/Label.h"

namespace engine {

/// One of several texts, picked from a list that opens on a click.
class DropDown final : public Control {
    COMPONENT(DropDown)

public:
    Array<Text> options;
    /// Shows the selected text. One is made where there is none.
    OptionalHandle<Label> label;
    /// Hidden patterns: a copy of `list` opens, and in it a copy of `entry` for each option. That is a button with a label and perhaps a
    /// "mark" for the selected one. Its parent hangs from the top of the list, or of something in it that scrolls.
    OptionalHandle<SceneObject> list, entry;
    Event<int32_t> Changed;

    int32_t Index() const { return _index; }
    void SetIndex(int32_t index);
    void SetSilently(int32_t index) { _index = index; }
    /// Empty when the index is that of no option.
    Text SelectedText() const;
    /// For the back key: closes the list that is open; false when none is.
    static bool CloseOpen();

protected:
    void OnCreated() override;
    void OnLateFrame() override;
    void OnHidden() override;
    void OnClick() override;

private:
    int32_t _index = 0;
    Handle<SceneObject> _open;
    static inline Handle<SceneObject> _lastOpen;

    void MakePlainLabel();
    void MakePlainList();
    void Open();
    void AddEntry(const Handle<SceneObject>& pattern, int32_t index);
    void Place(SceneObject& shown, const SceneObject& canvas, float height) const;
    void Close();
};

}  // namespace engine
