#include "ui/shared/banners/BannerCarousel.h"

#include "core/Widgets.h"
#include "engine/scene/Duplicate.h"
#include "ui/widgets/effects/Ramp.h"
#include "ui/widgets/tabs/PageGrid.h"

namespace game {

COMPONENT_FIELDS(BannerCarousel, _pageGridTemplate, _pageLayOut, MoveAni, ShowBannerPic, ChangeBannerPic, _num)
COMPONENT_OPERATIONS(BannerCarousel, SetStart, SetStop, SetNextBefore)
COMPONENT_FIELDS(MainBannerObj)
COMPONENT_FIELDS(FastEntryObj)

namespace {
constexpr float kRestSeconds = 3, kSlideSeconds = 0.3f;
}

void BannerCarousel::OnCreated() {
    SceneObject& frame = *MoveAni->Parent();
    frame.Pointer(PointerKind::Click).Add({this, &BannerCarousel::ShowPicPointClick});
    frame.Pointer(PointerKind::Down).Add({this, &BannerCarousel::ShowPicPointDown});
    frame.Pointer(PointerKind::Up).Add({this, &BannerCarousel::ShowPicPointUp});
    frame.Pointer(PointerKind::BeginDrag).Add({this, &BannerCarousel::ShowPicBeginDrag});
    frame.Pointer(PointerKind::Drag).Add({this, &BannerCarousel::ShowPicDrag});
    frame.Pointer(PointerKind::EndDrag).Add({this, &BannerCarousel::ShowPicEndDrag});
}

void BannerCarousel::SetData(const Asset<SpriteAtlas>& atlas, const Array<Ref<BannerActivityListData>>& datas) {
    _atlas = atlas;
    _picWidth = ShowBannerPic->Object().Width();
    auto looksOf = [this](const Ref<BannerActivityListData>& banner) { return std::pair(banner->UniqueId, PictureOf(*banner)); };
    const bool isSame = std::ranges::equal(datas, _showDatas, {}, looksOf, looksOf);
    _showDatas = datas;
    if (isSame && _pageGrid) return;
    if (datas.IsEmpty()) return Hide();
    if (_pageGrid) _pageGrid->Object().Destroy();
    _pageGrid = PageGrid::InitDuplicate(_pageGridTemplate, _pageLayOut, static_cast<int32_t>(datas.Count()));
    _pageLayOut->Show(datas.Count() > 1);
    Show();
    SetStop();
    SetStart();
}

int32_t BannerCarousel::dataIndex() const {
    return _pageGrid ? _pageGrid->SelectIndex() : 0;
}

void BannerCarousel::OnShown() {
    if (!_pageGrid) return;
    SetStop();
    SetStart();
}

void BannerCarousel::SetStart() {
    _lastChangeTime = Clock::Now();
    _loopRoutine.Stop();
    if (_showDatas.Count() > 1 && Object().IsVisible()) _loopRoutine = Start(LoopBannerShow());
}

void BannerCarousel::SetStop() {
    _loopRoutine.Stop();
    _changeBannerRoutine.Stop();
    if (!_showDatas.IsEmpty()) SetBanner();
}

void BannerCarousel::SetNextBefore(bool next) {
    _lockBannerLoop = _lockShowPicPointClick = false;
    _changeBannerRoutine.Stop();
    _changeBannerRoutine = Start(ChangeBanner(next));
}

void BannerCarousel::ShowPicPointClick(const PointerEvent&) {
    if (!_lockShowPicPointClick && !_showDatas.IsEmpty()) ClickCallBack(_showDatas[static_cast<size_t>(dataIndex())]);
}

void BannerCarousel::ShowPicEndDrag(const PointerEvent&) {
    _lockBannerLoop = _lockShowPicPointClick = false;
    const DragSide side = std::exchange(_draggingSide, DragSide::None);
    if (side != DragSide::None) SetNextBefore(side == DragSide::Left);
}

void BannerCarousel::ShowSelected(Image& picture) {
    picture.sprite = _atlas ? _atlas->Find(PictureOf(*_showDatas[static_cast<size_t>(dataIndex())])) : nullptr;
    if (picture.sprite) picture.UseNativeSize();
}

void BannerCarousel::SetBanner() {
    if (_num) _num->text = Format("{0}/{1}", dataIndex() + 1, _showDatas.Count());
    ShowSelected(*ShowBannerPic);
    MoveAni->SetPosition({});
    ChangeBannerPic->Hide();
}

Routine BannerCarousel::LoopBannerShow() {
    while (true) {
        co_await Until {[this] {
            return !_lockBannerLoop && !_changeBannerRoutine.IsRunning() && Clock::HasPassed(_lastChangeTime + kRestSeconds, Clock::Now());
        }};
        _changeBannerRoutine = Start(ChangeBanner(true));
    }
}

Routine BannerCarousel::ChangeBanner(bool next) {
    if (_showDatas.Count() > 1) {
        SetBanner();  // a drag may have cut the last change short
        if (next) {
            _pageGrid->SetNext();
        } else {
            _pageGrid->SetLast();
        }
        const float from = next ? _picWidth : -_picWidth;
        ShowSelected(*ChangeBannerPic);
        ChangeBannerPic->Show(static_cast<bool>(ChangeBannerPic->sprite));
        ChangeBannerPic->Object().SetPosition({from, 0, 0});
        co_await Ramp(kSlideSeconds, [this, from](float share) { MoveAni->SetPosition({-from * share, 0, 0}); });
        SetBanner();
    }
    _lastChangeTime = Clock::Now();
}

}  // namespace game
