#pragma once

#include "core/Window.h"
#include "state/WndGroupValueType.h"

namespace game {

class HeroSDObj;
class PageGridHorizontal;
struct HelpSetting;

/// The pages of the help on one subject. A callback runs when the window has closed, or at once when none opens.
class HelpWnd final : public Window {
    COMPONENT(HelpWnd)

public:
    using WndGroupValueType = game::WndGroupValueType;
    using Pages = Array<Row<HelpSetting>>;
    /// All but `Free` close only on the last page. The tutorial closes `ClosedByGuide`.
    enum class Mode : uint8_t { Free, Guided, ClosedByGuide };

    static const WindowSetup Setup;
    /// Shows the pages without a page id, and those with this one.
    static void Create(uint32_t groupId, uint32_t subGroupId, uint32_t pageId, Action<> callBack = {});
    static void Create(WndGroupValueType groupValueType, uint32_t pageId, Action<> callBack = {});
    /// Opens the help on the first visit to its window, with `noneOpen` on every visit. During the tutorial it does nothing and never runs
    /// the callback.
    static void CreateWithDispersionGuideCheck(WndGroupValueType valueType, uint32_t pageId, bool noneOpen, Action<> callBack = {});
    static void CreateWithDispersionGuideCheck(WndGroupValueType valueType, bool noneOpen) {
        CreateWithDispersionGuideCheck(valueType, 0, noneOpen);
    }

    // For the tutorial. Both show all pages of the subject.
    static void CreateForGuid(uint32_t groupId, uint32_t subGroupId, Action<> endBack);
    /// Calls `Guide::Ready` on the last page.
    static void CreateForGuidToClose(uint32_t groupId, uint32_t subGroupId);
    void CloseWnd_ForGuide() { CloseWnd(); }

    /// The group and sub-group of a window's help; both 0 when it has none.
    static std::pair<uint32_t, uint32_t> GetHelpGroupValue(WndGroupValueType valueType);
    static Text PicPath(const Text& pic);

    static Array<Text> Assets(const Pages& pages, Mode);
    void SetData(const Pages& pages, Mode mode);

private:
    Handle<PageGridHorizontal> _pageGridHorizontal;
    Handle<Button> _closeBtn, _leftBtn, _rightBtn;
    Handle<HeroSDObj> _heroSDObj;
    Handle<Label> _title, _titleShadow, _info;
    Handle<SceneObject> _infoObj;
    Handle<Image> _pic;
    bool _cycleMode = true;
    Pages _helpXmls;
    bool _needForGuidClose = false;

    static void OpenPages(const Pages& pages, Mode mode, Action<> endBack);
    bool IsLastPage() const;
    void SetInfo();
    void Turn(bool forward);
    void OfferClose();
};

}  // namespace game
