#pragma once

#include "core/GameDefine.h"
#include "ui/widgets/figures/Sorting.h"
#include "ui/widgets/loading/AssetSlot.h"

namespace game {

struct HeroBookSetting;

/// A hero's full picture: a still body with a face on it, or a moving model. It also loads while it is hidden, and keeps what it has loaded
/// until its end.
///
///     <HeroPicObj name="_heroPicObj" pos="-300 0"/>
///     _heroPicObj->SetData(heroId, true);
class HeroPicObj final : public Component {
    COMPONENT(HeroPicObj)

public:
    static constexpr Text fpName = "fp", spName = "sp", spAniObgName = "SpAni";
    static constexpr Text fpNameR18 = "fp_R18", ExNameR18 = "ex_R18", ExAniR18Add = "_R18";

    /// Gives the still picture a canvas of its own, so that it can be sorted apart.
    bool UsePicCanvas = true;
    /// A change takes effect with the next load.
    bool UseFaceMask = false;

    /// A hero without a model is shown still; without a row nothing is shown.
    void SetData(uint32_t heroBookId, bool useSkeleton);
    void SetData(Row<HeroBookSetting> xml, bool useSkeleton);
    /// Shows what the caller has loaded: the model if the hero has one, else the still picture.
    void SetDataForDrawCard(Row<HeroBookSetting> xml, const Asset<Template>& skeleton, const Asset<SpriteAtlas>& atlas);
    void ChangeUseSkeleton(bool useSkeleton);
    /// Switches the face mask and loads the picture anew.
    void TryChangeFaceMask();
    void Clear();
    /// Lets the archives close. The picture stays.
    void UnloadAssetBundle();

    Row<HeroBookSetting> HeroBookXml() const { return _heroBookXml; }
    bool UseSkeleton() const { return _useSkeleton; }
    /// Empty unless a model is shown.
    const Handle<RigView>& HeroSkeleton() const { return _heroSkeleton; }
    bool isLoading() const { return _loadSpriteAtlases.IsLoading() || _loadSkeletons.IsLoading(); }

    /// Plays `aniName` on the model and shows `facePic` on the still picture; either may be empty.
    void ChangeFace(const Text& aniName, const Text& facePic);
    const Text& FacePic() const { return _facePic; }
    void SetFacePic(const Text& facePic);
    /// Plays the model's answer to a tap.
    void HeroPicClick();
    /// Restarts the effect and plays `targetAni`. After its length `backAni` loops, unless that is blank.
    void PlaySPAniToWaitDo(const Handle<SceneObject>& effect, const Text& targetAni, bool loop, const Text& backAni);

    float Pic_Y_Offset() const { return _pic_Y_Offset; }
    void SetPic_Y_Offset(float offset);
    void SetSortingOrder(int32_t order);
    void SetSortingOrderName(SortLayer layer);
    void SetMaskInteraction(MaskMode mode);
    /// Puts the model where its row says, or else at the origin.
    void SetSkeletonOffset(bool offset);
    float SkeletonAlpha() const { return _skeletonAlpha; }
    void SetSkeletonAlpha(float alpha);
    /// Hides the model's effects, except the one for a tap.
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
    AssetSlot<SpriteAtlas> _loadSpriteAtlases {AssetSlot<SpriteAtlas>::Failures::Remember};
    AssetSlot<Template> _loadSkeletons;
    Handle<RigView> _heroSkeleton;
    bool _useSkeleton = false;
    Sorting _sorting;
    MaskMode _maskInteraction = MaskMode::None;
    bool _skeletonOffset = true;
    float _skeletonAlpha = 1;
    Array<Handle<SceneObject>> _hiddenEffects;  // effects to show when the model becomes visible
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
    void ApplyModelOptions();
    void ApplySorting();
    Array<Handle<SceneObject>> Effects() const;
    void SetSkeletonAniPar();
    Routine ReturnAfter(float seconds, Text backAni);
};

}  // namespace game
