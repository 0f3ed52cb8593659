#pragma once

#include "ui/draw/DrawCardPerform.h"

namespace protocol {
struct M2C_DrawCard;
}  // namespace protocol

namespace game {

struct DrawCardSetting;

/// What a draw with several results has brought.
class DrawCardResult {
public:
    /// With a banner and `callBack` it offers to draw again. It closes the performance when it closes.
    static void Create(Ref<M2C_DrawCard> protocol, Func<Row<DrawCardSetting>()> getSelectXml, DrawAgain callBack, Action<> endBack,
                       Handle<DrawCardPerform> perform);
};

}  // namespace game
