/*
 * Shows a draw banner either as one picture or as a list of videos played in turn. The picture has
 * to be in `_pictures` before SetData, through InitObj or LoadDrawBanner, because SetData only
 * looks it up and does not load. Videos move on through the Ended and Failed events, which both
 * lead to VideoPlayRun.
 */
#include "ui/draw/BannerSet.h"

#include "core/ScreenLocks.h"
#include "core/Widgets.h"
#include "engine/assets/AssetKind.h"
#include "engine/http/Http.h"
#include "engine/video/VideoPlayer.h"
#include "rules/draw/DrawCardRows.h"
#include "ui/shared/screens/VideoPlayerWnd.h"
#include "ui/widgets/loading/PicturePath.h"

namespace game {

COMPONENT_FIELDS(BannerSet, _bannerPic, _videoPlayer)

static Array<Text> VideoSources(const Text& names) {
    const Text base = VideoPlayerWnd::BaseUrl();
    Array<Text> sources;
    // Only a web address needs encoding. The slashes are put back so that folders survive: "a/b"
    // becomes "a%2Fb", then "a/b.mp4".
    const bool isUrl = base.Contains("://");
    for (const Text& name : names.Split(";", /*dropEmpty=*/true)) {
        if (!IsSafePath(name)) continue;
        const Text file = isUrl ? Url::Encode(name).Replace("%2F", "/") : name;
        sources.Add(base + file + ".mp4");
    }
    return sources;
}

Text BannerSet::BannerDrawPicPath(Row<DrawCardSetting> xml) {
    return xml && xml->BannerType == DrawCardBannerType::Pic ? PicturePath(xml->Banner) : Text();
}

void BannerSet::InitObj(Row<DrawCardSetting> xml, const Asset<Sprite>& picture) {
    _pictures.Keep(BannerDrawPicPath(xml), picture);
}

void BannerSet::OnCreated() {
    _videoPlayer->Ended.Add({this, [this] { VideoPlayRun(/*hasFailed=*/false); }});
    _videoPlayer->Failed.Add({this, [this] { VideoPlayRun(/*hasFailed=*/true); }});
}

void BannerSet::LoadDrawBanner(Row<DrawCardSetting> xml, Action<> endDo) {
    const Text path = BannerDrawPicPath(xml);
    // With nothing to load, `endDo` runs at once, before this call returns.
    if (path.IsEmpty() || _pictures.Kept(path)) return endDo();
    Start(Load(path, std::move(endDo)));
}

Routine BannerSet::Load(Text path, Action<> endDo) {
    {
        // The inner scope removes the overlay before `endDo` runs.
        LoadingOverlay overlay;
        _pictures.Request(path, {});
        co_await Until {[this] { return !_pictures.IsLoading(); }};
    }
    endDo();
}

void BannerSet::SetData(Row<DrawCardSetting> selectXml) {
    const bool isVideo = selectXml && selectXml->BannerType == DrawCardBannerType::Video;
    _bannerPic->sprite = _pictures.Kept(BannerDrawPicPath(selectXml));
    _bannerPic->Show(selectXml && !isVideo);
    _videos = isVideo ? VideoSources(selectXml->Banner) : Array<Text>();
    _videoPlayer->Show(!_videos.IsEmpty());
    // A single video repeats by itself; several must end so that the next can start.
    _videoPlayer->loop = _videos.Count() == 1;
    _failuresInARow = 0;
    if (!_videos.IsEmpty()) PlayVideo(0);
}

void BannerSet::PlayVideo(size_t index) {
    _nowRunIndex = index;
    _videoPlayer->source = _videos[index];
    _videoPlayer->Play();
}

// Any video that plays to its end clears the count. With 3 videos, the third failure in a row
// stops the playback instead of going round forever. An empty list never passes the check, so
// there is no modulo by zero.
void BannerSet::VideoPlayRun(bool hasFailed) {
    _failuresInARow = hasFailed ? _failuresInARow + 1 : 0;
    if (_failuresInARow < _videos.Count()) PlayVideo((_nowRunIndex + 1) % _videos.Count());
}

}  // namespace game
