#pragma once

#include "ui/gifts/GiftList.h"
#include "ui/widgets/selectors/EditCopy.h"

namespace game {

/// Asks how to filter and sort the gift box. The order is stored for later visits.
class GiftBoxSortWnd final : public EditCopy<GiftBoxSortData> {
    COMPONENT(GiftBoxSortWnd)

public:
    static const WindowSetup Setup;
    static void Create(const GiftBoxSortData& sortData, Action<GiftBoxSortData> callBack);
    void SetData(const GiftBoxSortData& sortData);

private:
    Handle<SceneObject> _filters, _sorts, _orders;
};

}  // namespace game
