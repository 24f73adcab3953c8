/*
 * Sets up and takes down the fixture that lets match-three commands play in a test without sound.
 * The constructor fills process-wide holders and the container with simple views and services,
 * while the destructor puts back the two replacer tables and empties the container. Both lean on
 * the header, whose member initializers have already made the board and kept the old tables when
 * the constructor's body starts.
 */
#include "tests/match3/works/TestBoard.h"

#include "data/config/LocalizationsLoader.h"
#include "data/progress/AppModel.h"
#include "match3/board/BoardShapes.h"
#include "match3/board/slots/SlotSprites.h"
#include "match3/session/GameFieldCenterPosition.h"
#include "match3/session/hud/BonusesProvider.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(TestBoard);
REGISTER_COMPONENT(QuickAnimation);

/// Takes all requests and plays nothing.
class Silence : public IAudioCommandsExecuter {
    struct Effect : PlayFieldEffectCommand {
        void Execute(const AudioObjectCallback&) override {}
        // Finishes without waiting, so a command that awaits its sound isn't held up.
        Task<> ExecuteAwaitable(const AudioObjectCallback&, std::stop_token) override { co_return; }
    };
    // One effect answers for every type, so no lookup fails for want of a sound.
    IAudioPlayerCommand& Find(const std::type_info&) override { return _effect; }
    Effect _effect;
};

static std::shared_ptr<SlotsProviders> MakeProviders() {
    ISlotsProvider::Colors withoutPictures;
    for (auto color : EnumValues<QuillEngine::SlotColor>()) withoutPictures[color] = "";
    auto providers = std::make_shared<SlotsProviders>();
    for (SlotType type : {SlotType::Ordinary, SlotType::Worm}) {
        providers->push_back(std::make_shared<ColoredSlotsProvider>(type));
        // The factory is a temporary that ends with the call, so the view it hands out by
        // reference has to live elsewhere.
        providers->back()->Init(withoutPictures, [](SlotType type) -> BaseSlotView& {
            return ViewSlotFactory().CreateSlotView(type);
        });
    }
    return providers;
}

WorksTest::WorksTest() : SceneTest("tests/match3/assets") {
    // The game's own effects play: a test before this one may have left their templates loaded anyway.
    auto folders = Files::AssetFolders();
    folders.insert(folders.end(), _folders.begin(), _folders.end());
    Files::SetAssetFolders(std::move(folders));
    LocalizationsLoader texts;
    LocalizationContainer::Init(texts, LocalizationLanguage::EN);
    WorksRegisteration::Register();
    // Simple views, under names that the game's own templates haven't got.
    ReplacerData<SlotType> slots;
    // Counts through the numbers up to and including Worm, which becomes TestWorm.
    for (int type = 0; type <= int(SlotType::Worm); ++type)
        slots.Levels[AppModel::Level][SlotType(type)] = "Test" + EnumName(SlotType(type));
    DataHolder::Instance().SetData(slots);
    CellViewReplacerData cells;
    // Every type gets a plain layer first. The lines below overwrite four of them, so they must
    // come after.
    for (CellType type : EnumValues<CellType>()) cells.Default[type] = "Layer";
    cells.Default[CellType::Normal] = "Cell";
    for (CellType type : {CellType::Rope, CellType::Stone, CellType::Box}) cells.Default[type] = "Block";
    DataHolder::Instance().SetData(cells);

    EnvironmentSoundController::Init(std::make_shared<Silence>());
    Container& container = DIContainerShell::Container();
    container.RegisterSingleton<ViewSlotFactory>();
    container.RegisterSingleton<ViewCellFactory>();
    container.RegisterSingleton<BonusesProvider>();
    container.RegisterSingleton<GameFieldCenterPosition>();
    container.RegisterSingleton<ShapesContainer>();
    container.RegisterSingleton<SlotsProviders>(MakeProviders);
    container.RegisterInstance<GoalsView>(Instantiate("Goals").Get<GoalsView>());
    SceneObject::Create("Slots").Add<SlotSpritesProvider>();
    SceneObject& tweens = SceneObject::Create("Tweens");
    tweens.Add<GameTweenManager>();
    tweens.Add<RainbowGameTweenManager>();
}

// The saved tables are members and still alive in this body. They go back because DataHolder
// outlives the test, and the next one would otherwise find the test names.
WorksTest::~WorksTest() {
    DataHolder::Instance().SetData(*_slots);
    DataHolder::Instance().SetData(*_cells);
    DIContainerShell::Clear();
}

} // namespace Tallow
