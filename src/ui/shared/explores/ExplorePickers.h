#pragma once

// Windows that ask for heroes, runs or items for an explore, also for one of a guild war. They send no requests.

#include "state/heroes/HeroSortFilterData.h"
#include "ui/shared/explores/ExploreFacts.h"
#include "ui/widgets/costs/AmountQuestion.h"

namespace game {

class CostLine;
class HeroChoiceBox;
struct ItemSetting;

/// Asks which heroes to send.
class ExploreSelectHeroWnd final : public AnswerWindow<Array<Guid>> {
    COMPONENT(ExploreSelectHeroWnd)

public:
    static const WindowSetup Setup;
    /// The answer may be empty.
    static void Create(int32_t maxExploreHeroAmount, HeroSortFilterData::WndUseType wndUseType, const Array<Guid>& defaultSelects,
                       Action<Array<Guid>> selectHeroBack, ExploreBonusTest getBonusAddFunc, Func<bool(const Guid&)> getInExploreFunc);
    void SetData(int32_t maxExploreHeroAmount, HeroSortFilterData::WndUseType wndUseType, const Array<Guid>& defaultSelects,
                 const ExploreBonusTest& getBonusAddFunc, const Func<bool(const Guid&)>& getInExploreFunc);

protected:
    void OnOutdated() override;

private:
    Handle<HeroChoiceBox> _choice;
    Handle<Button> _sureBtn;
};

/// Asks how many runs to book, or with `AddMode` how many more.
class ExploreSelectAmountWnd final : public AmountQuestion {
    COMPONENT(ExploreSelectAmountWnd)

public:
    struct ExploreSelectAmountShowData {
        bool AddMode = false;
        Text ExploreName;
        uint32_t CostTime = 0;  // minutes of a run
    };

    static const WindowSetup Setup;
    static void Create(const ExploreSelectAmountShowData& data, int32_t maxAmount, bool useMax, Action<int32_t> callBack);
    void SetData(const ExploreSelectAmountShowData& data, int32_t maxAmount, bool useMax);

private:
    Handle<Label> _titleText, _content, _time, _tip;
    int32_t _maxAmount = 1;

    void OnAmountChanged() override;
};

/// Asks how many items to spend on a running explore. Closes by itself when all runs are over.
class ExploreSkipWnd final : public AmountQuestion {
    COMPONENT(ExploreSkipWnd)

public:
    struct ExploreSkipShowData {
        Row<ItemSetting> ItemXml;
        Row<IExploreSetting> Xml;
        Ref<IExploreData> Data;
    };

    static const WindowSetup Setup;
    static void Create(const ExploreSkipShowData& data, int32_t maxAmount, bool useMax, Action<int32_t> callBack);
    void SetData(const ExploreSkipShowData& data, int32_t maxAmount, bool useMax);

private:
    Handle<Label> _titleText, _content, _time;
    Handle<CostLine> _stockLine;
    ExploreSkipShowData _data;

    void OnAmountChanged() override;
    void CountDown();
};

}  // namespace game
