#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scroll/ScrollList.h"

namespace game {

class ItemObj;
struct QuestSetting;

/// What the row of a quest shows.
struct QuestCellState {
    bool Go = false, Claim = false, ClaimLocked = false, Claimed = false;
    int32_t Count = 0, Needed = 0;
    float Fill = 0;

    bool IsComplete() const { return Count >= Needed; }
    /// Empty once it is complete.
    Text Progress() const;
};
QuestCellState QuestStateOf(int32_t count, int32_t needed, bool claimed, bool canGo);
/// The present state of the player's quest.
QuestCellState QuestStateOf(Row<QuestSetting> quest, bool canGo);

/// The row of a quest: text, rewards, progress, and a button to go or to claim. A piece of the kit, for a `ListView`.
///
///     _list.OnNew = {this, [this](QuestObj& row) { row.Initialize(&QuestExtensions::CanGoWnd, {this, &QuestWnd::ObjCallBack}); }};
class QuestObj : public ListCell {
    COMPONENT(QuestObj)

public:
    enum class ActionType : int32_t { GoWnd, GetAward };

    /// The badge of the title or the sticker that a quest grants. In a layout: `<QuestBadge name="_specialIcon"/>`.
    struct SpecialIcon {
        enum class IconType : int32_t { DesignationKind, GuildStickers };

        Handle<Image> _icon;
        Handle<Button> _iconBtn;
        IconType _callBackType = IconType::DesignationKind;

        void Init(Action<IconType> clickBack);
        // Each hides the badge for a quest that grants none.
        void SetDesignation(const Asset<SpriteAtlas>& designationKindIconAtlas, Row<QuestSetting> xml);
        void SetGuildStickers(const Asset<SpriteAtlas>& guildStickersAtlas, Row<QuestSetting> xml);
        RECORD(SpecialIcon)
    };

    /// `checkCanGoWnd` tells whether a quest leads to a window. Without it none does.
    void Initialize(Func<bool(Row<QuestSetting>)> checkCanGoWnd, Action<ActionType, Row<QuestSetting>> callBack);
    void SetData(Row<QuestSetting> xml);
    void SetShow();

protected:
    virtual bool ShowsDailyCount() const { return true; }
    virtual void SpecialIconClick(SpecialIcon::IconType type);

private:
    Asset<SpriteAtlas> _designationKindIconAtlas, _guildSticker;
    Array<Handle<ItemObj>> _itemObjs;
    SpecialIcon _specialIcon, _specialIcon2;
    Array<Handle<SceneObject>> _titlePics;  // usual, growth fund
    Handle<Label> _contentText, _progressText;
    Handle<Image> _progressBar;
    Handle<Button> _getAwardBtn;
    OptionalHandle<Button> _goBtn;
    Handle<SceneObject> _completeTag, _getAwardLock, _isGetTag;
    Func<bool(Row<QuestSetting>)> _checkCanGoWnd;
    Action<ActionType, Row<QuestSetting>> _callBack;
    Row<QuestSetting> _xml;

    void ShowRewards();
    void ShowState(const QuestCellState& state);
};

/// The row of a hero's quest, or of a daily quest for new and returning players. A press on its sticker does nothing.
class HeroQuestObj final : public QuestObj {
    COMPONENT(HeroQuestObj)

protected:
    bool ShowsDailyCount() const override { return false; }
    void SpecialIconClick(SpecialIcon::IconType type) override;
};

}  // namespace game
