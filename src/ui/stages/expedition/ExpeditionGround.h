#pragma once

#include "core/Prelude.h"
#include "engine/template/Template.h"

namespace game {

struct ExpeditionSetting;
struct ExpeditionStageSetting;

/// The seven templates of an expedition's theme. One that the folder lacks is empty, and is left out wherever it would show.
struct WndPreLoadTheme {
    using Chests = std::array<Asset<Template>, 3>;

    Asset<Template> Bg, Platform1, Platform2;
    Chests TreasureObjs;
    Asset<Template> ReportBgObj;

    /// For the `Assets` of a window, which loads them and gives them back.
    static Array<Text> Paths(const ExpeditionSetting& expeditionXml);
    static Text ReportBgPath(const ExpeditionSetting& expeditionXml);
    static WndPreLoadTheme LoadTheme(const ExpeditionSetting& expeditionXml, const std::function<Asset<Template>(const Text&)>& loaded);
};

/// The place of a chest on a platform.
class TreasureSet {
public:
    TreasureSet() = default;
    TreasureSet(WndPreLoadTheme::Chests looks, Handle<SceneObject> parent);

    /// A look other than 1 to 3 is the first.
    void SetActive(bool active, uint32_t typeValue, bool isOpen = false);
    /// The place in the world and the size of the chest; none for one that lacks its parts.
    std::optional<std::pair<Vector3, Vector2>> TreasurePosSize() const;

private:
    WndPreLoadTheme::Chests _looks;
    Handle<SceneObject> _parent, Obj, OpenObj, CloseObj;
    uint32_t _typeValue = 0;

    void PutLook(uint32_t typeValue);
};

/// The platforms of the map: the present one, the floor above and two below. It decides which are there; the window's controller
/// moves them.
struct WndGroundAniSet {
    Handle<SceneObject> _ground_Up_Left, _ground_Up_Right, _ground_Start, _ground_Medal_Left, _ground_Medal_Right, _ground_Down_Left,
        _ground_Down_Middle, _ground_Down_Right, _ground_Boss;

    void SetTheme(const WndPreLoadTheme& wndPreLoadTheme);
    void InitTreasure(const WndPreLoadTheme::Chests& looks, const Handle<SceneObject>& infoArea);
    /// The run stands at this stage.
    void SetUp(const ExpeditionStageSetting& expeditionStageXml, bool lastSelectLeft, bool treasureGet);
    /// It moves on to this one.
    void SetDown(bool selectLeft, const ExpeditionStageSetting& expeditionStageXml);
    RECORD(WndGroundAniSet)

private:
    Handle<SceneObject> _treasureInfoArea;
    TreasureSet startSet, leftSet, rightSet;

    Array<Handle<SceneObject>> SmallPlatforms() const;
};

}  // namespace game
