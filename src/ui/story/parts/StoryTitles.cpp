#include "ui/story/parts/StoryTitles.h"

#include "core/Widgets.h"
#include "engine/animation/StatePlayer.h"
#include "ui/story/RubyText.h"

namespace game {

COMPONENT_FIELDS(StoryTitles, _titleArea, _chapterTitle, _sectionTitle, _chapterTotem, _sectionTotem, _chapterMainText, _chapterSubText,
                 _sectionMainText, _sectionSubText)
COMPONENT_FIELDS(TitleEvent)
COMPONENT_OPERATIONS(TitleEvent, Hide)

using TitleType = ShowInfoBase::TitleType;

void StoryTitles::InsertTitle(const InsertTitleInfo& info) {
    _titleArea->Show();
    if (info.Title > TitleType::SectionTitle) return Log::Warning(Format("Inser Title, Unknow Title type = {0}", info.Title));

    const bool isChapter = info.Title == TitleType::ChapterTitle;
    for (const Handle<StatePlayer>& former : {_chapterTitle, _sectionTitle}) former->Hide();  // it may still be closing
    (isChapter ? _chapterMainText : _sectionMainText)->SetText(Story().Settings->GetText(info.MainTitleTextId));
    (isChapter ? _chapterSubText : _sectionSubText)->SetText(Story().Settings->GetText(info.SubTitleTextId));
    Image& totem = *(isChapter ? _chapterTotem : _sectionTotem);
    totem.sprite = Story().ResourceManager->GetTotem(info.Totem);
    totem.Enable(bool(totem.sprite));
    (isChapter ? _chapterTitle : _sectionTitle)->Show();
}

void StoryTitles::RemoveTitle(const RemoveTitleInfo& info) {
    if (info.Title > TitleType::SectionTitle) return Log::Warning(Format("Remove Title, Unknow Title Type, type = {0}", info.Title));
    (info.Title == TitleType::ChapterTitle ? _chapterTitle : _sectionTitle)->Fire("Close");
}

}  // namespace game
