#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"
#include "ui/widgets/time/PeriodText.h"

namespace game {

class HeroPicShowObj;

/// The look of an event, from its table row.
struct ArriveLook {
    /// File names below LoadData/. The background is a picture or a template.
    Text Background, Logo;
    /// 0 for none.
    uint32_t HeroId = 0;
    Text Period;

    /// Takes an `ArriveSetting` or an `ArriveBrushMaterialSetting`.
    template <class Setting>
    static ArriveLook Of(const Setting& row) {
        ArriveLook look {.Background = row.Background, .Logo = row.Icon, .Period = EventPeriodText(row)};
        if constexpr (requires { row.HeroId; }) look.HeroId = row.HeroId;
        return look;
    }

    Text BackgroundPath() const;
    Text LogoPath() const;
    /// For the `Assets` of a window.
    Array<Text> Paths() const { return {BackgroundPath(), LogoPath()}; }
};

/// What the windows of an event have in common: the background, the logo, the period, and a hero who speaks when touched. What a layout
/// leaves out, or the row does not name, is not shown.
///
///     <Include template="Assets/Bundles/GUI/ArriveWnd/ArriveScenery" slot="back" name="_scenery"/>
///
///     Array<Text> MyWnd::Assets(Row<ArriveSetting> event) { return ArriveLook::Of(*event).Paths(); }
///     _scenery->SetData(ArriveLook::Of(*event), [this](const Text& path) { return Loaded<AssetObject>(path); });
class ArriveScenery final : public Component {
    COMPONENT(ArriveScenery)

public:
    using FindAsset = std::function<AnyAsset(const Text& path)>;

    /// May be called again, also for another event. Each call stops the hero's voice.
    void SetData(const ArriveLook& look, const FindAsset& find);
    /// The picture of the background; for a template, that of the first image in it. May be empty.
    Asset<Sprite> GetBg() const;

private:
    Handle<Image> _backgroundPic;
    OptionalHandle<Image> _logoPic;
    OptionalHandle<Label> _timeVal;
    OptionalHandle<HeroPicShowObj> _heroPicShowObj;
    Handle<SceneObject> _bgObj;
    Text _bgObjPath = "";

    void UpdateBg(const ArriveLook& look, const FindAsset& find);
};

}  // namespace game
