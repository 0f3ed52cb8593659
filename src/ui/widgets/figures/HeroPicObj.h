#pragma once

#include "core/GameDefine.h"
#include "ui/widgets/figures/Sorting.h"
#include "ui/widgets/loading/AssetSlot.h"

namespace game {

struct HeroBookSetting;

/// A hero's full picture: still, as a body with a face on it, or as a moving model. It loads what it needs, also while it is hidden, and
/// keeps that until its end.
///
///     <HeroPicObj name="_heroPicObj" pos="-300 0"/>
///     _heroPicObj->SetData(heroId, true);
class HeroPicObj final : public Component {
    COMPONENT(HeroPicObj)

public:
    static constexpr Text fpName = "fp", spName = "sp", spAniObgName = "SpAni";
    static constexpr Text fpNameR18 = "fp_R18", ExNameR18 = "ex_R18", ExAniR18Add = "_R18";

    /// The still picture has a canvas of its own, so it can be sorted apart.
    bool UsePicCanvas = true;
    /// Counts from the next load on.
    bool UseFaceMask = false;

    /// A hero without a model is shown still; without a row nothing is shown.
    void SetData(uint32_t heroBookId, bool useSkeleton);
    void SetData(Row<HeroBookSetting> xml, bool useSkeleton);
    /// From what the caller has loaded; as the model wherever the hero has one.
    void SetDataForDrawCard(Row<HeroBookSetting> xml, const Asset<Template>& skeleton, const Asset<SpriteAtlas>& atlas);
    void ChangeUseSkeleton(bool useSkeleton);
    void TryChangeFaceMask();
    void Clear();
    void UnloadAssetBundle();

    Row<HeroBookSetting> HeroBookXml() const { return _heroBookXml; }
    bool UseSkeleton() const { return _useSkeleton; }
    /// The model that is shown, if one is.
    const Handle<RigView>& HeroSkeleton() const { return _heroSkeleton; }
    bool isLoading() const { return _loadSpriteAtlass.IsLoading() || LoadSkeletons.IsLoading(); }

    /// An animation for the model, a face for the still picture; either may be empty.
    void ChangeFace(const Text& aniName, const Text& facePic);
    const Text& FacePic() const { return _facePic; }
    void SetFacePic(const Text& facePic);
    /// The model answers a tap.
    void HeroPicClick();
    /// Restarts the effect and plays the animation; after its length `backAni` loops, unless that is blank.
    void PlaySPAniToWaitDo(const Handle<SceneObject>& effect, const Text& targetAni, bool loop, const Text& backAni);

    float Pic_Y_Offset() const { return _pic_Y_Offset; }
    void SetPic_Y_Offset(float offset);
    void SetSortingOrder(int32_t order);
    void SetSortingOrderName(SortLayer layer);
    void SetMaskInteraction(MaskMode mode);
    /// The model stands where its row says, not at the origin.
    void SetSkeletonOffset(bool offset);
    float SkeletonAlpha() const { return _skeletonAlpha; }
    void SetSkeletonAlpha(float alpha);
    /// Hides the model's effects, but for that of a tap.
    void SetCloseSkeletonAniPar(bool close);

protected:
    void OnCreated() override { InitObj(); }

private:
    float _pic_Y_Offset = 0;
    Array<Handle<SceneObject>> _heroPicTrans;
    Handle<SceneObject> HeroSkeletonTrans;
    Handle<Image> _heroBody, _heroFace, _heroBodyNoCanvas, _heroFaceNoCanvas;
    Handle<Canvas> _heroPicCanvas;

    Row<HeroBookSetting> _heroBookXml;
    AssetSlot<SpriteAtlas> _loadSpriteAtlass {AssetSlot<SpriteAtlas>::Failures::Remember};
    AssetSlot<Template> LoadSkeletons;
    Handle<RigView> _heroSkeleton;
    bool _useSkeleton = false;
    Sorting _sorting;
    MaskMode _maskInteraction = MaskMode::None;
    bool _skeletonOffset = true;
    float _skeletonAlpha = 1;
    Array<Handle<SceneObject>> parHideObjs;  // effects that wait for the model to be seen
    Text _facePic = GameDefine::HeroPicDefaultFace;
    bool _closeSkeletonAniPar = false;
    bool _isInitObj = false;
    RoutineHandle _playSPAniToWaitDo;

    void InitObj();
    Text AtlasPath() const;
    void LoadPic();
    void PlaceStill(const Asset<SpriteAtlas>& atlas);
    bool PlaceModel(const Asset<Template>& skeleton);
    void PlaceLoadedModel(const Asset<Template>& skeleton);
    void PlaceAtRow();
    void ApplySorting();
    Array<Handle<SceneObject>> Effects() const;
    void SetSkeletonAniPar();
    Routine ReturnAfter(float seconds, Text backAni);
};

}  // namespace game
