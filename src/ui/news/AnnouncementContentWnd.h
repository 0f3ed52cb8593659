#pragma once

#include "core/Window.h"
#include "protocol/records/Banners.h"

namespace game {

/// One announcement, with its paragraphs and pictures.
class AnnouncementContentWnd final : public Window {
    COMPONENT(AnnouncementContentWnd)

public:
    struct ContentData {
        enum class Kind : int32_t { Paragraph, Picture };
        Kind Type {};
        Text Content;  // the words, or the picture's path
    };
    /// Splits the content at each "//". A piece that begins with "sp:" names a picture.
    static Array<ContentData> SplitContent(const Text& content);

    /// Whether there is a sign for this kind.
    static bool IsKnown(BannerAnnouncementData::AnnouncementShowType type);

    static const WindowSetup Setup;
    static void Create(Ref<BannerAnnouncementData> announcement);
    static Array<Text> Assets(const Ref<BannerAnnouncementData>& announcement);
    void SetData(const Ref<BannerAnnouncementData>& announcement);

private:
    Handle<Label> _titleText, _timeText, _contentText;
    Handle<LayoutSize> _contentImage;
    Handle<SceneObject> _typePicObj;
    Array<Handle<SceneObject>> _typePics;

    void AddParagraph(const Text& words);
    void AddPicture(const Asset<Sprite>& picture);
    void SetTypePic(BannerAnnouncementData::AnnouncementShowType showType);
};

}  // namespace game
