#pragma once

// What is shown when heroes leave for an explore and come back, also from one of a guild war.

#include "ui/shared/explores/ExploreFacts.h"
#include "ui/widgets/effects/Performance.h"
#include "ui/widgets/lists/RecycleList.h"

namespace protocol {
struct M2C_ExploreEnd;
struct M2C_ExploreStart;
struct M2C_GuildWarExploreEnd;
struct M2C_GuildWarExploreStart;
}  // namespace protocol

namespace game {

class ExploreHeroObj;
class HeroObj;
class HeroSDObj;
class SkeletonAnimationMutiControl;
class SuperIcon;

/// Shows the heroes of an explore in front of its place. `CreateToPlay` ends at once for a reply without a known explore.
class ExploreShow : public Performance {
    COMPONENT(ExploreShow)

public:
    static Array<Text> Assets(const Text& background, const Array<uint32_t>& heroIds);
    void SetData(const Text& background, const Array<uint32_t>& heroIds);

protected:
    template <class T, class Reply>
    static Routine LoadToPlay(Ref<Reply> reply);

private:
    Handle<Image> _bg;
    Array<Handle<HeroSDObj>> _sdTrans;
    Handle<SkeletonAnimationMutiControl> _skeletons;
    bool _replacesMaterials = false;

    void OnReady() override;
};

class ExploreShowStart final : public ExploreShow {
    COMPONENT(ExploreShowStart)

public:
    static const WindowSetup Setup;
    static Routine CreateToPlay(const Ref<M2C_ExploreStart>& protocol);
    static Routine CreateToPlay(const Ref<M2C_GuildWarExploreStart>& protocol);
};

class ExploreShowSuccess final : public ExploreShow {
    COMPONENT(ExploreShowSuccess)

public:
    static const WindowSetup Setup;
    static Routine CreateToPlay(const Ref<M2C_ExploreEnd>& protocol);
    static Routine CreateToPlay(const Ref<M2C_GuildWarExploreEnd>& protocol);
};

class ExploreShowBigSuccess final : public ExploreShow {
    COMPONENT(ExploreShowBigSuccess)

public:
    static const WindowSetup Setup;
    static Routine CreateToPlay(const Ref<M2C_ExploreEnd>& protocol);
    static Routine CreateToPlay(const Ref<M2C_GuildWarExploreEnd>& protocol);
};

/// How much mastery of a skill a hero has gained on a run.
class ExploreProficiencyLine final : public Component {
    COMPONENT(ExploreProficiencyLine)

public:
    void SetData(const ExploreShowAddProficiencyResult& gain);

private:
    Handle<HeroObj> _heroObj;
    Handle<Label> NameText;
};

/// Shows each collected run on a page of its own. Closing leads to the next page; the last one offers to go again or to stop.
class ExploreResultWnd final : public Window {
    COMPONENT(ExploreResultWnd)

public:
    struct ShowData {
        Row<IExploreSetting> Xml;
        bool BigSuccess = false;
        Array<Guid> LastHeroIds;
        Array<Ref<ShowGetResult>> ShowResult;
        Array<Ref<ExploreShowAddProficiencyResult>> ShowAddProficiencyResult;
        // The caller sets these on the last page: whether runs are left, and whether the explore is open.
        bool DataIsRuning = false, XmlOpen = false;

        /// Empty for a reply without a known explore.
        static Array<ShowData> Create(const Ref<M2C_ExploreEnd>& protocol);
        static Array<ShowData> Create(const Ref<M2C_GuildWarExploreEnd>& protocol);
    };

    static const WindowSetup Setup;
    /// Nothing opens without pages. Any action may be empty.
    static void Create(const Array<ShowData>& showDatas, Action<> goAgain, Action<> onStop, Action<> onClose);
    void SetData(const Array<ShowData>& showDatas, const Action<>& goAgain, const Action<>& onStop, const Action<>& onClose);
    void CloseWnd() override;

private:
    Handle<Label> _titleText, _nameText, _closeBtnText;
    Array<Handle<SceneObject>> _resultStatus;  // a big success, a success
    Handle<SceneObject> _awardTrans, _heroTrans, _proficiencyTrans;
    Handle<SuperIcon> _iconTemplate;
    Handle<ExploreHeroObj> _heroCellTemplate;
    Handle<ExploreProficiencyLine> _proficiencyTemplate;
    Handle<Button> _closeBtn, _nextBtn, _goAgainBtn, _stopBtn;

    Array<ShowData> _showDatas;
    size_t _showIndex = 0;
    Action<> _onClose;
    RecycleList<SuperIcon> _awards;
    RecycleList<ExploreHeroObj> _heroCells;
    RecycleList<ExploreProficiencyLine> _addProficiencyObjs;

    bool HasNext() const { return _showIndex + 1 < _showDatas.Count(); }
    void UpdateWnd(const ShowData& showData);
    void UpdateButtons(const ShowData& showData);
    void Leave(Action<> action);
};

}  // namespace game
