#pragma once

#include "protocol/records/Raids.h"
#include "ui/widgets/selectors/EditCopy.h"

namespace game {

/// Which raids a player wants to help in. It belongs to the device. Each group is a set of its members, a bit for each, or all of them.
struct RaidRescueFilter {
    static constexpr auto BitOf = [](auto member) { return 1u << static_cast<uint32_t>(member); };
    /// Every member but `All`.
    static constexpr auto AllOf = [](auto last) { return (BitOf(last) << 1) - 2; };
    static constexpr uint32_t kAllHelps = AllOf(RaidFilterHelpType::World), kAllParameters = AllOf(RaidFilterParameterType::ParameterId6),
                              kAllDifficulties = AllOf(RaidFilterDifficultType::Nightmare);

    uint32_t Helps = kAllHelps, Parameters = kAllParameters, Difficulties = kAllDifficulties;

    static RaidRescueFilter Load();
    void Save() const;

    // As a request takes them: "everything" is the single value `All`.
    Array<RaidFilterHelpType> GetFilterHelps() const;
    Array<RaidFilterParameterType> GetFilterParameters() const;
    Array<RaidFilterDifficultType> GetFilterDifficults() const;
    /// Those that pass, in their order.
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
    /// The choice that was confirmed last.
    RaidRescueFilter Defaults() const override { return RaidRescueFilter::Load(); }

private:
    Handle<SceneObject> _helpBtns, _parameterBtns, _difficultBtns;
};

}  // namespace game
