#pragma once

#include "engine/render/Sprite.h"
#include "settings/ParameterSetting.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/widgets/time/RunningLine.h"

namespace game {

enum class ArriveOpenCycle : uint8_t;
struct ArriveSetting;
class ResShowObj;

/// An area with raids that are always there, on some days of the week or on all.
class PermanentRaidBtn final : public Component {
    COMPONENT(PermanentRaidBtn)

public:
    void SetData(DateTime utcNow);
    /// Null when its parameter names none.
    const Row<ArriveSetting>& ArriveXml() const { return _arriveXml; }

    /// On which days it opens, for an area that is closed today.
    static Text LockText(const Array<ArriveOpenCycle>& openCycle);

protected:
    void OnCreated() override;

private:
    /// The parameter that names the area.
    ParameterDefine _paramterDefine {};
    Asset<SpriteAtlas> _itemSmallAtlas;
    Handle<Button> _btn;
    Handle<SceneObject> _lockArea, _costArea;
    Handle<Label> _name, _lockText, _score, _costName, _costAmount;
    Handle<Image> _costIcon;
    Row<ArriveSetting> _arriveXml;

    static Text OpenCycleToText(ArriveOpenCycle day);
    void ClickBtn();
};

/// The areas with raids that are always there.
class PermanentRaidWnd final : public ScreenWindow {
    COMPONENT(PermanentRaidWnd)

public:
    using BtnStage = PermanentRaidBtn;

    static const WindowSetup Setup;
    static void Create();
    void SetData();

protected:
    void OnCreated() override;
    void OnOutdated() override { ShowAreas(); }
    /// To the hub.
    void Back() override;

private:
    Array<Handle<PermanentRaidBtn>> _raidBtns;
    Handle<ResShowObj> _exchangeItem;
    Handle<PeriodActivityShow> _periodActivityShow;
    Handle<Button> _rescueBtn, _rewardBtn;

    void ShowAreas();
};

}  // namespace game
