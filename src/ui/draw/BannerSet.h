#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"
#include "ui/widgets/loading/AssetSlot.h"

namespace engine {
class VideoPlayer;
}

namespace game {

struct DrawCardSetting;

/// The large picture of a banner, or its videos in turn.
class BannerSet final : public Component {
    COMPONENT(BannerSet)

public:
    /// Empty for a banner with videos, and without a banner.
    static Text BannerDrawPicPath(Row<DrawCardSetting> xml);

    /// Takes the picture that the window has loaded.
    void InitObj(Row<DrawCardSetting> xml, const Asset<Sprite>& picture);
    /// Loads the picture behind the loading overlay, and then runs `endDo`, even if that failed.
    void LoadDrawBanner(Row<DrawCardSetting> xml, Action<> endDo);
    void SetData(Row<DrawCardSetting> selectXml);

protected:
    void OnCreated() override;

private:
    Handle<Image> _bannerPic;
    Handle<VideoPlayer> _videoPlayer;
    AssetSlot<Sprite> _pictures {AssetSlot<Sprite>::Failures::Remember};
    Array<Text> _videos;
    size_t _nowRunIndex = 0, _failuresInARow = 0;

    Routine Load(Text path, Action<> endDo);
    void PlayVideo(size_t index);
    void VideoPlayRun(bool hasFailed);
};

}  // namespace game
