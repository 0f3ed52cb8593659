#pragma once

#include "core/Prelude.h"

namespace protocol {
struct TempleLoad;
}

namespace game {

enum class TempleDiffType : uint8_t;
struct TempleSetting;
struct TempleStageSetting;

/// What the server's record of a temple says about its stages.
class TempleProgress {
public:
    using Stage = Row<TempleStageSetting>;

    TempleProgress() = default;
    explicit TempleProgress(Ref<TempleLoad> load) : _load(std::move(load)) {}

    /// Null without a record or its row.
    Row<TempleSetting> Temple() const;
    /// In the order of the table.
    Array<Stage> Stages(TempleDiffType diffType) const;
    /// Nothing while the stage is not passed.
    std::optional<uint8_t> Stars(Stage stage) const;
    uint32_t StarTotal(TempleDiffType diffType) const;
    /// The id of the stage that has to be passed first, or 0.
    uint32_t BarredBy(Stage stage) const;
    /// Says which stage has to be passed first; empty if none has.
    Text LockText(Stage stage) const;
    bool IsLocked(TempleDiffType diffType) const;
    /// The last stage that is passed, else the first. Null without stages.
    Stage Reached(TempleDiffType diffType) const;

private:
    Ref<TempleLoad> _load;

    std::optional<uint8_t> StarsAt(uint32_t stageId) const;
};

}  // namespace game
