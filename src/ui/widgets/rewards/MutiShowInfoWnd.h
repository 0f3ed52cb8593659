#pragma once

#include "core/Window.h"
#include "engine/audio/AudioClip.h"
#include "protocol/records/Explores.h"
#include "protocol/records/Rewards.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class MutiShowInfoObj;
class SuperIcon;

/// A list of rewards, or of what a treasure or a pack holds.
class MutiShowInfoWnd final : public Window {
    COMPONENT(MutiShowInfoWnd)

public:
    using Results = Array<Ref<ShowGetResult>>;
    using Proficiencies = Array<Ref<ExploreShowAddProficiencyResult>>;

    /// Whether the rewards are obtained already, or the player will get all of them, one at random, or one by choice.
    enum class CommonShowType : int32_t {
        已取得顯示,
        未取得顯示_全部取得以下物品,
        未取得物品_隨機取得以下物品,
        未取得物品_選擇取得以下物品
    };
    /// `ShowGetType` with the same numbers, and the sticker that a quest brings.
    enum class ShowMutiGetType : int32_t {
        Item,
        Equip,
        Hero,
        Quest,
        MainBG,
        Stickers,
        NewReturnCall_NewPoint,
        NewReturnCall_ReturnPoint,
        NewReturnCall_CallPoint,
        QuestGertGuildStickers
    };
    struct ShowMutiGetResult {
        ShowMutiGetType ShowType {};
        uint32_t ShowId = 0, ShowAmount = 0;
        DateTime HoldStartTime {};
        bool AutoSell = false;
        /// What an exploration has taught the hero, in place of a name.
        Text Proficiency {};
    };

    static const WindowSetup Setup;
    // With `showGet` the rewards are obtained already; `showAchievementGet` marks a new title.
    static void Create(bool showGet, const Results& showDatas, bool showAchievementGet = false, Action<> endBack = {});
    static void Create(bool showGet, const Results& showDatas, bool showAchievementGet, const Array<uint32_t>& getGuildStickers,
                       Action<> endBack);
    static void Create(CommonShowType commonShowType, const Results& showDatas, bool showAchievementGet = false,
                       const Array<uint32_t>& getGuildStickers = {}, Action<> endBack = {});
    static void CreateForExplore(bool showGet, const Results& showDatas, const Proficiencies& showProficiencyAddResult);
    void SetData(CommonShowType commonShowType, const Results& showDatas, const Proficiencies& showProficiencyAddResult,
                 bool showAchievementGet, const Array<uint32_t>& getGuildStickers);
    /// Tells the player if gear has gone to the gift box.
    static void TellOfGiftBox(const Results& results);

private:
    Handle<Label> _title, _common;
    Handle<SceneObject> _achievemtGetTag;
    Handle<ScrollList> _scroller;
    Handle<MutiShowInfoObj> _mutiShowInfoObjTemplate;
    Asset<AudioClip> _getSound;  // for rewards that are obtained already
    /// A setting for layouts, which has nothing to do with the `showGet` of `Create`: marks the heroes that the player lacks.
    bool _showGet = false;
    ListView<ShowMutiGetResult, MutiShowInfoObj> _showDatas;

    void ShrinkTo(size_t lines);
};

/// A line of `MutiShowInfoWnd`.
class MutiShowInfoObj final : public ListCell {
    COMPONENT(MutiShowInfoObj)

public:
    void SetData(const MutiShowInfoWnd::ShowMutiGetResult& data, bool marksNewHeroes);

private:
    Handle<SuperIcon> _superIcon;
    Handle<Label> _articleName, _limitTimeText, _limitTimeZone;
    Handle<SceneObject> _limitTimeObj;
};

}  // namespace game
