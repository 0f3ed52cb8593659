#pragma once

#include "libs/utilities/Format.h"
#include "ui/widgets/figures/Sorting.h"
#include "ui/widgets/loading/AssetSlot.h"

namespace game {

struct HeroBookSetting;
struct MonsterSetting;

/// A hero or a monster as a small figure outside the battle, with its feet at the object's origin. It also loads while it is hidden, and
/// keeps what it has loaded until its end.
///
///     <HeroSDObj name="_sdObj" pos="0 -90"/>
///     _sdObj->SetData(monster, {.Animation = HeroSDObj::GetPlayerAtk(true), .UIEffect = true});
class HeroSDObj final : public Component {
    COMPONENT(HeroSDObj)

public:
    struct Look {
        bool Shadow = true;
        /// Played once before the waiting animation.
        Text Animation = "";
        /// Shows the effects that a monster's row names.
        bool UIEffect = false;
    };

    /// Runs when the figure is pressed. Set it before the figure appears.
    Action<> ClickAction;
    Action<Handle<RigView>> SkeletonLoadEndAction;

    /// Without a row nothing is shown.
    void SetData(uint32_t heroBookId, const Look& look);
    void SetData(Row<HeroBookSetting> xml, const Look& look);
    void SetData(Row<MonsterSetting> xml, const Look& look);
    /// `end` also runs when there is no such model, or a newer request has replaced this one.
    void SetSkeleton(uint32_t sdPicId, float baseScale, const Text& aniName = "", Action<> end = {}) {
        SetSkeleton(Format("{0}", sdPicId), baseScale, aniName, std::move(end));
    }
    /// Shows a figure by its name, like the one for a player who has left.
    void SetSkeleton(const Text& sdName, float baseScale, const Text& aniName = "", Action<> end = {});
    void SetShadow(bool shown, float scaleX = 1, float scaleY = 1);
    void SetUIEffect(bool shown, const Text& path);
    void ClearUIEffect();
    void Clear();
    void SetPreLoadSkeleton(const Text& path, const Asset<Template>& skeleton) { _loadSkeletons.Keep(path, skeleton); }
    void UnloadAssetBundle();

    const Handle<RigView>& SkeletonModel() const { return _skeletonModel; }
    bool LoadComplete() const { return !_loadSkeletons.IsLoading(); }

    void PlayWait();
    void PlayMove();
    /// Plays it once after the delay, then the waiting animation. Returns its length in seconds.
    float PlayAniToWait(float delay, const Text& aniName);
    float PlayAtkAniToWait(float delay) { return PlayAniToWait(delay, GetPlayerAtk(true)); }
    /// One of the two attacks, at random; empty if `attack` is false.
    static Text GetPlayerAtk(bool attack);

    /// In the world. A missing bone gives the origin, and a warning in the log.
    Vector3 GetSkeletonBonePosition(const Text& boneName) const;
    Handle<SceneObject> GetBone(const Text& boneName) const;

    void SetSortingOrder(int32_t order);
    void SetSortingOrderName(SortLayer layer);

protected:
    void OnCreated() override;

private:
    Handle<Image> _shadow;
    Handle<Button> _btn;

    Text _sdName = "";
    float _baseSDScale = 1;
    AssetSlot<Template> _loadSkeletons, _loadUIEffects;
    Handle<RigView> _skeletonModel;
    Text _uiEffectPath = "";
    Array<Handle<SceneObject>> _uiEffectObjs;
    Sorting _sorting;
    RoutineHandle _playAniToWait;

    void BtnClick() { ClickAction(); }
    void RemoveModel();
    void PlaceModel(const Asset<Template>& skeleton, const Text& aniName);
    void FitClickArea();
    void PlaceEffects(const Array<Asset<Template>>& effects);
    void PlayOrWait(const Text& aniName);
    void Loop(const Text& aniName);
    Routine PlayOnce(float delay, Text aniName, float length);
};

}  // namespace game
