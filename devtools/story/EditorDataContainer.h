#pragma once
#include "devtools/story/DocumentCaretaker.h"
#include "devtools/story/LevelsContainer.h"

namespace Tallow {

/// A panel of the editor, and the level that it shows.
struct EditingViewData {
    int ViewId = 0, Level = 0;
    bool ButtonClickResult = false;
    int ClickedCount = -1;
};
BOOST_DESCRIBE_STRUCT(EditingViewData, (), (ViewId, Level, ButtonClickResult, ClickedCount))

/// The document of the story's editor: all levels, which of them are on show, and its panels. Levels go by
/// their numbers, from 1. It outlives the run in the preferences, as JSON.
class EditorDataContainer : public NSSingleton<EditorDataContainer>, public IOriginator {
public:
    std::vector<EditingViewData> Views;
    Tallow::LevelsContainer LevelsContainer;
    int CurrentSelectedViewId = 0; // the panel that has the focus

    /// The levels on show: from this index, up to and with this number.
    int StartIndex() const { return _startIndex; }
    int FinishLevel() const { return _finishLevel; }
    void LoadBetweenElements(int first, int last);
    void LoadAllLevels();

    /// 0 while there are no levels.
    int SelectedLevel();
    /// Shows it in the panel that has it already, else in that with the focus. Does nothing for a level that
    /// isn't there.
    void SetSelectedLevel(int level);

    void SetView(int id, int level);
    EditingViewData* GetView(int id);
    /// The first of the others.
    EditingViewData* GetSecondView(int id);

    /// The editor is asked to scroll; never both ways.
    bool UpLevelScroll() const { return _upLevelScroll; }
    bool DownLevelScroll() const { return _downLevelScroll; }
    void SetUpLevelScroll(bool scroll);
    void SetDownLevelScroll(bool scroll);

    void SaveParams();
    /// Levels that aren't those of the files give way to them.
    bool LoadParams();
    void ResetParams();

    std::optional<BaseMemento> Save() override;
    bool TryToRestore(const BaseMemento& memento) override;

private:
    int _startIndex = 0, _finishLevel = 0, _selectedLevel = 0;
    bool _upLevelScroll = false, _downLevelScroll = false;

    BOOST_DESCRIBE_CLASS(EditorDataContainer, (), (Views, LevelsContainer, CurrentSelectedViewId), (),
                         (_startIndex, _finishLevel, _selectedLevel, _upLevelScroll, _downLevelScroll))
};

} // namespace Tallow
