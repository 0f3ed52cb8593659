#pragma once

#include "protocol/records/Raids.h"
#include "ui/widgets/selectors/EditCopy.h"

namespace game {

/// Which raids the player wants to help in, stored on the device. Each group is a set of choices, with a bit for each.
struct RaidRescueFilter {
    static constexpr auto BitOf = [](auto member) { return 1u << static_cast<uint32_t>(member); };
    /// The bits of all choices up to `last`, without `All`.
    static constexpr auto AllOf = [](auto last) { return (BitOf(last) << 1) - 2; };
    static constexpr uint32_t kAllHelps = AllOf(RaidFilterHelpType::World), kAllParameters = AllOf(RaidFilterParameterType::ParameterId6),
                              kAllDifficulties = AllOf(RaidFilterDifficultType::Nightmare);

    uint32_t Helps = kAllHelps, Parameters = kAllParameters, Difficulties = kAllDifficulties;

    static RaidRescueFilter Load();
    void Save() const;

    // The choices in the form of a request: if all are chosen, only `All`.
    Array<RaidFilterHelpType> GetFilterHelps() const;
    Array<RaidFilterParameterType> GetFilterParameters() const;
    Array<RaidFilterDifficultType> GetFilterDifficults() const;
    /// The raids that pass the filter, in the same order.
    Array<Ref<RaidClient>> CheckFilter(const Array<Ref<RaidClient>>& raids) const;

    bool operator==(const RaidRescueFilter&) const = default;
};

/// Lets the player choose which calls for help are listed.
class RaidRescueFilterWnd final : public EditCopy<RaidRescueFilter> {
    COMPONENT(RaidRescueFilterWnd)

public:
    static const WindowSetup Setup;
    /// `onRefresh` runs once the choice is stored.
    static void Create(Action<RaidRescueFilter> onRefresh);
    void SetData();

protected:
    /// The reset button goes back to the choice that was confirmed last.
    RaidRescueFilter Defaults() const override { return RaidRescueFilter::Load(); }

private:
    Handle<SceneObject> _helpBtns, _parameterBtns, _difficultBtns;
};

}  // namespace game
