/*
 * Checks the story editor: levels are loaded, changed through the list or through the tree of an
 * event, undone, redone and written back. A copy of the level files stands in front of the real
 * ones, so that what a test saves never reaches them. The document, the levels and the undo
 * history are singletons of the run, which the fixture ends after each test. Levels are addressed
 * by index from 0 in the list, but by number from 1 when selected or shown.
 */
#include "data/story/BuildingSavesDataGetter.h"
#include "devtools/story/EditorDataContainer.h"
#include "platform/core/Files.h"

#include <gmock/gmock.h>

using namespace Tallow;

namespace {

/// The editor on a copy of the real story.
class StoryEditorTest : public testing::Test {
protected:
    // The members below are set before this body runs, so the original folders are already
    // remembered when they are replaced here.
    StoryEditorTest() {
        const std::filesystem::path levels = "Data/DataPacks/config/serialized_levels";
        std::filesystem::create_directories(copy / levels.parent_path());
        std::filesystem::copy(assets.back() / levels, copy / levels);
        // The copy comes first, so its levels are found before those of the real story.
        Files::SetAssetFolders({copy, assets.front(), assets.back()});
    }
    ~StoryEditorTest() override {
        // The folders are put back before the copy is deleted, so that none of them points to a
        // missing place.
        Files::SetAssetFolders(assets);
        std::filesystem::remove_all(copy);
        GameRun::End();
    }

    static EditorDataContainer& Document() { return *EditorDataContainer::Instance(); }
    static LevelsContainer& Levels() { return Document().LevelsContainer; }
    static void Open(int levels) {
        std::vector<LevelContainer> made;
        // The description keeps the number a level was made with, while Level changes when levels
        // move; together they show where each one came from.
        for (int level = 1; level <= levels; ++level)
            made.push_back({.Description = Format("once {0}", level), .Level = level});
        Levels().SetLevels(std::move(made));
    }
    /// "1 once 1, 2 once 3"
    static std::string OnShow() {
        std::vector<std::string> texts;
        for (const LevelContainer& level : Levels().CurrentLevelContainers())
            texts.push_back(Format("{0} {1}", level.Level, level.Description));
        return Join(texts, ", ");
    }
    /// What the files lead to.
    static int GetMaxLevel(BuildingType building) {
        // A new getter for each question, so that the answer after a save doesn't come from data
        // read before it.
        BuildingSavesDataGetter town;
        town.TryGetSavedDataWithoutDataHolder();
        return town.GetMaxLevel(building);
    }
    static bool AreSame(const std::vector<LevelContainer>& some, const std::vector<LevelContainer>& others) {
        return std::ranges::equal(some, others, &LevelContainer::Compare);
    }

