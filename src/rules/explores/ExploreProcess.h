#pragma once

#include "protocol/records/Explores.h"
#include "rules/explores/ExploreRows.h"
#include "settings/ParameterSetting.h"
#include "settings/Texts.h"

namespace game {

/// Heroes who are away for some minutes and bring something back, on explores of the player and of a guild war alike.
struct ExploreProcess {
    /// How many further runs can be reserved, if that is limited at all.
    static constexpr ParameterOf<ParameterDefine::Explore_MaxReservationsAmount> MaxReservationsAmount {};
    static bool UseMaxReservationsAmount(const GameSettingContext& settings) {
        return GetIntParameter(settings, ParameterDefine::Explore_UseMaxReservationsAmount, 0) == 1;
    }

    static bool IsRuningExplore(DateTime startTime) { return startTime != DateTime(); }
    static bool IsRuningExplore(const Ref<IExploreData>& data) { return data && IsRuningExplore(data->StartTime); }
    /// Whether the heroes are back.
    static bool IsRunEndExplore(DateTime utcNow, Row<IExploreSetting> xml, const Ref<IExploreData>& data) {
        return xml && IsRuningExplore(data) && utcNow >= data->StartTime + TimeSpan::Minutes(xml->CostTime);
    }

    /// Whether a hero fits the explore by element or by a feature, and so brings more.
    static bool IsBonusAdd(ElementType conformsElement, const Array<uint32_t>& features, ElementType heroElement,
                           const Array<uint32_t>& heroFeatures) {
        return conformsElement == heroElement || std::ranges::find_first_of(features, heroFeatures) != features.end();
    }
    static bool IsBonusAdd(Row<IExploreSetting> xml, ElementType heroElement, const Array<uint32_t>& heroFeatures) {
        return xml && IsBonusAdd(xml->ConformsElement, xml->Features, heroElement, heroFeatures);
    }

    /// Whether the hero, or one of the heroes, is away. `datas` are references to records of either kind.
    static bool IsHeroInExplore(const std::ranges::range auto& datas, const Guid& heroId) {
        return std::ranges::any_of(datas, [&](const auto& data) { return IsRuningExplore(data) && data->HeroIds.Contains(heroId); });
    }
    static bool IsHeroInExplore(const std::ranges::range auto& datas, const Array<Guid>& heroIds) {
        return std::ranges::any_of(heroIds, [&](const Guid& heroId) { return IsHeroInExplore(datas, heroId); });
    }
};

}  // namespace game
