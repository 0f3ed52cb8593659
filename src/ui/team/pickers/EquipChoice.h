#pragma once

#include "state/extensions/EquipExtensions.h"
#include "ui/shared/team/Lineup.h"

namespace game {

/// The gear of five positions while the equipment editor changes it. The empty id stands for no piece.
class EquipChoice {
public:
    /// How the grid marks a piece.
    struct Marks {
        Text Tip = "";            // where else it is worn
        bool OffersMove = false;  // shows the button that takes it from there
    };

    EquipChoice() = default;
    EquipChoice(const TeamEquips& originDatas, TeamRules rules)
        : _originDatas(originDatas), _fakeDatas(originDatas), _rules(std::move(rules)) {}

    /// `position` counts from 0 and must have an entry in `Datas`.
    void Show(int32_t position, EquipShowTabType tab) {
        _position = position;
        _showTab = tab;
        _selectEquipIdValue = {};
    }
    /// Puts the piece on. If it is worn elsewhere, it is only selected, unless `changeSetBtn` is true.
    void ClickEquip(const Guid& equipId, bool changeSetBtn);

    int32_t Position() const { return _position; }
    EquipShowTabType ShowTab() const { return _showTab; }
    const TeamEquips& Datas() const { return _fakeDatas; }
    const EditEquipData& DataInUse() const { return _fakeDatas.at(_position).value(); }
    const Array<Guid>& TakenFromOtherWaves() const { return _takenFromOtherWaves; }
    Guid InUse() const;
    Guid Selected() const { return _selectEquipIdValue.IsEmpty() ? InUse() : _selectEquipIdValue; }
    Marks MarksOf(const Guid& equipId) const;
    bool HasChange() const;

private:
    TeamEquips _originDatas, _fakeDatas;
    TeamRules _rules;
    int32_t _position = 0;
    EquipShowTabType _showTab = EquipShowTabType::Arms;
    Guid _selectEquipIdValue;
    Array<Guid> _takenFromOtherWaves = Empty;

    /// The position, from 1, of another member who wears the piece; else 0.
    int32_t CheckEquipInOtherMember(const Guid& equipId) const;
    /// Where another wave wears the piece, unless it was taken from there.
    WavePlace CheckOtherWaveDo(const Guid& equipId) const;
    void TakeFromMembers(const Guid& equipId);
};

}  // namespace game
