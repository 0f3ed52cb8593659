#pragma once

#include "core/Ask.h"
#include "core/Window.h"
#include "protocol/ASMR.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

struct ASMRItemDialogSetting;
struct ASMRItemSetting;
struct UnlockPar;

/// An episode of a voice drama.
class ASMRDetailedObj final : public ListCell {
    COMPONENT(ASMRDetailedObj)

public:
    /// Run when the player chooses the episode, and when only its pictures.
    Action<Row<ASMRItemDialogSetting>> objClick, LockCG;

    void SetData(Row<ASMRItemDialogSetting> xml);

protected:
    void OnCreated() override;

private:
    Handle<Label> _chapter, _content;
    Handle<Button> _btn, _look_cg_btn;
    Handle<SceneObject> _sample_play, _all_play, _r_mask;
    Row<ASMRItemDialogSetting> _xml;
};

/// A way to unlock a voice drama, with its price, or with its conditions while these are not met.
class UnlockBtnObj final : public Component {
    COMPONENT(UnlockBtnObj)

public:
    void Init(Action<> clickBack);
    void SetData(const ASMRItemSetting& xml, const UnlockPar& way);

private:
    Asset<SpriteAtlas> _itemSmallAtlas;
    Handle<Button> _btn;
    Handle<SceneObject> _tip, _effectObj, _condObj;
    Handle<Label> _effectText, _cond, _cost;
    Handle<Image> _costIcon;
};

/// Leads to the pass that goes with a voice drama.
class PassBtnObj final : public Component {
    COMPONENT(PassBtnObj)

public:
    void Init(Action<> clickBack);
    /// Hides for a drama without a pass.
    void SetData(const ASMRItemSetting& xml);

private:
    Asset<SpriteAtlas> _bannerAtlas;
    Handle<Button> _btn;
    Handle<Image> _btnBanner;
    Handle<SceneObject> _tip, _timeObj, _discountObj;
    Handle<Label> _timeText, _discountValue;
};

/// One voice drama: its episodes, or samples of them, and the ways to unlock it.
class ASMRDetailedWnd final : public Window {
    COMPONENT(ASMRDetailedWnd)

public:
    static const WindowSetup Setup;
    /// `openPass` runs when the player has chosen the pass and the window has closed.
    static void Create(Row<ASMRItemSetting> xml, const Action<>& openPass);
    void SetData(Row<ASMRItemSetting> xml, const Action<>& openPass);

protected:
    void OnOutdated() override { ShowUnlocked(); }

private:
    Asset<SpriteAtlas> _bannerAtlas, _heroAtlas;
    Handle<Image> _banner, _heroIcon;
    Handle<Label> _titleText, _comment, _heroName;
    Handle<ScrollList> _scroller;
    Handle<ASMRDetailedObj> _cellTemplate;
    Array<Handle<UnlockBtnObj>> _unlockBtnObjs;
    Handle<PassBtnObj> _passBtnObj;

    Row<ASMRItemSetting> _xml;
    ListView<Row<ASMRItemDialogSetting>, ASMRDetailedObj> _list;
    Busy _busy;

    void UpdateBtns();
    /// Shows what an unlock changes.
    void ShowUnlocked();
    void Unlock(int32_t setId);
    void UnlockRecv(Ref<M2C_UnlockASMR> reply);
    void Play(Row<ASMRItemDialogSetting> episode);
    void LookAtPictures(Row<ASMRItemDialogSetting> episode);
};

}  // namespace game
