/*
 * Keeps the filter for calls for help as three bit masks, stores it on the device as text and lets
 * the player edit it. `Load` parses each preference into a mask and `Save` writes it back, while
 * the getters turn the masks into the arrays that `Store`, `CheckFilter` and the requests use. The
 * window starts from the stored filter, and a confirmed choice is saved before the caller is told
 * of it.
 */
#include "ui/raids/RaidRescueFilterWnd.h"

#include "core/Widgets.h"
#include "core/prefs/Pref.h"
#include "rules/raids/RaidProcess.h"

namespace game {

COMPONENT_FIELDS(RaidRescueFilterWnd, _helpBtns, _parameterBtns, _difficultBtns)
const WindowSetup RaidRescueFilterWnd::Setup {.Template = "Assets/Bundles/GUI/RaidWnd/RaidRescueFilterWnd"};

namespace {

constexpr Pref<Text> PlayerPref_RaidRescueFilterHelp {PrefOf::Device, "RaidRescueFilterHelp", "", PrefSave::AtOnce};
constexpr Pref<Text> PlayerPref_RaidRescueFilterParameter {PrefOf::Device, "RaidRescueFilterParameter", "", PrefSave::AtOnce};
constexpr Pref<Text> PlayerPref_RaidRescueFilterDifficult {PrefOf::Device, "RaidRescueFilterDifficult", "", PrefSave::AtOnce};

/// The members whose bits are set. If all are set, or none, only `All`.
template <class E>
Array<E> MembersOf(uint32_t bits, uint32_t all) {
    Array<E> members;
    for (const MemberInfo& member : TypeOf<E>().Members) {
        const auto value = static_cast<E>(member.Value);
        if (value != E::All && (bits & RaidRescueFilter::BitOf(value)) != 0) members.Add(value);
    }
    // With 3 as the last member, `all` is 14: bits 6 give members 1 and 2, while 14 or 0 give only
    // `All`.
    if (bits == all || members.IsEmpty()) return {E::All};
    return members;
}

/// Stores the numbers of the members, with slashes between them.
template <class E>
void Store(const Pref<Text>& pref, const Array<E>& members) {
    // Members 1 and 3 become "1/3". A full group arrives here as `All` alone, so only that number
    // is written, and `Read` widens it again.
    Text text;
    for (E member : members) {
        if (!text.IsEmpty()) text += "/";
        text += Format("{0}", static_cast<int32_t>(member));
    }
    pref.Set(text);
}

template <class E>
uint32_t Read(const Pref<Text>& pref, uint32_t all) {
    uint32_t bits = 0;
    for (const Text& piece : pref.Get().Split("/", true)) {
        E member {};
        // The lookup of the member must come before `BitOf`: an unknown number such as 40 would
        // shift `1u` by more than its width.
        const bool isKnown = TryParse(piece.View(), member) && TypeOf<E>().FindMember(static_cast<int64_t>(member));
        if (isKnown) bits |= RaidRescueFilter::BitOf(member);
    }
    // A group that would let nothing through counts as unfiltered, and so does one that names
    // `All`.
    const bool barsNothing = (bits & all) == 0 || (bits & RaidRescueFilter::BitOf(E::All)) != 0;
    return barsNothing ? all : bits & all;
}

}  // namespace

RaidRescueFilter RaidRescueFilter::Load() {
    // The masks are assigned by position, so this order must match the declaration of the fields.
    return {Read<RaidFilterHelpType>(PlayerPref_RaidRescueFilterHelp, kAllHelps),
            Read<RaidFilterParameterType>(PlayerPref_RaidRescueFilterParameter, kAllParameters),
            Read<RaidFilterDifficultType>(PlayerPref_RaidRescueFilterDifficult, kAllDifficulties)};
}

void RaidRescueFilter::Save() const {
    Store(PlayerPref_RaidRescueFilterHelp, GetFilterHelps());
    Store(PlayerPref_RaidRescueFilterParameter, GetFilterParameters());
    Store(PlayerPref_RaidRescueFilterDifficult, GetFilterDifficults());
}

Array<RaidFilterHelpType> RaidRescueFilter::GetFilterHelps() const {
    return MembersOf<RaidFilterHelpType>(Helps, kAllHelps);
}
Array<RaidFilterParameterType> RaidRescueFilter::GetFilterParameters() const {
    return MembersOf<RaidFilterParameterType>(Parameters, kAllParameters);
}
Array<RaidFilterDifficultType> RaidRescueFilter::GetFilterDifficults() const {
    return MembersOf<RaidFilterDifficultType>(Difficulties, kAllDifficulties);
}

Array<Ref<RaidClient>> RaidRescueFilter::CheckFilter(const Array<Ref<RaidClient>>& raids) const {
    const auto helps = GetFilterHelps();
    const auto parameters = GetFilterParameters();
    const auto difficulties = GetFilterDifficults();
    // Works on a copy, so the caller's array keeps its raids. Null entries are dropped as well.
    Array<Ref<RaidClient>> passing = raids;
    passing.RemoveIf(
        [&](const Ref<RaidClient>& raid) { return !raid || !RaidProcess::IsWanted(Tables(), *raid, helps, parameters, difficulties); });
    return passing;
}

void RaidRescueFilterWnd::Create(Action<RaidRescueFilter> onRefresh) {
    // Saving comes first because the listener may read the stored filter instead of its argument,
    // as `RaidRescueWnd` does.
    auto save = [onRefresh](const RaidRescueFilter& filter) {
        filter.Save();
        onRefresh(filter);
    };
    Open<RaidRescueFilterWnd>(Action<RaidRescueFilter>::Around(onRefresh, save));
}

void RaidRescueFilterWnd::SetData() {
    auto bind = [this]<class E>(const Handle<SceneObject>& row, uint32_t RaidRescueFilter::* group, uint32_t all, E) {
        // The whole group comes first, then one bit for each member except `All`: members 0 to 3
        // give 14, 2, 4, 8.
        Array<uint32_t> bits {all};
        for (const MemberInfo& member : TypeOf<E>().Members) {
            if (member.Value != 0) bits.Add(1u << member.Value);
        }
        Bind(row, group, bits, AnyOf(all));
    };
    bind(_helpBtns, &RaidRescueFilter::Helps, RaidRescueFilter::kAllHelps, RaidFilterHelpType());
    bind(_parameterBtns, &RaidRescueFilter::Parameters, RaidRescueFilter::kAllParameters, RaidFilterParameterType());
    bind(_difficultBtns, &RaidRescueFilter::Difficulties, RaidRescueFilter::kAllDifficulties, RaidFilterDifficultType());
    Edit(RaidRescueFilter::Load());
}

}  // namespace game
