#pragma once

#include "core/Prelude.h"

namespace game {

/// Says which archives the load before the login leaves out. Those are fetched when they are first used.
class IBunldeFilterInfo {
public:
    virtual ~IBunldeFilterInfo() = default;
    /// Whether the player is told how much there is, and asked before it is downloaded.
    virtual bool NeedDownloadAsk() const = 0;
    virtual bool BundleIsFilter(std::string_view bundleName) const = 0;
};

/// Leaves out what belongs to one story, one stage or one skill.
class AllBundleFilterInfo final : public IBunldeFilterInfo {
public:
    bool NeedDownloadAsk() const override { return true; }
    bool BundleIsFilter(std::string_view bundleName) const override;
};

/// Leaves out the heroes, skills and backgrounds that the tutorial doesn't show.
class GuideBunldeFilterInfo final : public IBunldeFilterInfo {
public:
    bool NeedDownloadAsk() const override { return false; }
    bool BundleIsFilter(std::string_view bundleName) const override;
};

}  // namespace game
