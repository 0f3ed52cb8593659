#include "core/loading/BundleFilters.h"

#include <gtest/gtest.h>

using namespace game;

TEST(BundleFilters, LeaveOutNumberedFolders) {
    struct Case {
        const char* Name;
        bool ByAll, ByGuide;
    };
    const Case cases[] {
        {"assets-dialog-123_xml", true, false},
        {"Assets-DialogVoice-7", true, false},
        {"assets-dialog-intro", false, false},
        {"assets-bundles-skill-5_png", true, true},
        {"assets-bundles-skill-50001", true, false},
        {"assets-bundles-loaddata-hcg_thumbnail-1", true, false},
        {"assets-bundles-heropic-10003_png", false, false},
        {"assets-bundles-heropic-10004_png", false, true},
        {"assets-bundles-ui-1_png", false, false},
        {"assets-bundles-heropic-", false, false},
    };
    for (const Case& at : cases) {
        EXPECT_EQ(AllBundleFilterInfo().BundleIsFilter(at.Name), at.ByAll) << at.Name;
        EXPECT_EQ(GuideBunldeFilterInfo().BundleIsFilter(at.Name), at.ByGuide) << at.Name;
    }
}
