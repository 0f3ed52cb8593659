#pragma once

#include "core/GData.h"
#include "core/Widgets.h"
#include "tests/client/TestClient.h"

namespace game {

/// For tests of widgets without a window.
class WidgetClient : public TestClient {
protected:
    /// Owns the actions of the test.
    Owner Caller;

    /// Puts a layout on the screen and returns its first `T`.
    template <class T>
    Handle<T> Put(std::string_view layout) {
        Handle<SceneObject> copy = Duplicate(_layouts.emplace_back(Template::Parse(layout, "Assets/Page.xml"))->Root(), GData::MainCanvas);
        Settle();
        return copy->Below<T>(true);
    }
    /// The text of a label, seen or not.
    static Text Written(const Handle<Component>& owner, std::string_view field) { return FieldOf<Label>(owner, field)->text; }
    static bool IsOn(const Handle<Component>& owner, std::string_view field) { return Widget(owner, field)->IsShown(); }

private:
    std::vector<Asset<Template>> _layouts;
};

}  // namespace game
