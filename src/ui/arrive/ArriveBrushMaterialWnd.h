#pragma once

#include "ui/shared/stages/ChallengeAreasWnd.h"

namespace game {

class ArriveScenery;
class ResShowObj;
struct ArriveBrushMaterialSetting;

using ArriveBrushMaterialAreaObj = ChallengeAreaTab;
using ArriveBrushMaterialStageObj = StageChallengeObj;

/// The stages of an event for materials, with a tab for each area.
class ArriveBrushMaterialWnd final : public ChallengeAreasWnd {
    COMPONENT(ArriveBrushMaterialWnd)

public:
    static const WindowSetup Setup;
    /// Opens at the area of the stage that was fought, if any.
    static void Create(Row<ArriveBrushMaterialSetting> xml, const std::optional<OpenStageMapInfo>& info = {});
    /// For `ReturnTo`.
    static void OpenAfterBattle(const BattleOutcome& outcome, Row<ArriveBrushMaterialSetting> xml);
    static Array<Text> Assets(Row<ArriveBrushMaterialSetting> xml, const std::optional<OpenStageMapInfo>& info);
    void SetData(Row<ArriveBrushMaterialSetting> xml, const std::optional<OpenStageMapInfo>& info);

protected:
    /// `SetData` plays the event's own music.
    void PlayMusic() override {}

private:
    Handle<ArriveScenery> _scenery;
    Handle<Label> _titleText;
    Array<Handle<ResShowObj>> _resShowObjs;
    Handle<ArriveBrushMaterialAreaObj> _areaTemplate;

    void AddAreas(const ArriveBrushMaterialSetting& xml);
    void SetRes(const ArriveBrushMaterialSetting& xml, const Ref<ReturnTarget>& wayBack);
};

}  // namespace game
