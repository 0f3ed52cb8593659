#pragma once

#include "core/Busy.h"
#include "core/Window.h"
#include "ui/widgets/lists/ListView.h"

namespace protocol {
struct M2C_ArriveStory;
}

namespace game {

class ArriveScenery;
struct ArriveSetting;
struct ArriveStorySetting;
class SuperIcon;

/// The state of an episode of an event's story.
struct ArriveStoryState {
    /// True once the episode before was read.
    bool IsListed = false;
    bool IsClear = false;
    /// What the player has to do first; empty for nothing.
    Text LockText = "";

    bool IsNew() const { return IsListed && !IsClear && LockText.IsEmpty(); }
};

/// An episode with its rewards.
class ArriveStoryList final : public ListCell {
    COMPONENT(ArriveStoryList)

public:
    Row<ArriveStorySetting> StoryXml;
    ArriveStoryState State;

    void SetData(Row<ArriveStorySetting> storyXml, const ArriveStoryState& state, const Asset<Sprite>& picture);

private:
    Handle<Image> _banner;
    Handle<Label> _titleText, _lockText;
    Array<Handle<SuperIcon>> _rewards;
    Array<Handle<SceneObject>> _claimed;
    Handle<SceneObject> _newTag, _lockObj;
};

/// The story of an event, which grows by an episode whenever one is read.
class ArriveStoryWnd final : public Window {
    COMPONENT(ArriveStoryWnd)

public:
    static const WindowSetup Setup;
    /// `onRefresh` runs when an episode was opened for the first time.
    static void Create(Row<ArriveSetting> arriveXml, Action<> onRefresh);
    /// `LockText` names only one missing condition: the boss, else the quest, else the stage.
    static ArriveStoryState CheckStory(const ArriveSetting& arriveXml, const ArriveStorySetting& storyXml, DateTime utcNow);

    static Array<Text> Assets(Row<ArriveSetting> arriveXml, const Action<>&);
    void SetData(Row<ArriveSetting> arriveXml, const Action<>& onRefresh);

protected:
    void OnOutdated() override { _showDatas.Update(Episodes()); }

private:
    using Episode = std::pair<Row<ArriveStorySetting>, ArriveStoryState>;

    Handle<ArriveScenery> _scenery;
    Handle<ScrollList> _scroller;
    Handle<ArriveStoryList> _cellTemplate;
    Handle<SceneObject> _noDataTip;

    Row<ArriveSetting> _arriveXml;
    Action<> _onRefresh;
    ListView<Episode, ArriveStoryList> _showDatas;
    Busy _busy;

    Array<Episode> Episodes() const;
    void ClickStoryList(const Episode& episode);
    void ArriveStoryRecv(Ref<protocol::M2C_ArriveStory> reply);
};

}  // namespace game
