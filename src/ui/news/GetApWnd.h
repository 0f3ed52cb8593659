#pragma once

#include "core/Busy.h"
#include "core/Window.h"
#include "protocol/Account.h"
#include "rules/account/PlayerGetAP.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

/// One gift of the day.
class GetAPObj final : public ListCell {
    COMPONENT(GetAPObj)

public:
    void SetData(const PlayerGetAPData& gift);
    /// The gifts are counted from 1.
    int32_t FlagIndex() const { return DataIndex() + 1; }

protected:
    /// The gift's hour may come at any time.
    void OnFrame() override { ShowState(); }

private:
    Handle<SceneObject> _getBtnMask, _getMask;
    Handle<Label> _getTime, _getAmount;
    PlayerGetAPData _gift;

    void ShowState();
};

/// The day's gifts of stamina.
class GetApWnd final : public Window {
    COMPONENT(GetApWnd)

public:
    static const WindowSetup Setup;
    static void Create();
    void SetData();

    /// The gifts of today; null when there are none.
    static Ref<PlayerGetAPWithTime> Schedule();
    /// `Success` when it can be taken now.
    static M2C_GetDailyAP::ResultType StateOf(const PlayerGetAPData& gift, int32_t flagIndex);

protected:
    void OnOutdated() override { ShowGifts(); }

private:
    Handle<ScrollList> _scroller;
    Handle<GetAPObj> _cellTemplate;
    ListView<PlayerGetAPData, GetAPObj> _getAPDatas;
    Busy _busy;

    void ShowGifts();
    void GetAPObjBack(const PlayerGetAPData& gift, GetAPObj& row);
    void GetDailyAPRecv(Ref<M2C_GetDailyAP> reply);
};

/// The stamina before and after a gift.
class GetAPResultWnd final : public Window {
    COMPONENT(GetAPResultWnd)

public:
    static const WindowSetup Setup;
    static void Create(int32_t oldAp, int32_t nowAp);
    void SetData(int32_t oldAp, int32_t nowAp);

private:
    Handle<Label> _oldAp, _nowAp;
};

}  // namespace game
