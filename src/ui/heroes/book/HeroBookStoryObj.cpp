#include "ui/heroes/book/HeroBookStoryObj.h"

#include "core/Widgets.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/scroll/ScrollArea.h"
#include "settings/SmallRows.h"
#include "ui/heroes/book/HeroBookCgViewWnd.h"
#include "ui/heroes/book/HeroBookWorldInfoContentWnd.h"
#include "ui/story/DialogLoadScreen.h"
#include "ui/widgets/tabs/FoldGroup.h"

namespace game {

COMPONENT_FIELDS(HeroBookFoldLine, _btn, _lineText, _lineTip)
COMPONENT_FIELDS(HeroBookFold, _fold, _kindText, _headText, _headTip, _lineTemplate)
COMPONENT_FIELDS(HeroBookStoryChapter, _mainLine, _eventLine)
COMPONENT_FIELDS(HeroBookWorldInfo)
COMPONENT_FIELDS(HeroBookCGObj, _coverAtlas, _cover, _countText)
COMPONENT_FIELDS(HeroBookStoryObj, _subTabBtns, _storyRoot, _cgRoot, _chapterTrans, _noDataObj, _storyScroller, _cgScroller,
                 _chapterTemplate, _worldInfoTemplate, _cgTemplate)

namespace {

bool IsUnread(Row<WorldInfoSetting> xml) {
    return !PlayerPrefsManager::HadReadWorldInfo(xml->Id);
}

}  // namespace

// Headings and their lines

void HeroBookFoldLine::OnCreated() {
    _btn->Click.Add({this, [this] {
        const Action<> click = _click;  // it may fill this line anew
        click();
    }});
}

void HeroBookFoldLine::SetData(const Data& data) {
    _lineText->text = data.Number + " " + data.Title;
    _lineTip->Show(data.IsNew);
    _click = data.Click;
}

void HeroBookFold::OnCreated() {
    _fold->Changed.Add({this, [this](bool) { CheckCreateSub(); }});
}

void HeroBookFold::SetHead(const Text& kind, const Text& title) {
    _kindText->text = kind;
    _headText->text = title;
    _fold->SetOpen(false);
}

void HeroBookFold::SetLines(Array<HeroBookFoldLine::Data> lines) {
    _lines = std::move(lines);
    _headTip->Show(std::ranges::any_of(_lines, &HeroBookFoldLine::Data::IsNew));
    CheckCreateSub();
}

void HeroBookFold::CheckCreateSub() {
    const std::span shown(_lines.begin(), _fold->IsOpen() ? _lines.Count() : 0);
    _shownLines.Fill(shown, _lineTemplate, _fold->Body(),
                     [](const HeroBookFoldLine::Data& data, HeroBookFoldLine& line) { line.SetData(data); });
}

void HeroBookStoryChapter::SetData(bool is_event, const Array<Row<ReviewDialogSetting>>& xmls) {
    _mainLine->Show(!is_event);
    _eventLine->Show(is_event);
    SetHead(xmls.First()->Chapter, xmls.First()->chapterTitle);
    Array<HeroBookFoldLine::Data> lines;
    for (Row<ReviewDialogSetting> xml : xmls) {
        lines.Add(
            {.Number = xml->DialogChapter, .Title = xml->DialogTitle, .Click = {this, [xml] { DialogLoadScreen::Create(xml->DialogId); }}});
    }
    SetLines(std::move(lines));
}

void HeroBookWorldInfo::SetData(Array<Row<WorldInfoSetting>> showDatas, Action<> readBack) {
    _showDatas = std::move(showDatas);
    _readBack = std::move(readBack);
    SetHead(_showDatas.First()->MainClassification, _showDatas.First()->MainTitle);
    SetSubTip();
}

void HeroBookWorldInfo::SetSubTip() {
    Array<HeroBookFoldLine::Data> lines;
    for (int32_t index = 0; Row<WorldInfoSetting> xml : _showDatas) {
        lines.Add({xml->SerialTitle, xml->Title, IsUnread(xml), {this, [this, index] { WorldInfoBack(index); }}});
        ++index;
    }
    SetLines(std::move(lines));
}

void HeroBookWorldInfo::WorldInfoBack(int32_t index) {
    WorldInfoContentReadBack(_showDatas[index]);
    HeroBookWorldInfoContentWnd::Create(_showDatas, index, {this, &HeroBookWorldInfo::WorldInfoContentReadBack});
}

void HeroBookWorldInfo::WorldInfoContentReadBack(Row<WorldInfoSetting> xml) {
    if (!IsUnread(xml)) return;
    PlayerPrefsManager::RemoveWorldInfoNew(xml->Id);
    SetSubTip();
    _readBack();
}

// The gallery

void HeroBookCGObj::SetData(const CGXmlGroupData& showXmlGroup) {
    const auto& all = showXmlGroup.ShowXmls;
    const uint32_t unlocked = showXmlGroup.Unlocked().Count();
    const auto named = std::ranges::find_if(all, [](Row<CGSetting> cg) { return !cg->GroupPic.IsEmpty(); });
    const bool hasCover = unlocked > 0 && named != all.end() && _coverAtlas;
    _cover->sprite = hasCover ? _coverAtlas->Find((*named)->GroupPic) : nullptr;
    _cover->Show(static_cast<bool>(_cover->sprite));
    _cover->UseNativeSize();
    _countText->text = unlocked > 0 ? Format("{0}/{1}", unlocked, all.Count()) : Text("");
}

// The page

void HeroBookStoryObj::SetData(Action<> updateTabTip) {
    _updateTabTip = std::move(updateTabTip);
    _worldInfoDatas = WorldInfoGroups();
}

void HeroBookStoryObj::Init() {
    _cgs.Init(_cgScroller, _cgTemplate, [](const CGXmlGroupData& group, HeroBookCGObj& card) { card.SetData(group); });
    _cgs.OnClick = [](const CGXmlGroupData& group, HeroBookCGObj&) { HeroBookCgViewWnd::Create(group); };
    using enum HeroStoryTabType;
    _subTabs.Bind(_subTabBtns, {{MainStory}, {EventStory}, {CG}, {WorldInfo}});
    _subTabs.OnShow = {this, &HeroBookStoryObj::UpdateInfo};
    _subTabs.SetTip(WorldInfo, HaveTip());
}

bool HeroBookStoryObj::HaveTip() const {
    return std::ranges::any_of(_worldInfoDatas, [](const auto& group) { return std::ranges::any_of(group.second, IsUnread); });
}

void HeroBookStoryObj::UpdateInfo(HeroStoryTabType type) {
    _storyRoot->Show(type != HeroStoryTabType::CG);
    _cgRoot->Show(type == HeroStoryTabType::CG);
    if (type == HeroStoryTabType::CG) {
        if (!std::exchange(_hasCGs, true)) _cgs.Show(CGGroups());
        return;
    }
    if (type == HeroStoryTabType::WorldInfo) {
        ShowWorldInfo();
    } else {
        ShowChapters(/*isEvent=*/type == HeroStoryTabType::EventStory);
    }
    _storyScroller->SetProgress(0);
}

void HeroBookStoryObj::ShowChapters(bool isEvent) {
    _worldInfos.Clear();
    const auto chapters = ReviewChapters(isEvent ? ReviewDialogType::Event : ReviewDialogType::Main);
    _chapters.Fill(chapters, _chapterTemplate, _chapterTrans,
                   [&](const auto& group, HeroBookStoryChapter& chapter) { chapter.SetData(isEvent, group.second); });
    _noDataObj->Show(chapters.empty());
}

void HeroBookStoryObj::ShowWorldInfo() {
    _chapters.Clear();
    _worldInfos.Fill(_worldInfoDatas, _worldInfoTemplate, _chapterTrans, [this](const auto& group, HeroBookWorldInfo& info) {
        info.SetData(group.second, {this, &HeroBookStoryObj::TabTipUpdate});
    });
    _noDataObj->Hide();
}

void HeroBookStoryObj::TabTipUpdate() {
    _subTabs.SetTip(HeroStoryTabType::WorldInfo, HaveTip());
    _updateTabTip();
}

}  // namespace game
