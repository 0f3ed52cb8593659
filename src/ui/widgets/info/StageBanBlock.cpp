#include "ui/widgets/info/StageBanBlock.h"

#include "core/Widgets.h"
#include "rules/stages/StageRows.h"

namespace game {

COMPONENT_FIELDS(StageBanBlock, _maxRoundObjs, _maxRound, _limitInTypeObjs, _limitInTypeValue, _limitOutTypeObjs, _limitOutTypeValue)

static constexpr uint32_t kFirstElementText = 11131, kFirstArmsText = 11137, kFirstRareText = 11146;
static constexpr uint32_t kSingleFormOffset = 400;

void StageBanBlock::SetData(Row<StageSetting> stageXml) {
    auto showLine = [](const Array<Handle<SceneObject>>& line, bool shown) {
        for (const Handle<SceneObject>& part : line) part->Show(shown);
    };
    _maxRound->text = Format("{0}", stageXml->MaxRound);
    _limitInTypeValue->text = GetLimitStr(stageXml->LimitInTypeCheck);
    _limitOutTypeValue->text = GetLimitStr(stageXml->LimitOutTypeCheck);
    showLine(_maxRoundObjs, stageXml->MaxRound > 0);
    showLine(_limitInTypeObjs, !_limitInTypeValue->text.IsEmpty());
    showLine(_limitOutTypeObjs, !_limitOutTypeValue->text.IsEmpty());
}

Text StageBanBlock::GetLimitStrBase(bool isSingle, const StageLimitTypeCheck& check) {
    Text joined = "";
    auto add = [&]<class Kind>(const Array<Kind>& kinds, Kind last, uint32_t firstText) {
        for (Kind kind : kinds) {
            if (kind == Kind::None || kind > last) continue;
            const Text word = GetString(firstText + static_cast<uint32_t>(kind) - 1 + (isSingle ? kSingleFormOffset : 0));
            if (!word.Trim().IsEmpty()) joined = joined.IsEmpty() ? word : joined + " " + word;
        }
    };
    add(check.LimitElements, ElementType::Dark, kFirstElementText);
    add(check.LimitArmses, ArmsType::Special_Remotely, kFirstArmsText);
    add(check.LimitRares, RareType::SSR, kFirstRareText);
    return joined;
}

}  // namespace game
