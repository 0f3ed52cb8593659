/*
 * Turns one announcement into a column of paragraphs and pictures cut from a single marked-up
 * text. Assets and SetData both go through SplitContent, so the picture paths that Assets lists
 * are the same ones SetData later passes to Loaded. Each piece is a copy of one of two templates
 * in the window, filled and then shown.
 */
#include "ui/news/AnnouncementContentWnd.h"

#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "engine/ui/Layout.h"
#include "settings/Settings.h"
#include "ui/widgets/layout/ShowOnly.h"

namespace game {

COMPONENT_FIELDS(AnnouncementContentWnd, _titleText, _timeText, _contentText, _contentImage, _typePicObj, _typePics)
const WindowSetup AnnouncementContentWnd::Setup {.Template = "Assets/Bundles/GUI/AnnouncementWnd/AnnouncementContentWnd"};

// For example, "Hello//sp:News/a//Bye" gives the paragraph "Hello", a picture at AssetBundlePath +
// "News/a.png" and the paragraph "Bye". The words themselves cannot hold a "//", as it would cut
// them.
Array<AnnouncementContentWnd::ContentData> AnnouncementContentWnd::SplitContent(const Text& content) {
    constexpr std::string_view kPictureMark = "sp:";
    Array<ContentData> pieces;
    for (const Text& piece : content.Split("//")) {
        if (piece.StartsWith(kPictureMark)) {
            pieces.Add({ContentData::Kind::Picture, GameDefine::AssetBundlePath + piece.Replace(kPictureMark, "") + ".png"});
        } else {
            pieces.Add({ContentData::Kind::Paragraph, piece});
        }
    }
    return pieces;
}

bool AnnouncementContentWnd::IsKnown(BannerAnnouncementData::AnnouncementShowType type) {
    // A range check, so it depends on the order of the enum: a kind placed outside these two ends
    // counts as unknown.
    return type >= BannerAnnouncementData::AnnouncementShowType::注意 && type <= BannerAnnouncementData::AnnouncementShowType::活動;
}

void AnnouncementContentWnd::Create(Ref<BannerAnnouncementData> announcement) {
    Open<AnnouncementContentWnd>(announcement);
}

Array<Text> AnnouncementContentWnd::Assets(const Ref<BannerAnnouncementData>& announcement) {
    Array<Text> paths;
    for (const ContentData& piece : SplitContent(announcement->Content)) {
        if (piece.Type == ContentData::Kind::Picture) paths.Add(piece.Content);
    }
    return paths;
}

void AnnouncementContentWnd::SetData(const Ref<BannerAnnouncementData>& announcement) {
    _titleText->text = announcement->Title;
    _timeText->text = Format("{0:yy/MM/dd}", Settings::UtcToGame(announcement->StartTime));
    for (const ContentData& piece : SplitContent(announcement->Content)) {
        if (piece.Type == ContentData::Kind::Picture) {
            AddPicture(Loaded<Sprite>(piece.Content));
        } else {
            AddParagraph(piece.Content);
        }
    }
    SetTypePic(announcement->ShowType);
}

void AnnouncementContentWnd::AddParagraph(const Text& words) {
    // The copy goes under the template's own parent, next to the pieces added before it.
    Handle<Label> paragraph = Duplicate(_contentText, _contentText->Object().Parent());
    paragraph->text = words;
    paragraph->Show();
}

void AnnouncementContentWnd::AddPicture(const Asset<Sprite>& picture) {
    Handle<LayoutSize> place = Duplicate(_contentImage, _contentImage->Object().Parent());
    Handle<Image> image = place->Object().Child(0)->Get<Image>();
    image->sprite = picture;
    // The native size comes from the sprite and must be set before the height is read below.
    // Without a picture the place gets height 0 and takes up no room.
    if (picture) image->UseNativeSize();
    place->height = picture ? image->Object().Height() : 0;
    place->Show();
}

void AnnouncementContentWnd::SetTypePic(BannerAnnouncementData::AnnouncementShowType showType) {
    // An unknown kind hides the whole sign here, while a line of the notice board falls back to
    // 注意.
    _typePicObj->Show(IsKnown(showType));
    ShowOnly(_typePics, showType);
}

}  // namespace game
