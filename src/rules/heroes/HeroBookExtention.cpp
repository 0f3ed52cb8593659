/*
 * Builds picture names from HeroPicId and a suffix; both public methods share one helper and
 * differ in the flag they pass.
 */
#include "rules/heroes/HeroBookExtention.h"

#include "libs/utilities/Format.h"
#include "settings/Edition.h"

namespace game {

namespace {

// The mask is tested first and wins over the edition. For HeroPicId 10001 the result is 10001_N
// when masked, 10001_2 for the general edition and 10001 otherwise.
Text PicName(Row<HeroBookSetting> xml, bool HeroBookSetting::* hasGeneralPic, bool useFaceMask) {
    if (!xml) return "";
    if (useFaceMask && xml->HaveFaceMask) return Format("{0}_N", xml->HeroPicId);
    const bool isGeneral = !Edition::IsR18 && (*xml).*hasGeneralPic;
    return Format(isGeneral ? "{0}_2" : "{0}", xml->HeroPicId);
}

}  // namespace

Text HeroBookExtention::GetHeroPic(Row<HeroBookSetting> xml, bool useFaceMask) {
    return PicName(xml, &HeroBookSetting::HaveHeroPic_n, useFaceMask);
}

Text HeroBookExtention::GetHeroSkeletonPic(Row<HeroBookSetting> xml, bool useFaceMask) {
    return PicName(xml, &HeroBookSetting::HaveSkeleton_n, useFaceMask);
}

}  // namespace game
