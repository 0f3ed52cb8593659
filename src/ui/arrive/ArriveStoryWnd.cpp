/*
 * Lists the episodes of an event's story and plays the one that is tapped. CheckStory works out
 * the state of an episode from the progress that the managers hold, Episodes keeps those that are
 * listed, and the cells draw them. An episode already read opens at once; a new one is first
 * reported to the server, and ArriveStoryRecv then opens the dialog, rebuilds the list and calls
 * _onRefresh. The states in the list are snapshots, so progress made elsewhere shows only after
 * Episodes runs again.
 */
#include "ui/arrive/ArriveStoryWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "protocol/Arrives.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/quests/QuestContent.h"
#include "rules/quests/QuestRows.h"
#include "rules/raids/RaidRows.h"
#include "rules/stages/StageRows.h"
#include "state/managers/ArriveBossManager.h"
#include "state/managers/ArriveStoryManager.h"
#include "state/managers/QuestManager.h"
#include "state/managers/RaidManager.h"
#include "state/managers/StageManager.h"
#include "ui/arrive/ArriveScenery.h"
#include "ui/story/DialogLoadScreen.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/loading/PicturePath.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"

namespace game {

COMPONENT_FIELDS(ArriveStoryList, _banner, _titleText, _lockText, _rewards, _claimed, _newTag, _lockObj)
COMPONENT_FIELDS(ArriveStoryWnd, _scenery, _scroller, _cellTemplate, _noDataTip)
const WindowSetup ArriveStoryWnd::Setup {.Template = "Assets/Bundles/GUI/ArriveWnd/ArriveStoryWnd", .On = Layer::Front};

static constexpr uint32_t kFirstFinish = 21085;

namespace {

/// A row without a name shows as "[Stage97001]".
template <class Setting>
Text NameOf(Row<Setting> row, std::string_view kind, uint32_t id) {
    return row && !row->Name.IsEmpty() ? row->Name : Format("[{0}{1}]", Text(kind), id);
}

// What the player still has to do; empty when it is done.

Text BossToBeat(ArriveType eventType, uint32_t bossId) {
    switch (eventType) {
        // In events of this type a boss never holds an episode back, even if the row names one.
        case ArriveType::活動封印戰: return "";
        case ArriveType::活動:
            if (Service<ArriveBossManager>().ArriveBossIsPass(bossId)) return "";
            return NameOf(Tables().ArriveBoss.Find(bossId), "ArriveBoss", bossId);
        // The remaining types take the id as one of a raid boss. The same number can mean another
        // boss in the ArriveBoss table, so the type has to be checked first.
        default:
            if (Service<RaidManager>().RaidBossIsPass(bossId)) return "";
            return NameOf(Tables().RaidBoss.Find(bossId), "RaidBoss", bossId);
    }
}

Text QuestToClaim(uint32_t questId, DateTime utcNow) {
    const Row<QuestSetting> quest = Tables().Quest.Find(questId);
    // The reward has to be claimed; finishing the quest is not enough. A quest without a row does
    // not count as done.
    if (quest && Service<QuestManager>().QuestIsGetAward(quest, utcNow, ResetTime())) return "";
    const Text words = QuestContent::GetContentShow(Tables(), quest);
    return words.IsEmpty() ? Format("[Quest{0}]", questId) : words;
}

Text StageToPass(uint32_t stageId) {
    return Service<StageManager>().StageIsPass(stageId) ? Text("") : NameOf(Tables().Stage.Find(stageId), "Stage", stageId);
}

}  // namespace

void ArriveStoryList::SetData(Row<ArriveStorySetting> storyXml, const ArriveStoryState& state, const Asset<Sprite>& picture) {
    StoryXml = storyXml;
    State = state;
    _banner->sprite = picture;
    _titleText->text = storyXml->Title;
    for (size_t i = 0; i < _rewards.Count(); ++i) {
        // The slots are fixed by the layout. With three slots and two items the third slot is
        // hidden; items beyond the last slot are not shown. _claimed is read with the same index,
        // so it needs an entry for each slot.
        const bool isThere = i < storyXml->Items.Count();
        _rewards[i]->Show(isThere);
        _claimed[i]->Show(isThere && state.IsClear);
        if (isThere) _rewards[i]->SetItem(storyXml->Items[i]->ItemId, storyXml->Items[i]->Amount);
    }
    _newTag->Show(state.IsNew());
    _lockObj->Show(!state.LockText.IsEmpty());
    _lockText->text = state.LockText;
}

void ArriveStoryWnd::Create(Row<ArriveSetting> arriveXml, Action<> onRefresh) {
    Open<ArriveStoryWnd>(arriveXml, onRefresh);
}

ArriveStoryState ArriveStoryWnd::CheckStory(const ArriveSetting& arriveXml, const ArriveStorySetting& storyXml, DateTime utcNow) {
    const ArriveStoryManager& stories = Service<ArriveStoryManager>();
    // Episode 3 stays out of the list until episode 2 is clear. The first episode has none before
    // it and is always listed.
    if (storyXml.SerialNo > 1 && !stories.StoryIsClear(storyXml.Id, storyXml.SerialNo - 1)) return {};
    ArriveStoryState state {.IsListed = true, .IsClear = stories.StoryIsClear(storyXml.Id, storyXml.SerialNo)};
    // An id of 0 means that there is no such condition, and the lookup is skipped.
    const Text stage = storyXml.PreStage == 0 ? Text("") : StageToPass(storyXml.PreStage);
    const Text quest = storyXml.PreQuest == 0 ? Text("") : QuestToClaim(storyXml.PreQuest, utcNow);
    const Text boss = storyXml.PreBoss == 0 ? Text("") : BossToBeat(arriveXml.Type, storyXml.PreBoss);
    // Each missing condition overwrites the one before, so the order here sets which is named: if
    // stage and boss are both missing, the text names the boss.
    for (const Text& missing : {stage, quest, boss}) {
        if (!missing.IsEmpty()) state.LockText = FormatString(kFirstFinish, missing);
    }
    return state;
}

Array<Text> ArriveStoryWnd::Assets(Row<ArriveSetting> arriveXml, const Action<>&) {
    Array<Text> paths {PicturePath(arriveXml->Background), PicturePath(arriveXml->Icon)};
    // Includes the pictures of episodes not listed yet, because the list can grow while the window
    // is open.
    for (Row<ArriveStorySetting> story : Tables().ArriveStoryGroup.GetArriveStory(arriveXml->StoryId)) paths.Add(PicturePath(story->Pic));
    return paths;
}

void ArriveStoryWnd::SetData(Row<ArriveSetting> arriveXml, const Action<>& onRefresh) {
    _arriveXml = arriveXml;
    _onRefresh = onRefresh;
    _scenery->SetData(ArriveLook::Of(*arriveXml), [this](const Text& path) { return Loaded<AssetObject>(path); });
    _showDatas.Init(_scroller, _cellTemplate, {this, [this](const Episode& episode, ArriveStoryList& cell) {
        cell.SetData(episode.first, episode.second, Loaded<Sprite>(PicturePath(episode.first->Pic)));
    }});
    _showDatas.OnClick = {this, [this](const Episode& episode, ArriveStoryList&) { ClickStoryList(episode); }};
    _showDatas.WhenEmpty = _noDataTip;
    _showDatas.Show(Episodes());
}

Array<ArriveStoryWnd::Episode> ArriveStoryWnd::Episodes() const {
    Array<Episode> episodes = Empty;
    for (Row<ArriveStorySetting> story : Tables().ArriveStoryGroup.GetArriveStory(_arriveXml->StoryId)) {
        const ArriveStoryState state = CheckStory(*_arriveXml, *story, GData::ServerTime());
        if (state.IsListed) episodes.Add({story, state});
    }
    return episodes;
}

void ArriveStoryWnd::ClickStoryList(const Episode& episode) {
    const auto& [story, state] = episode;
    // This test comes first, so an episode with a missing condition does not open, even if it was
    // read before.
    if (!state.LockText.IsEmpty()) return;
    // Reading again sends no request and brings no rewards.
    if (state.IsClear) return DialogLoadScreen::Create(story->DialogId);
    Ask(this, New<C2M_ArriveStory>({.ArriveId = _arriveXml->Id, .SerialNo = story->SerialNo}), &ArriveStoryWnd::ArriveStoryRecv, _busy);
}

void ArriveStoryWnd::ArriveStoryRecv(Ref<M2C_ArriveStory> reply) {
    Log::Info(Format("M2C_ArriveStory.result:{0}", reply->result));
    // With another result the list and the opener are left as they are, and the episode can be
    // tapped again.
    if (reply->result != M2C_ArriveStory::ResultType::Success) return;
    // The episode is found by the number in the reply, not by the one last tapped.
    const Row<ArriveStorySetting> story = Tables().ArriveStoryGroup.GetArriveStory(_arriveXml->StoryId, reply->SerialNo);
    // Keeps its own copy of the rewards, because it is handed on to the dialog and can run after
    // the reply is gone.
    auto showRewards = [rewards = reply->ShowResult] {
        if (!rewards.IsEmpty()) MutiShowInfoWnd::Create(/*showGet=*/true, rewards);
    };
    // The callback is tied to PermanentControl instead of this window, and uses nothing of the
    // window. An episode without a row is opened with dialog 0.
    DialogLoadScreen::Create(story ? story->DialogId : 0, {&*GData::PermanentControl, showRewards});
    // The states are worked out anew here: once the manager counts episode 2 as clear, it loses
    // its new tag and episode 3 joins the list.
    _showDatas.Update(Episodes());
    _onRefresh();
}

}  // namespace game
