#pragma once

#include "core/Prelude.h"
#include "engine/template/Template.h"

namespace game {

struct ExpeditionSetting;
struct ExpeditionStageSetting;

/// The seven templates of an expedition's theme. One that its folder lacks is null and not shown.
struct WndPreLoadTheme {
    using Chests = std::array<Asset<Template>, 3>;

    Asset<Template> Bg, Platform1, Platform2;
    Chests TreasureObjs;
    Asset<Template> ReportBgObj;

    /// For the `Assets` of a window.
    static Array<Text> Paths(const ExpeditionSetting& expeditionXml);
    static Text ReportBgPath(const ExpeditionSetting& expeditionXml);
    static WndPreLoadTheme LoadTheme(const ExpeditionSetting& expeditionXml, const std::function<Asset<Template>(const Text&)>& loaded);
};

/// The chest on a platform.
class TreasureSet {
public:
    TreasureSet() = default;
    TreasureSet(WndPreLoadTheme::Chests looks, Handle<SceneObject> parent);

    /// `typeValue` is the chest's look, 1 to 3. Any other value means 1.
    void SetActive(bool active, uint32_t typeValue, bool isOpen = false);
    /// The chest's position in the world and its size. Nothing if its template lacks the parts.
    std::optional<std::pair<Vector3, Vector2>> TreasurePosSize() const;

private:
    WndPreLoadTheme::Chests _looks;
    Handle<SceneObject> _parent, _obj, _openObj, _closeObj;
    uint32_t _typeValue = 0;

    void PutLook(uint32_t typeValue);
};

/// Shows and hides the platforms of the map: the present one, the floor above and two below. The window's controller moves them.
struct WndGroundAniSet {
    Handle<SceneObject> _ground_Up_Left, _ground_Up_Right, _ground_Start, _ground_Medal_Left, _ground_Medal_Right, _ground_Down_Left,
        _ground_Down_Middle, _ground_Down_Right, _ground_Boss;

    void SetTheme(const WndPreLoadTheme& wndPreLoadTheme);
    void InitTreasure(const WndPreLoadTheme::Chests& looks, const Handle<SceneObject>& infoArea);
    /// For the stage that the run has reached. `treasureGet` opens its chest.
    void SetUp(const ExpeditionStageSetting& expeditionStageXml, bool lastSelectLeft, bool treasureGet);
    /// For the way down to the next stage.
    void SetDown(bool selectLeft, const ExpeditionStageSetting& expeditionStageXml);
    RECORD(WndGroundAniSet)

private:
    Handle<SceneObject> _treasureInfoArea;
    TreasureSet _startSet, _leftSet, _rightSet;

    Array<Handle<SceneObject>> SmallPlatforms() const;
};

}  // namespace game
