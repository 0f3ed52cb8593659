#include "ui/shared/banners/LogoMenuWnd.h"

#include "core/Widgets.h"
#include "rules/events/VoteRows.h"
#include "state/managers/BannerManager.h"
#include "ui/shared/banners/BannerCarousel.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(LogoObj, _btn, _banner, _timeTip, _hit)
COMPONENT_FIELDS(LogoMenuWnd, _logoObjTemplate, _scroller)
const WindowSetup LogoMenuWnd::Setup {
    .Template = "Assets/Bundles/GUI/LogoMenuWnd/LogoMenuWnd", .On = Layer::Front, .Assets = {BannerCarousel::bannerAtlasPath}};

namespace {

using Kind = BannerActivityListData::GoToType;
constexpr uint32_t kLeft = 1027, kEnded = 19008, kAlwaysOpen = 19805;

bool IsPlayable(const BannerActivityListData& banner) {
    static const Array<Kind> kAlways {Kind::活動獎勵, Kind::活動刷材料, Kind::投票系統};
    static const Array<Kind> kAsEvent {Kind::活動, Kind::關卡, Kind::活動地下城, Kind::活動塔, Kind::PVP};
    return kAlways.Contains(banner.GoTo) ||
           (banner.ShowType == BannerActivityListData::ActivityListShowType::活動 && kAsEvent.Contains(banner.GoTo));
}

/// An ended vote stays listed, so that its winners can be seen.
bool IsVoteOver(const BannerActivityListData& banner) {
    if (banner.GoTo != Kind::投票系統) return false;
    auto goesOn = [&](Row<VoteSetSetting> set) {
        return Format("{0}", set->GroupId) == banner.GoToPar && InWindow(GData::ServerTime(), DateTime(), set->EndTime);
    };
    return std::ranges::none_of(Tables().VoteSetSettings, goesOn);
}

/// The text in place of a countdown; empty if there is one.
Text FixedTip(const BannerActivityListData& banner) {
    if (banner.GoTo == Kind::活動獎勵 && !banner.OtherPar.IsEmpty()) return banner.OtherPar;
    if (IsVoteOver(banner)) return GetString(kEnded);
    return IsForGood(banner.EndTime) ? GetString(kAlwaysOpen) : Text("");
}

}  // namespace

void LogoObj::OnCreated() {
    _btn->Click.Add({this, [this] { _callBack(_data); }});
}

void LogoObj::Init(const Asset<SpriteAtlas>& atlas, Action<Ref<BannerActivityListData>> callBack) {
    _bannerPicAtlas = atlas;
    _callBack = std::move(callBack);
}

void LogoObj::SetData(const Ref<BannerActivityListData>& data) {
    _data = data;
    _banner->sprite = data && _bannerPicAtlas ? _bannerPicAtlas->Find(data->BannerPic) : nullptr;
    _hit->Show(data && BannerManager::IsNew(*data));
    Countdown::Stop(_timeTip);
    _timeTip->text = data ? FixedTip(*data) : Text("");
    if (!data || !_timeTip->text.IsEmpty()) return;
    Countdown::Start(_timeTip, data->EndTime, {.Seconds = kUnderAMinute, .Around = GetString(kLeft) + "{0}", .Over = GetString(kEnded)});
}

void LogoMenuWnd::Create(Action<Ref<BannerActivityListData>> goToBack) {
    Open<LogoMenuWnd>(goToBack);
}

Array<Ref<BannerActivityListData>> LogoMenuWnd::GetShowData() {
    Array<Ref<BannerActivityListData>> banners = Service<BannerManager>().GetActivityListDatas();
    banners.RemoveIf([](const Ref<BannerActivityListData>& banner) { return !IsPlayable(*banner); });
    return banners;
}

void LogoMenuWnd::SetData() {
    _list.Init(_scroller, _logoObjTemplate, {this, [this](const Ref<BannerActivityListData>& banner, LogoObj& cell) {
        cell.Init(Loaded<SpriteAtlas>(BannerCarousel::bannerAtlasPath), {this, &LogoMenuWnd::ClickLogoObj});
        cell.SetData(banner);
    }});
    _list.Show(GetShowData());
}

void LogoMenuWnd::ClickLogoObj(Ref<BannerActivityListData> data) {
    if (data) Answer(data);
}

}  // namespace game
