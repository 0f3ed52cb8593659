#pragma once

#include "core/Prelude.h"
#include "protocol/records/Explores.h"
#include "rules/explores/ExploreRows.h"

namespace game {

/// Whether a hero of this element and with these features earns an explore's bonus.
using ExploreBonusTest = std::function<bool(ElementType, const Array<uint32_t>&)>;

/// The explores of the player or of a guild war, for the slots and windows that serve both. Subclasses give the records.
class IExploreHelper {
public:
    virtual ~IExploreHelper() = default;

    virtual int32_t MaxExploreHeroAmount() const = 0;
    virtual Ref<IExploreData> GetData(uint32_t id) const = 0;
    virtual Array<Ref<IExploreData>> Datas() const = 0;

    bool IsRuningExplore(const Ref<IExploreData>& data) const;
    bool IsRuningExplore(uint32_t id) const { return IsRuningExplore(GetData(id)); }
    /// True when the first booked run is over.
    bool IsRunEndExplore(DateTime utcNow, Row<IExploreSetting> xml, const Ref<IExploreData>& data) const;
    bool IsRunEndExplore(DateTime utcNow, Row<IExploreSetting> xml, uint32_t id) const { return IsRunEndExplore(utcNow, xml, GetData(id)); }
    bool IsHeroInExplore(const Guid& heroId) const;
    bool IsHeroInExplore(const Array<Guid>& heroIds) const;

    static ExploreBonusTest BonusTestOf(Row<IExploreSetting> xml);
};

/// Calculations and texts for the windows of explores.
struct ExploreFacts {
    /// False also for a hero who is missing in the tables.
    static bool EarnsBonus(uint32_t heroId, const ExploreBonusTest& test);
    /// The row ids of these heroes. Those whom the player no longer has are left out.
    static Array<uint32_t> HeroIdsOf(const Array<Guid>& uniqueIds);
    /// Gives each explore in turn the best heroes who are still at home. Explores that get nobody are left out.
    static Array<Ref<ExploreGoData>> PlanGoAll(const Array<Row<IExploreSetting>>& explores, const IExploreHelper& helper);
    /// How many of the `held` items are of use when each saves `minutesEach`.
    static int32_t MostSkips(TimeSpan left, int64_t minutesEach, int64_t held);

    /// True when the explore is locked.
    static bool CheckExploreLock(const IExploreSetting& xml);
    /// A line for each condition, met or not.
    static Text LockText(const IExploreSetting& xml);
    static Text BonusText(const IExploreSetting& xml);
    static Text GetShowCostTime(uint32_t minutes);

    /// Tells the player of a refusal; false for a success.
    static bool ShowError(ExploreProtocolResultType resultType);
};

}  // namespace game
