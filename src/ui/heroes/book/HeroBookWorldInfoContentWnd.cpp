/*
 * Pages through a list of world entries, one at a time. SetData stores the list and the starting
 * index, which must lie within the list because UpdateShow reads the entry unchecked. Both arrows
 * go through Turn, which moves the index, redraws and then reports the new entry to `_readBack`.
 */
#include "ui/heroes/book/HeroBookWorldInfoContentWnd.h"

#include "core/Widgets.h"
#include "engine/scroll/ScrollArea.h"
#include "settings/SmallRows.h"
#include "ui/widgets/tabs/WrapStep.h"

namespace game {

COMPONENT_FIELDS(HeroBookWorldInfoContentWnd, _cycleMode, _titleText, _contentText, _scroller, _leftBtn, _rightBtn)
const WindowSetup HeroBookWorldInfoContentWnd::Setup {.Template = "Assets/Bundles/GUI/HeroBookWnd/HeroBookWorldInfoContentWnd"};

void HeroBookWorldInfoContentWnd::Create(Array<Row<WorldInfoSetting>> xmls, int32_t showIndex, Action<Row<WorldInfoSetting>> readBack) {
    Open<HeroBookWorldInfoContentWnd>(std::move(xmls), showIndex, std::move(readBack));
}

void HeroBookWorldInfoContentWnd::SetData(Array<Row<WorldInfoSetting>> xmls, int32_t showIndex, Action<Row<WorldInfoSetting>> readBack) {
    _xmls = std::move(xmls);
    _index = showIndex;
    _readBack = std::move(readBack);
    _leftBtn->Click.Add({this, [this] { Turn(-1); }});
    _rightBtn->Click.Add({this, [this] { Turn(1); }});
    UpdateShow();
}

void HeroBookWorldInfoContentWnd::UpdateShow() {
    const WorldInfoSetting& entry = *_xmls[_index];
    _titleText->text = entry.SerialTitle + " " + entry.Title;
    _contentText->text = entry.Common;
    // Otherwise a new entry would open at the place where the last one was left.
    _scroller->SetProgress(0);
    // Without `_cycleMode` an arrow hides at its end of the list: at index 2 of 3 entries, 3 < 3
    // fails and the right one goes.
    _leftBtn->Show(_cycleMode || _index > 0);
    _rightBtn->Show(_cycleMode || std::cmp_less(_index + 1, _xmls.Count()));
}

void HeroBookWorldInfoContentWnd::Turn(int step) {
    _index = WrapStep(_index, static_cast<int>(_xmls.Count()), step);
    UpdateShow();
    _readBack(_xmls[_index]);
}

}  // namespace game
