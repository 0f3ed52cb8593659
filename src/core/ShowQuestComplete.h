#pragma once

#include "core/assets/AssetLoader.h"

#include <deque>

namespace game {

struct QuestSetting;

/// The banner that tells of a completed quest.
class QuestCompleteObj final : public Component {
    COMPONENT(QuestCompleteObj)

public:
    static constexpr Text Path = "Assets/Bundles/GUI/QuestCompleteObj/QuestCompleteObj";

    void InitObj(Action<> clickBack);
    void SetPlay(Row<QuestSetting> quest);
    /// How many seconds the banner stays.
    float WaitAniTime() const { return _waitAniTime; }
    /// During this many seconds at the end, a tap no longer closes the banner.
    float WaitCanNextAniTime() const { return _waitCanNextAniTime; }

private:
    float _waitAniTime = 3, _waitCanNextAniTime = 2;
    Handle<SceneObject> _aniObj;
    Handle<Label> _contentText;
    Handle<Button> _btn;
};

/// Shows a banner for every quest that the player completes, one after the other, whatever is on the screen.
class ShowQuestComplete final : public Owner {
public:
    explicit ShowQuestComplete(const Handle<Component>& host);
    ~ShowQuestComplete();

    void AddShowQuestComplete(const Array<Row<QuestSetting>>& quests);

private:
    Handle<Component> _host;
    std::deque<Row<QuestSetting>> _shows;
    Handle<QuestCompleteObj> _playObj;
    RoutineHandle _playing;
    bool _isClicked = false;

    Routine LoadObjToPlay();
    Routine Play(Row<QuestSetting> quest);
};

}  // namespace game
