#pragma once

#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/lists/RecycleList.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

class SuperIcon;
struct HeroBookSetting;
struct HeroDialogSetting;
struct VoiceSetting;

enum class HeroInfoTabType : uint8_t { Info, Dialog, Voice };

/// One of a hero's stories, with its reward.
class HeroBookDialogObj final : public ListCell {
    COMPONENT(HeroBookDialogObj)

public:
    enum class ActionType : uint8_t { OpenDialog, LookCG };

    Row<HeroDialogSetting> Xml;

    void Init(Action<ActionType, Row<HeroDialogSetting>> callBack);
    void SetData(Row<HeroDialogSetting> xml);

private:
    Handle<Button> _btn, _lookBtn;
    Handle<SuperIcon> _icon;
    Handle<Label> _nameText, _lockText, _openTimeText;
    Handle<SceneObject> _clearTag, _adultTag, _lockObj, _readMark, _unreadMark, _notOpenMask;
};

/// One of a hero's voice lines. Some have a second button, which plays a show.
class HeroBookVoiceObj final : public ListCell {
    COMPONENT(HeroBookVoiceObj)

public:
    enum class ActionType : uint8_t { Click, Info };

    Row<VoiceSetting> Xml;

    void Init(Action<ActionType, Row<VoiceSetting>> callBack);
    void SetData(Row<VoiceSetting> xml);

private:
    Handle<Button> _btn, _infoBtn;
    Handle<Label> _nameText, _lockText;
    Handle<SceneObject> _voicePic, _adultVoicePic, _infoArea, _infoMask, _lockObj;

    void ShowInfoBtn();
};

/// A numbered part of a hero's background.
class HeroStoryObj final : public Component {
    COMPONENT(HeroStoryObj)

public:
    void SetData(uint32_t number, const Text& story);

private:
    Handle<Label> _numberText, _storyText;
};

/// The hero book's tab about one hero: profile, stories and voices. The window plays them.
class HeroBookHeroInfoObj final : public TabPage {
    COMPONENT(HeroBookHeroInfoObj)

public:
    struct Book {
        Func<Row<HeroBookSetting>()> GetHeroBookXml;
        /// The flag asks for the pictures in place of the story.
        Action<Row<HeroDialogSetting>, bool> CheckToOpenHeroDialog;
        Action<HeroBookVoiceObj::ActionType, Row<VoiceSetting>> OpenHeroVoice;
        Action<> UpdateTabTip;
    };

    HeroInfoTabType NowSelectType = HeroInfoTabType::Info;

    /// Call it once, before the page is first shown.
    void SetData(Book book) { _book = std::move(book); }
    void UpdatePage() override { _subTabs.Select(NowSelectType); }
    /// Updates the marks of the listed stories and voices.
    void UpdateMarks() {
        _dialogs.Refresh();
        _voices.Refresh();
    }
    /// Whether there is news about any hero of the player.
    bool HaveTip() const override;
    void HeroBookWnd_ChangeTab_ForGuide();

protected:
    void Init() override;

private:
    Array<Handle<TabButtonObj>> _subTabBtns;
    Handle<ScrollArea> _infoRoot;
    Handle<Label> _heroNameText, _cvText, _raceText, _powerText, _firstAcquaintanceText, _personalityText, _likeText, _familiarText;
    Array<Handle<Label>> _unlockTexts;
    Handle<SceneObject> _familiarRoot, _familiarLock, _storyTrans, _dialogRoot, _voiceRoot, _noDialogObj;
    Handle<HeroStoryObj> _storyTemplate;
    Handle<ScrollList> _dialogScroller, _voiceScroller;
    Handle<HeroBookDialogObj> _dialogTemplate;
    Handle<HeroBookVoiceObj> _voiceTemplate;

    Book _book;
    TabSet<HeroInfoTabType> _subTabs;
    RecycleList<HeroStoryObj> _stories;
    ListView<Row<HeroDialogSetting>, HeroBookDialogObj> _dialogs;
    ListView<Row<VoiceSetting>, HeroBookVoiceObj> _voices;

    void UpdateInfo(HeroInfoTabType type);
    void ShowProfile(const HeroBookSetting& hero);
    void ShowFamiliar(const HeroBookSetting& hero);
    void ShowStories(const HeroBookSetting& hero);
    void DialogObjCallBack(HeroBookDialogObj::ActionType actionType, Row<HeroDialogSetting> xml);
    void VoiceObjCallBack(HeroBookVoiceObj::ActionType actionType, Row<VoiceSetting> xml);
};

}  // namespace game
