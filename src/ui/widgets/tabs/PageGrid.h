#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// A dot for each page; the one of the current page is marked. Setting the page from code never calls the owner.
class PageBox : public Component {
    COMPONENT(PageBox)

public:
    /// Runs when another dot is clicked: turns to that page and returns true, or refuses. Without it, the dots let presses through.
    using IndexChangeCall = Func<bool(int32_t)>;

    /// The last page is followed by the first.
    bool IsSycle = true;

    int32_t SelectIndex() const { return _selectIndex; }
    int32_t Count() const { return static_cast<int32_t>(_boxes.Count()); }
    /// When the current page is gone, no dot is marked.
    void ResetCount(int32_t count);
    // False if there is no such page. `SetLast` goes to the page before.
    bool SetIndex(int32_t tarIndex);
    bool SetNext() { return Step(1); }
    bool SetLast() { return Step(-1); }

protected:
    /// Begins anew, at the first page.
    void Build(const Handle<SceneObject>& pageTrans, int32_t count, IndexChangeCall indexChangeCall);

private:
    struct BoxUnit {
        Handle<SceneObject> _bgPic, _onPic;
    };

    Handle<SceneObject> _boxBgPic, _boxOnPic, _pageTrans;
    Array<BoxUnit> _boxes;
    int32_t _selectIndex = 0;
    IndexChangeCall _indexChangeCall;

    bool Step(int32_t by);
    void ClickBox(int32_t index);
};

/// Puts the dots into a row of the owner's. Its template is `@Assets/Bundles/GUI/Widgets/PageGrid`.
class PageGrid final : public PageBox {
    COMPONENT(PageGrid)

public:
    static Handle<PageGrid> InitDuplicate(const Handle<PageGrid>& pattern, const Handle<SceneObject>& tarLayout, int32_t count,
                                          IndexChangeCall indexChangeCall = {});
    /// Destroys whatever was in the row.
    void SetData(const Handle<SceneObject>& tarLayout, int32_t count, IndexChangeCall indexChangeCall);
};

/// Dots that bring their own row.
class PageGridHorizontal final : public PageBox {
    COMPONENT(PageGridHorizontal)

public:
    void SetData(int32_t count, IndexChangeCall indexChangeCall) { Build(_tarLayout, count, std::move(indexChangeCall)); }

private:
    Handle<SceneObject> _tarLayout;
};

}  // namespace game
