#include "ui/shared/ranking/PVPTier.h"

#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "rules/pvp/PVPRows.h"
#include "state/managers/PVPManager.h"
#include "ui/widgets/stats/ShareOf.h"

namespace game {

void PVPTier::Show(const Handle<Image>& picture, const Handle<Label>& name, const Asset<SpriteAtlas>& atlas, Row<PVPScoreSetting> tier) {
    SetSprite(picture, atlas, tier ? tier->Pic : Text());
    name->text = tier ? tier->Name : Text("-");
}

float PVPTier::ShareToNext(uint32_t setId, uint32_t score) {
    const Row<PVPScoreSetting> tier = PVPManager::GetNowScoreSetting(setId, score);
    const Row<PVPScoreSetting> next = PVPManager::GetNextScoreSetting(setId, score);
    if (!next) return 1;
    if (!tier || score < tier->Score) return 0;
    return ShareOf(int64_t {score} - tier->Score, int64_t {next->Score} - tier->Score);
}

}  // namespace game
