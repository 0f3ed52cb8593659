#pragma once

#include "core/Prelude.h"
#include "protocol/records/Explores.h"
#include "rules/explores/ExploreRows.h"

namespace game {

/// Whether a hero of this element and with these features earns an explore's bonus.
using ExploreBonusTest = std::function<bool(ElementType, const Array<uint32_t>&)>;

/// The explores of the player or of a guild war, for the slots and windows that serve both. Each kind says where its records are.
class IExploreHelper {
public:
    virtual ~IExploreHelper() = default;

    virtual int32_t MaxExploreHeroAmount() const = 0;
    virtual Ref<IExploreData> GetData(uint32_t id) const = 0;
    virtual Array<Ref<IExploreData>> Datas() const = 0;

    bool IsRuningExplore(const Ref<IExploreData>& data) const;
    bool IsRuningExplore(uint32_t id) const { return IsRuningExplore(GetData(id)); }
    /// The first booked run is over.
    bool IsRunEndExplore(DateTime utcNow, Row<IExploreSetting> xml, const Ref<IExploreData>& data) const;
    bool IsRunEndExplore(DateTime utcNow, Row<IExploreSetting> xml, uint32_t id) const { return IsRunEndExplore(utcNow, xml, GetData(id)); }
    bool IsHeroInExplore(const Guid& heroId) const;
    bool IsHeroInExplore(const Array<Guid>& heroIds) const;

    static ExploreBonusTest BonusTestOf(Row<IExploreSetting> xml);
};

/// What the windows of explores work out and say.
struct ExploreFacts {
    /// By the id of its row; false when that or its page of the book is missing.
    static bool EarnsBonus(uint32_t heroId, const ExploreBonusTest& test);
    /// The rows of those that the player still has.
    static Array<uint32_t> HeroIdsOf(const Array<Guid>& uniqueIds);
    /// Gives each explore in turn the best heroes that are still at home. One for which none is left is left out.
    static Array<Ref<ExploreGoData>> PlanGoAll(const Array<Row<IExploreSetting>>& explores, const IExploreHelper& helper);
    /// How many items of that many minutes are of use.
    static int32_t MostSkips(TimeSpan left, int64_t minutesEach, int64_t held);

    static bool CheckExploreLock(const IExploreSetting& xml);
    /// A line for each condition, met or not.
    static Text LockText(const IExploreSetting& xml);
    static Text BonusText(const IExploreSetting& xml);
    static Text GetShowCostTime(uint32_t minutes);

    /// Tells the player of a refusal; false for a success.
    static bool ShowError(ExploreProtocolResultType resultType);
};

}  // namespace game