    const std::vector<std::filesystem::path> assets = Files::AssetFolders();
    const std::filesystem::path copy = Files::DataFolder() / "story";
};

TEST_F(StoryEditorTest, TheStoryIsEditedUndoneRedoneAndSaved) {
    const auto before = DataManager::Load({});
    const int wells = GetMaxLevel(BuildingType::Well), silos = GetMaxLevel(BuildingType::Silo);
    Levels().SetLevels(before);
    auto& history = *CaretakersManager::Instance();
    const std::type_index document = typeid(DocumentCaretaker);
    // The state before the first change must be in the history too, or the first edit couldn't be
    // undone.
    history.Backup(document);

    // The third event of level 5. The assertion stops the test if the story's data has changed,
    // since the counts of wells and silos below depend on it.
    auto& well = Levels().LevelsContainers[4]._levelEventsContainers[2];
    ASSERT_EQ(well._levelEvent.Data, "Well/Middle");
    well.SetValue(well.DataNode()->BaseObject["BuildingType"], "Silo");
    EXPECT_EQ(well._levelEvent.Data, "Silo/Middle");
    history.Backup(document);
    Levels().CopyLevelContainer(59);
    // Pasting replaces the level at index 60 and doesn't insert one, so the removal below is the
    // one change to the count.
    Levels().PasteLevelContainer(60);
    history.Backup(document);
    Levels().ChangeLevelsContainersPositions(69, 72);
    history.Backup(document);
    Levels().RemoveLevelContainer(80);
    history.Backup(document);
    const auto edited = Levels().LevelsContainers;
    ASSERT_EQ(edited.size(), before.size() - 1);

    // Four edits were made, so the fifth step goes beyond the end of the history and must do
    // nothing; the same holds for Redo.
    for (int i = 0; i < 5; ++i) history.Undo(document);
    EXPECT_TRUE(AreSame(Levels().LevelsContainers, before));
    for (int i = 0; i < 5; ++i) history.Redo(document);
    EXPECT_TRUE(AreSame(Levels().LevelsContainers, edited));

    DataManager::Save(Levels().GetEditedLevels(), copy);
    EXPECT_TRUE(Levels().GetEditedLevels().empty());
    auto after = DataManager::Load({});
    // Removing a level moves the later ones up by one, so one file fewer is written. The old last
    // file is still loaded, and is taken off before the comparison.
    EXPECT_TRUE(after.back().Compare(before.back())) << "the file of the removed level stays";
    after.pop_back();
    EXPECT_TRUE(AreSame(after, edited));
    // The one upgrade that was turned from Well to Silo lowers one maximum and raises the other.
    EXPECT_EQ(GetMaxLevel(BuildingType::Well), wells - 1);
    EXPECT_EQ(GetMaxLevel(BuildingType::Silo), silos + 1);

    EXPECT_EQ(edited[60].Description, before[59].Description);
    EXPECT_EQ(edited[69].Description, before[72].Description);
    // What was at index 81 has moved up to 80.
    EXPECT_EQ(edited[80].Description, before[81].Description);
    // Stops before index 60, where the pasted level is, and leaves out index 4, whose event was
    // changed.
    for (size_t i = 0; i < 60; ++i)
        if (i != 4) EXPECT_TRUE(after[i].Compare(before[i])) << "untouched level " << i + 1;
}

TEST_F(StoryEditorTest, EveryEventCanBeLookedAtAndWrittenAnew) {
    // The loop runs over the stored list itself and not over a temporary, so the events are
    // changed in place.
    for (LevelContainer& level : Levels().LevelsContainers = DataManager::Load({}))
        for (LevelEventDataContainer& event : level._levelEventsContainers) {
            const std::string data = event._levelEvent.Data;
            DataNode* tree = event.DataNode();
            // Building the tree alone mustn't touch the text, or looking at a level would make it
            // an edited one.
            EXPECT_EQ(event._levelEvent.Data, data);
            if (!tree) continue;
            const JsonValue values = tree->BaseObject.Get();
            // Marks the tree as changed, so that the next DataNode call writes the text anew from
            // it. The copy then builds its tree from that text. Values are compared and not texts,
            // because the spelling may differ.
            tree->SetNeedUpdate();
            event.DataNode();
            LevelEventDataContainer copied = event;
            EXPECT_EQ(copied.DataNode()->BaseObject.Get(), values) << data << event._levelEvent.Data;
        }
}

TEST_F(StoryEditorTest, AnEventIsEditedThroughItsTree) {
    LevelEventDataContainer event{
        ._levelEvent = {.Type = LevelEventType::SetMainCharacterDialogues, .Data = "Text/a/4"}};
    DataNode& lines = event.DataNode()->Nodes.at(0);
    EXPECT_EQ(lines.Name, "List of Dialogue");
    LevelEventDataContainer copied = event;
    event.SetValue(lines.BaseObject, ParseJson(R"([{"DialogueType": "Image", "Data": "b", "Time": 2.5}])"));
    EXPECT_EQ(event._levelEvent.Data, "Image/b/2.5");
    // The first entry is fine and the second isn't: the list is refused as a whole, and the event
    // keeps what it had.
    EXPECT_THROW(event.SetValue(lines.BaseObject, ParseJson(R"([{"Data": "c"}, {"Time": "long"}])")),
                 JsonError);
    EXPECT_EQ(event._levelEvent.Data, "Image/b/2.5");
    // Forces the copy to write its text from its tree. If it shared the tree of the original,
    // "Image/b/2.5" would appear here.
    copied.DataNode()->SetNeedUpdate();
    copied.DataNode();
    EXPECT_EQ(copied._levelEvent.Data, "Text/a/4") << "a copy has a tree of its own";

    event._levelEvent = {.Type = LevelEventType::Upgrade, .Data = "Nowhere/Far"};
    DataNode* tree = event.DataNode();
    EXPECT_EQ(event._levelEvent.Data, "Nowhere/Far") << "what can't be read is kept";
    event.SetSelected(true);
    const int collapsed = event._fullContainerHeight;
    tree->SetSelected(true);
    event.DataNode();
    EXPECT_EQ(event._fullContainerHeight, collapsed + 5 * 35);
    // "Far" is lost with this: a text that can't be read as a whole leaves none of its parts in
    // the tree.
    event.SetValue(tree->BaseObject["BuildingType"], "Mill");
    EXPECT_EQ(event._levelEvent.Data, "Mill") << "until it is mended";
    event._levelEvent.Data = "Barn/Far";
    // The tree has to notice that the text is no longer the one it was made from, and is built
    // again.
    EXPECT_EQ(event.DataNode()->BaseObject["Zoom"].Get(), "Far") << "changed outside the tree";
}

TEST_F(StoryEditorTest, LevelsMoveUpIntoTheGap) {
    Open(3);
    Document().SetSelectedLevel(3);
    // There is no level 4, so the selection stays as it was.
    Document().SetSelectedLevel(4);
    EXPECT_EQ(Document().SelectedLevel(), 3);
    Levels().PasteLevelContainer(0); // nothing was copied
    Levels().RemoveLevelContainer(0);
    EXPECT_EQ(OnShow(), "1 once 2, 2 once 3");
    EXPECT_EQ(Document().SelectedLevel(), 1);
    // Both remaining levels count as edited, since each has a new number.
    EXPECT_EQ(Levels().GetEditedLevels().size(), 2u);
    EXPECT_THROW(Levels().RemoveLevelContainer(2), ArgumentError);
    // Goes by the level's number: index 1 is now level 2, so it gets back the original "once 2",
    // which level 1 still shows as well.
    Levels().DiscardChangesInLevelContainer(1);
    EXPECT_EQ(OnShow(), "1 once 2, 2 once 2");
    Levels().DiscardAllChanges();
    Document().LoadAllLevels();
    EXPECT_EQ(OnShow(), "1 once 1, 2 once 2, 3 once 3");
}

TEST_F(StoryEditorTest, ShowsTheLevelsBetween) {
    Open(10);
    // An end before the start shows the first level alone.
    Document().LoadBetweenElements(5, 3);
    EXPECT_EQ(OnShow(), "5 once 5");
    Document().LoadBetweenElements(9, 12);
    // The positions count within the levels on show, so 0 and 1 are levels 9 and 10 here. The end
    // of 12 was cut to the last level.
    Levels().ChangeLevelsContainersPositions(0, 1);
    EXPECT_EQ(OnShow(), "9 once 10, 10 once 9");
    Document().LoadBetweenElements(0, 2);
    EXPECT_EQ(OnShow(), "1 once 1, 2 once 2");
}

TEST_F(StoryEditorTest, TheDocumentOutlivesTheRunButNotItsUnsavedLevels) {
    EXPECT_FALSE(Document().LoadParams());
    Levels().SetLevels(DataManager::Load({}));
    Document().SetView(7, 1);
    Document().SetSelectedLevel(12);
    Levels().LevelsContainers[11].Description = "unsaved";
    Document().SaveParams();
    // Ends the singletons, so Document() below is a new object that knows just what SaveParams
    // stored.
    GameRun::End();

    EXPECT_TRUE(Document().LoadParams());
    EXPECT_EQ(Document().SelectedLevel(), 12);
    EXPECT_EQ(Document().GetView(7)->Level, 1);
    EXPECT_NE(Levels().SelectedLevelContainer()->Description, "unsaved");
    EXPECT_TRUE(Levels().GetEditedLevels().empty());
}

} // namespace
