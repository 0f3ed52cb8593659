/*
 * Splits slash-separated text into numeric ids, once leniently and once strictly.
 */
#include "settings/Columns.h"

#include "libs/utilities/Errors.h"

namespace game {

Array<uint32_t> ReadIds(const Text& list) {
    Array<uint32_t> ids;
    for (const Text& piece : list.Split("/")) {
        if (uint32_t id; TryParse(piece, id)) ids.Add(id);
    }
    return ids;
}

Array<uint32_t> ReadDistinctIds(const Text& list) {
    Array<uint32_t> ids;
    for (const Text& piece : list.Split("/", true)) {
        uint32_t id;
        if (!TryParse(piece, id)) throw FormatError("Not an id: " + piece);
        // The first occurrence keeps its place: "5/0/3/5" gives 5 and 3.
        if (id != 0 && !ids.Contains(id)) ids.Add(id);
    }
    return ids;
}

}  // namespace game
