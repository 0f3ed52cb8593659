#include "timeline/clips/Bodies.h"

namespace game::clips {
namespace {

struct OtherFogController final : SwitchAsset {
    /// Off: it puts back the fog that the timeline found.
    bool FogController = false;
    TimelineEnum::FogControllerType FogControllerMode = TimelineEnum::FogControllerType::FogOff;
    FogFormula FogMode = FogFormula::Linear;
    Color FogColor = Color::Black;
    float FogLinearStart = 0, FogLinearEnd = 0;
    float FogExponentialDensity = 0.1f, FogExponentialSquaredDensity = 0.1f;
    CLIP(OtherFogController, SwitchAsset)

    Fog Adjusted() const {
        if (FogMode == FogFormula::Linear) {
            return {.IsOn = true, .Formula = FogMode, .FogColor = FogColor, .Start = FogLinearStart, .End = FogLinearEnd, .Density = 0};
        }
        const float density = FogMode == FogFormula::Exponential ? FogExponentialDensity : FogExponentialSquaredDensity;
        return {.IsOn = true, .Formula = FogMode, .FogColor = FogColor, .Start = 0, .End = 0, .Density = density};
    }
};
class OtherFogControllerBehaviour final : public SwitchClip<OtherFogController> {
    void Act() override {
        if (!Clip().FogController) {
            Editor().FogInfo().Resume();
        } else if (Clip().FogControllerMode == TimelineEnum::FogControllerType::FogOff) {
            Fog::Current.IsOn = false;
        } else {
            Fog::Current = Clip().Adjusted();
        }
    }
};
CLIP_FIELDS(OtherFogController, FogController, FogControllerMode, FogMode, FogColor, FogLinearStart, FogLinearEnd, FogExponentialDensity,
            FogExponentialSquaredDensity)

struct OtherLightActive final : SwitchAsset {
    bool OpenLight = false;
    CLIP(OtherLightActive, SwitchAsset)
};
class OtherLightActiveBehaviour final : public SwitchClip<OtherLightActive> {
    void Act() override {
        if (Editor().Map()) Editor().Map()->SetLightControlActive(Clip().OpenLight);
    }
};
CLIP_FIELDS(OtherLightActive, OpenLight)

struct OtherMapActive final : SwitchAsset {
    bool IsActive = false;
    CLIP(OtherMapActive, SwitchAsset)
};
class OtherMapActiveBehaviour final : public SwitchClip<OtherMapActive> {
    void Act() override {
        if (Editor().Map()) Editor().Map()->SetBattleMapActive(Clip().IsActive);
    }
};
CLIP_FIELDS(OtherMapActive, IsActive)

struct OtherSetBattleMapColor final : NXPlayableAsset, ColorChange {
    CLIP(OtherSetBattleMapColor, NXPlayableAsset)
};
class OtherSetBattleMapColorBehaviour final : public TintClip<OtherSetBattleMapColor> {
    void Write(const Color& color) override {
        if (Editor().Map()) Editor().Map()->SetBattleMapColor(color);
    }
};
CLIP_FIELDS(OtherSetBattleMapColor, COLOR_FIELDS)

/// A picture that fills the screen, in front of the stage or behind the units.
struct OtherSetPanoramicImage final : NXPlayableAsset, ColorChange {
    TimelineEnum::PanoramicImageType ImageType = TimelineEnum::PanoramicImageType::SetForeground;
    bool ImageIsActive = true;
    Asset<Sprite> PanoramicImage;
    Asset<Material> ImageMaterial;
    CLIP(OtherSetPanoramicImage, NXPlayableAsset)

    bool IsInFront() const { return ImageType == TimelineEnum::PanoramicImageType::SetForeground; }
};
class OtherSetPanoramicImageBehaviour final : public TintClip<OtherSetPanoramicImage> {
    bool Prepare() override {
        auto set = Clip().IsInFront() ? &MapInfo::SetForeground : &MapInfo::SetBackground;
        if (Editor().Map()) (*Editor().Map().*set)(Clip().ImageIsActive, Clip().PanoramicImage, Clip().ImageMaterial, Clip().StartColor);
        return true;
    }
    void Write(const Color& color) override {
        auto set = Clip().IsInFront() ? &MapInfo::SetForegroundColor : &MapInfo::SetBackgroundColor;
        if (Editor().Map()) (*Editor().Map().*set)(color);
    }
};
CLIP_FIELDS(OtherSetPanoramicImage, ImageType, ImageIsActive, PanoramicImage, ImageMaterial, COLOR_FIELDS)

}  // namespace
}  // namespace game::clips
