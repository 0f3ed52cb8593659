#pragma once

#include "core/Prelude.h"
#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "protocol/records/Banners.h"

namespace game {

class PageGrid;

/// Shows one banner after the other; the player can also drag to the next. A tap passes the shown one to `ClickCallBack`.
class BannerCarousel : public Component {
    COMPONENT(BannerCarousel)

public:
    static constexpr Text bannerAtlasPath = "Assets/Bundles/LoadData/BannerPic/BannerPic.spriteatlas";
    static constexpr Text arriveLogoAtlasPath = "Assets/Bundles/LoadData/ArriveLogoPic/ArriveLogoPic.spriteatlas";
    enum class DragSide : int32_t { None, Left, Right };

    Action<Ref<BannerActivityListData>> ClickCallBack;

    /// Hides without banners. The same banners as before go on where they are.
    void SetData(const Asset<SpriteAtlas>& atlas, const Array<Ref<BannerActivityListData>>& datas);
    int32_t dataIndex() const;

    void SetStart();
    void SetStop();
    void SetNextBefore(bool next);

protected:
    virtual const Text& PictureOf(const BannerActivityListData& data) const = 0;
    void OnCreated() override;
    /// Starts again, since hiding has ended the routines.
    void OnShown() override;

private:
    Handle<PageGrid> _pageGridTemplate, _pageGrid;
    Handle<SceneObject> _pageLayOut, MoveAni;
    Handle<Image> ShowBannerPic, ChangeBannerPic;
    OptionalHandle<Label> _num;

    Asset<SpriteAtlas> _atlas;
    Array<Ref<BannerActivityListData>> _showDatas;
    double _lastChangeTime = 0;
    RoutineHandle _loopRoutine, _changeBannerRoutine;
    DragSide _draggingSide = DragSide::None;
    float _picWidth = 320;
    bool _lockBannerLoop = false, _lockShowPicPointClick = false;

    void ShowPicPointClick(const PointerEvent&);
    void ShowPicPointDown(const PointerEvent&) { _lockBannerLoop = true; }
    void ShowPicPointUp(const PointerEvent&) { _lockBannerLoop = false; }
    void ShowPicBeginDrag(const PointerEvent&) { _lockShowPicPointClick = true; }
    void ShowPicDrag(const PointerEvent& drag) { _draggingSide = drag.Delta.X > 0 ? DragSide::Right : DragSide::Left; }
    void ShowPicEndDrag(const PointerEvent&);

    void ShowSelected(Image& picture);
    /// Shows the selected banner at rest, also when it was sliding.
    void SetBanner();
    Routine LoopBannerShow();
    Routine ChangeBanner(bool next);
};

/// The large banners.
class MainBannerObj final : public BannerCarousel {
    COMPONENT(MainBannerObj)

protected:
    const Text& PictureOf(const BannerActivityListData& data) const override { return data.BannerPic; }
};

/// The small logos.
class FastEntryObj final : public BannerCarousel {
    COMPONENT(FastEntryObj)

protected:
    const Text& PictureOf(const BannerActivityListData& data) const override { return data.FastEntryPic; }
};

}  // namespace game
