/*
 * Splits the saved records up to a level into the last one and a merge of those before it, then
 * lets each kind of restorer handle the merge before the last.
 */
#include "data/story/BaseSaveRestoreCommand.h"

#include "data/config/DataHolder.h"
#include "framework/container/DIContainerShell.h"

namespace Tallow {

void BaseSaveRestoreCommand::OnInjected() {
    _savedLevelDatas = DataHolder::Instance().TryGetData<SavedLevelsConfig>();
    if (!_savedLevelDatas) throw ArgumentError("Save file missed!");
}

void BaseSaveRestoreCommand::Execute(int level) {
    SavedLevelData merged, last;
    int lastLevel = 0;
    for (const auto& [number, save] : *_savedLevelDatas) {
        // Stopping here counts on records in ascending level order. With records 1, 3 and 7 and
        // level 5, merged holds 1, last is 3, and lastLevel 3 differs from 5, so no restorer is
        // told that it is the current level.
        if (ParseInt(number) > level) break;
        merged.Append(last);
        last = save;
        lastLevel = ParseInt(number);
    }
    Restorers forMerged = MakeRestorers(), forLast = MakeRestorers();
    auto restore = [&](BaseSaveRestorer& restorer, const SavedLevelData& data, bool isLast) {
        Guarded(TypeName(typeid(restorer)), [&] {
            DIContainerShell::BuildUp(restorer);
            restorer.Restore(data, level, isLast && lastLevel == level, isLast);
        });
    };
    for (size_t i = 0; i < forMerged.size(); ++i) {
        restore(*forMerged[i], merged, false);
        restore(*forLast[i], last, true);
    }
}

} // namespace Tallow
