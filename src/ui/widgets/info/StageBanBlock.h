#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

namespace game {

struct StageLimitTypeCheck;
struct StageSetting;

/// The rules of a stage: its limit of rounds, and which heroes may and may not take part. A line without a rule is hidden.
class StageBanBlock final : public Component {
    COMPONENT(StageBanBlock)

public:
    void SetData(Row<StageSetting> stageXml);

    // The elements, arms and rarities, with blanks between them: worded for a list, or for a sentence.
    static Text GetLimitStr(const StageLimitTypeCheck& check) { return GetLimitStrBase(false, check); }
    static Text GetLimitStrSingle(const StageLimitTypeCheck& check) { return GetLimitStrBase(true, check); }
    static Text GetLimitStrBase(bool isSingle, const StageLimitTypeCheck& check);

private:
    Array<Handle<SceneObject>> _maxRoundObjs, _limitInTypeObjs, _limitOutTypeObjs;
    Handle<Label> _maxRound, _limitInTypeValue, _limitOutTypeValue;
};

}  // namespace game
