#pragma once

#include "engine/scene/SceneObject.h"
#include "ui/residents/ResidentFacts.h"

namespace game {

/// What a room is called, what heroes gain there, and how many there are.
class ResidentTitle final : public Component {
    COMPONENT(ResidentTitle)

public:
    void SetData(Row<ResidentSetting> xml);

private:
    Array<Handle<SceneObject>> _typeObjs;  // favourability, experience
    Handle<Label> _name, _heroNum;
};

/// The two buttons of a room: who stays there, and what they have earned.
class ResidentButtons final : public Component {
    COMPONENT(ResidentButtons)

public:
    Action<> SelectHero, GetAward;

    /// Shows what is possible now. Call it regularly.
    void UpdateTimeInfo(Row<ResidentSetting> xml);

protected:
    void OnCreated() override;

private:
    Handle<Button> _selectHeroBtn, _getAwardBtn;
    Handle<SceneObject> _selectHeroMask, _getAwardMask, _getAwardTip;
    Handle<Label> _getAwardBtnText, _selectHeroCDTime, _getAwardCDTime;
};

}  // namespace game
