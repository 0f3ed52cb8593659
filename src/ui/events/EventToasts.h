#pragma once

#include "core/alerts/ResultTexts.h"

namespace game {

/// Shows refusals as lines that fade, with a text for each code from 1 on. Other codes show nothing.
///
///     const ResultTexts<M2C_ActivityRewardCostBingoInit> kInit = EventToasts<M2C_ActivityRewardCostBingoInit>({24018, 24018, 24019});
template <class Reply>
ResultTexts<Reply> EventToasts(const Array<uint32_t>& texts) {
    std::vector<ResultText> entries;
    for (uint32_t text : texts) entries.push_back({std::ssize(entries) + 1, text, As::Toast});
    return {Others::Nothing, {entries}};
}

}  // namespace game
