#pragma once

#include "core/Prelude.h"
#include "engine/scene/Duplicate.h"

namespace game {

/// The cells of a short list. A rebuild uses the old cells again, in their order, and makes new ones only if they are too few. For long
/// lists, take `ListView` or `GridView`.
///
///     _rewards.Fill(results, _iconTemplate, _row, [](const Ref<ShowGetResult>& result, SuperIcon& icon) { icon.SetData(result); });
template <class T>
class RecycleList {
public:
    /// The cells in use, in the order in which they were taken.
    const Array<Handle<T>>& Cells() const { return _cells; }

    /// Shows a cell for each item, and destroys the others.
    void Fill(const auto& items, const Handle<T>& cellTemplate, const Handle<SceneObject>& root, auto&& fill) {
        InitRecycle();
        for (const auto& item : items) {
            Handle<T> cell = GetOrAddCell(cellTemplate, root);
            cell->Show();
            fill(item, *cell);
        }
        CleanRecycle();
    }

    void Clear() {
        InitRecycle();
        CleanRecycle();
    }

    // The three steps of a rebuild.

    /// All cells become spare ones.
    void InitRecycle() { _recycles.AddRange(std::exchange(_cells, {})); }
    /// A spare cell, or a new one. The caller shows and fills it.
    Handle<T> GetOrAddCell(const Handle<T>& cellTemplate, const Handle<SceneObject>& root) {
        Handle<T> cell;
        if (!_recycles.IsEmpty()) {
            cell = _recycles.First();
            _recycles.RemoveAt(0);
        }
        return _cells.Emplace(cell ? cell : Duplicate(cellTemplate, root));
    }
    /// Destroys the spare ones.
    void CleanRecycle() {
        for (Handle<SceneObject> spare : std::exchange(_recycles, {})) {
            if (spare) spare->Destroy();
        }
    }

private:
    Array<Handle<T>> _cells, _recycles;
};

}  // namespace game
