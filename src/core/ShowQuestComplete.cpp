#include "core/ShowQuestComplete.h"

#include "core/GData.h"
#include "core/PlayerView.h"
#include "core/Tables.h"
#include "core/loading/SettingLoadScreen.h"
#include "engine/template/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "rules/quests/QuestContent.h"
#include "rules/quests/QuestRows.h"

namespace game {

COMPONENT_FIELDS(QuestCompleteObj, As("WaitAniTime", _waitAniTime), As("WaitCanNextAniTime", _waitCanNextAniTime), _aniObj, _contentText,
                 _btn)

void QuestCompleteObj::InitObj(Action<> clickBack) {
    _btn->Click.Add(std::move(clickBack));
}

void QuestCompleteObj::SetPlay(Row<QuestSetting> quest) {
    _aniObj->Hide();
    _contentText->text = QuestContent::GetContentShow(Tables(), quest);
    _aniObj->Show();
}

ShowQuestComplete::ShowQuestComplete(const Handle<Component>& host) : _host(host) {
    Service<PlayerView>().QuestsCompleted().Add({this, &ShowQuestComplete::AddShowQuestComplete});
}

ShowQuestComplete::~ShowQuestComplete() {
    _playing.Stop();
    if (_playObj) _playObj->Object().Destroy();
}

void ShowQuestComplete::AddShowQuestComplete(const Array<Row<QuestSetting>>& quests) {
    if (quests.IsEmpty()) return;
    _shows.insert(_shows.end(), quests.begin(), quests.end());
    if (!_playing.IsRunning()) _playing = _host->Start(LoadObjToPlay());
}

Routine ShowQuestComplete::LoadObjToPlay() {
    auto load = co_await AssetLoader::LoadAsync<Template>(QuestCompleteObj::Path);
    // Without a banner the quests wait for the next call.
    _playObj = Duplicate<QuestCompleteObj>(load.GetAsset(), GData::AlertCanvas);
    if (!_playObj) co_return;
    _playObj->InitObj({this, [this] { _isClicked = true; }});
    while (!_shows.empty()) {
        // The words come from tables that may just be loading anew.
        co_await Until {[] { return !World::FindFirst<SettingLoadScreen>(); }};
        Row<QuestSetting> quest = _shows.front();
        _shows.pop_front();
        co_await Play(quest);
    }
    _playObj->Object().Destroy();
}

Routine ShowQuestComplete::Play(Row<QuestSetting> quest) {
    // A text that cannot be shown must not hold back those behind it.
    if (!Guard("ShowQuestComplete", "SetPlay", [&] { _playObj->SetPlay(quest); })) co_return;
    const double end = Clock::Now() + _playObj->WaitAniTime();
    while (Clock::Now() < end) {
        co_await EndOfFrame();
        _playObj->Object().MoveToLast();  // a reward that opens meanwhile would darken it
        const bool isClicked = std::exchange(_isClicked, false);
        if (isClicked && end - Clock::Now() > _playObj->WaitCanNextAniTime()) co_return;
    }
}

}  // namespace game
