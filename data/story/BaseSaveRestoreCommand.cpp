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
        if (ParseInt(number) > level) break;
        merged.Append(last);
        last = save;
        lastLevel = ParseInt(number);
    }
    Restorers forMerged = MakeRestorers(), forLast = MakeRestorers();
    for (size_t i = 0; i < forMerged.size(); ++i) {
        DIContainerShell::BuildUp(*forMerged[i]);
        forMerged[i]->Restore(merged, level, false, false);
        DIContainerShell::BuildUp(*forLast[i]);
        forLast[i]->Restore(last, level, lastLevel == level, true);
    }
}

} // namespace Tallow
