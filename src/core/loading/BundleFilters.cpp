#include "core/loading/BundleFilters.h"

#include "libs/utilities/Types.h"

namespace game {

namespace {

bool IsDigit(char c) {
    return c >= '0' && c <= '9';
}
bool IsWord(char c) {
    return IsDigit(c) || (c >= 'a' && c <= 'z') || c == '_' || static_cast<unsigned char>(c) >= 0x80;
}

/// "assets-dialog-123_xml" has the numbered folder "assets-dialog-".
bool HasNumbered(std::string_view name, std::string_view folder) {
    for (size_t at = name.find(folder); at != std::string_view::npos; at = name.find(folder, at + 1)) {
        if (size_t next = at + folder.size(); next < name.size() && IsDigit(name[next])) return true;
    }
    return false;
}

constexpr std::string_view kLeftOut[] {
    "assets-dialog-",
    "assets-dialogxml-",
    "assets-dialogvoice-",
    "assets-bundles-battlemap-",
    "assets-bundles-skill-",
    "assets-bundles-buff-",
    "assets-bundles-loaddata-bannerdraw-",
    "assets-bundles-loaddata-bossdebut-",
    "assets-bundles-loaddata-dialogbackground-",
    "assets-bundles-loaddata-dialogcg-",
    "assets-bundles-loaddata-dialogeffect-",
    "assets-bundles-loaddata-dialoghcg-",
    "assets-bundles-loaddata-dialogsound-",
    "assets-bundles-loaddata-hcg-",
    "assets-bundles-loaddata-hcg_thumbnail-",
    "assets-bundles-loaddata-skeletonunlock-",
};

constexpr uint32_t kHeroes[] {10003, 10098, 10099, 20001, 20002};
constexpr uint32_t kSkills[] {10003, 10098, 10099, 20001, 20002, 50001};
constexpr uint32_t kBattleBackgrounds[] {100701, 100101};
constexpr uint32_t kDialogBackgrounds[] {100701, 100101, 101101, 100001};
constexpr std::pair<std::string_view, std::span<const uint32_t>> kKept[] {
    {"battlebackground", kBattleBackgrounds},
    {"dialogbackground", kDialogBackgrounds},
    {"heropic", kHeroes},
    {"herosd", kHeroes},
    {"heroskill", kHeroes},
    {"herosp", kHeroes},
    {"heroskeletonpic", kHeroes},
    {"voice", kHeroes},
    {"skill", kSkills},
};

}  // namespace

bool AllBundleFilterInfo::BundleIsFilter(std::string_view bundleName) const {
    Text name = Text(bundleName).ToLower();
    return std::ranges::any_of(kLeftOut, [&](std::string_view folder) { return HasNumbered(name, folder); });
}

bool GuideBunldeFilterInfo::BundleIsFilter(std::string_view bundleName) const {
    // "assets-bundles-skill-123_xml" belongs to number 123 of the folder "skill".
    constexpr std::string_view kBundles = "assets-bundles-";
    Text lower = Text(bundleName).ToLower();
    std::string_view name = lower;
    for (size_t at = name.find(kBundles); at != std::string_view::npos; at = name.find(kBundles, at + 1)) {
        std::string_view rest = name.substr(at + kBundles.size());
        std::string_view folder(rest.begin(), std::ranges::find_if_not(rest, IsWord));
        rest.remove_prefix(folder.size());
        if (rest.size() < 2 || rest[0] != '-' || !IsDigit(rest[1])) continue;
        rest.remove_prefix(1);
        std::string_view digits(rest.begin(), std::ranges::find_if_not(rest, IsDigit));
        auto kept = std::ranges::find(kKept, folder, &std::pair<std::string_view, std::span<const uint32_t>>::first);
        if (kept == std::end(kKept)) return false;
        uint32_t id = 0;
        return !TryParse(digits, id) || !std::ranges::count(kept->second, id);
    }
    return false;
}

}  // namespace game
