#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"
#include "ui/widgets/lists/RecycleList.h"
#include "ui/widgets/tabs/TabButtonObj.h"

namespace game {

class FoldGroup;

using HistoryRankingTypeSubObj = TabButtonObj;

/// One period of a `HistoryTree`. It lists its kinds of rankings when it is first unfolded.
class HistoryRankingTypeObj final : public Component {
    COMPONENT(HistoryRankingTypeObj)

public:
    struct Period {
        Text Title, SubTitle;
    };

    void SetData(const Period& period, const Array<Text>& kinds, bool open, Action<int32_t> callBack);
    /// Marks a kind, or none.
    void UpdateSelect(std::optional<int32_t> kind);

private:
    Handle<FoldGroup> _fold;
    Handle<Label> _titleText;
    OptionalHandle<Label> _subTitleText;
    Handle<HistoryRankingTypeSubObj> _subTemplate;
    Array<Text> _kinds;
    Action<int32_t> _callBack;
    std::optional<int32_t> _selected;
    RecycleList<HistoryRankingTypeSubObj> _subObjs;

    void CreateSub();
};

/// The periods with past rankings, the latest first. Each unfolds into the kinds of rankings.
class HistoryTree final : public Component {
    COMPONENT(HistoryTree)

public:
    using Period = HistoryRankingTypeObj::Period;
    /// Gets the period and the kind that the player wants. The owner calls `Select` once their ranking is loaded.
    Action<int32_t, int32_t> OnAsk;

    void SetData(const Array<Period>& periods, const Array<Text>& kinds, int32_t openPeriod);
    void Select(int32_t period, int32_t kind);

private:
    Handle<HistoryRankingTypeObj> _typeTemplate;
    Handle<SceneObject> _content;
    RecycleList<HistoryRankingTypeObj> _typeObjs;
};

}  // namespace game
