#pragma once

#include "engine/assets/Asset.h"
#include "ui/heroes/book/BookContents.h"
#include "ui/widgets/lists/GridView.h"
#include "ui/widgets/lists/RecycleList.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

class FoldGroup;

/// A line below a heading of the story tab: a scene, or an entry about the world.
class HeroBookFoldLine final : public Component {
    COMPONENT(HeroBookFoldLine)

public:
    struct Data {
        Text Number, Title;
        bool IsNew = false;
        Action<> Click;
    };

    void SetData(const Data& data);

protected:
    void OnCreated() override;

private:
    Handle<Button> _btn;
    Handle<Label> _lineText;
    Handle<SceneObject> _lineTip;
    Action<> _click;
};

/// A heading whose lines exist only while it is unfolded. It has a badge when a line has one.
class HeroBookFold : public Component {
    COMPONENT(HeroBookFold)

protected:
    void OnCreated() override;
    /// Also folds the lines away.
    void SetHead(const Text& kind, const Text& title);
    void SetLines(Array<HeroBookFoldLine::Data> lines);

private:
    Handle<FoldGroup> _fold;
    Handle<Label> _kindText, _headText;
    Handle<SceneObject> _headTip;
    Handle<HeroBookFoldLine> _lineTemplate;
    Array<HeroBookFoldLine::Data> _lines;
    RecycleList<HeroBookFoldLine> _shownLines;

    void CheckCreateSub();
};

/// A chapter, whose scenes can be played again.
class HeroBookStoryChapter final : public HeroBookFold {
    COMPONENT(HeroBookStoryChapter)

public:
    void SetData(bool is_event, const Array<Row<ReviewDialogSetting>>& xmls);

private:
    Handle<SceneObject> _mainLine, _eventLine;
};

/// A group of entries about the world. They open in a window, and count as read from then on.
class HeroBookWorldInfo final : public HeroBookFold {
    COMPONENT(HeroBookWorldInfo)

public:
    /// `readBack` runs when an entry is read for the first time.
    void SetData(Array<Row<WorldInfoSetting>> showDatas, Action<> readBack);

private:
    Array<Row<WorldInfoSetting>> _showDatas;
    Action<> _readBack;

    void SetSubTip();
    void WorldInfoBack(int32_t index);
    void WorldInfoContentReadBack(Row<WorldInfoSetting> xml);
};

/// A card of the gallery: the cover of a group of pictures, and how many of them are unlocked.
class HeroBookCGObj final : public Component {
    COMPONENT(HeroBookCGObj)

public:
    void SetData(const CGXmlGroupData& showXmlGroup);

private:
    Asset<SpriteAtlas> _coverAtlas;
    Handle<Image> _cover;
    Handle<Label> _countText;
};

/// The hero book's tab of stories: scenes to play again, the gallery, and entries about the world.
class HeroBookStoryObj final : public TabPage {
    COMPONENT(HeroBookStoryObj)

public:
    enum class HeroStoryTabType : uint8_t { MainStory, EventStory, CG, WorldInfo };

    /// Call it once, before the page is first shown. Entries about the world that are unlocked later are not listed.
    void SetData(Action<> updateTabTip);
    void UpdatePage() override { _subTabs.Select(_subTabs.Selected()); }
    bool HaveTip() const override;
    /// The gallery is built anew when it is next shown.
    void SetCGReLoad() { _hasCGs = false; }

protected:
    void Init() override;

private:
    Array<Handle<TabButtonObj>> _subTabBtns;
    Handle<SceneObject> _storyRoot, _cgRoot, _chapterTrans, _noDataObj;
    Handle<ScrollArea> _storyScroller;
    Handle<ScrollList> _cgScroller;
    Handle<HeroBookStoryChapter> _chapterTemplate;
    Handle<HeroBookWorldInfo> _worldInfoTemplate;
    Handle<HeroBookCGObj> _cgTemplate;

    Action<> _updateTabTip;
    TabSet<HeroStoryTabType> _subTabs;
    RecycleList<HeroBookStoryChapter> _chapters;
    RecycleList<HeroBookWorldInfo> _worldInfos;
    GridView<CGXmlGroupData, HeroBookCGObj> _cgs;
    std::map<uint32_t, Array<Row<WorldInfoSetting>>> _worldInfoDatas;
    bool _hasCGs = false;

    void UpdateInfo(HeroStoryTabType type);
    void ShowChapters(bool isEvent);
    void ShowWorldInfo();
    void TabTipUpdate();
};

}  // namespace game
