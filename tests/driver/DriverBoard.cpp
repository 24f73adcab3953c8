/*
 * Puts levels on the board and plays them through the screen, with the engine's state as the judge
 * of what happened. `Session` and `Board` reach the live game and fail the script outside the
 * match scene, so what builds on them needs a level under way. A move is chosen by `AutoPlayer`,
 * made with touches by `Play`, and followed by `PlayAndSettle` until the engine has counted it and
 * come to rest. `WinLevel` and `LoseLevel` repeat this and set the number of moves left to steer
 * the outcome.
 */
#include "tests/driver/Driver.h"

#include "data/resources/DaysDataContainer.h"
#include "engine/level/LevelProvider.h"
#include "engine/level/LevelText.h"
#include "engine/rules/AutoPlayer.h"
#include "engine/rules/Rule.h"
#include "match3/board/BoardGeometry.h"
#include "match3/board/slots/BaseSlotView.h"
#include "match3/session/GameController.h"
#include "platform/core/Files.h"
#include "platform/core/GameRun.h"
#include "platform/interface/Touch.h"
#include "toolkit/cameras/CamerasContainer.h"
#include "ui/loading/LoadingScreenViews.h"

namespace Tallow {

void Driver::UseLevel(const std::string& map, int level) {
    DaysDataContainer::Instance()->Init();
    const std::string folder = DaysDataContainer::Instance()->GetRange(level);
    if (!_isRunning) GameRun::End();
    // Turns the text map into the binary form, which is stored under the folder and key of the
    // level that it replaces.
    const auto bytes = QuillEngine::WriteLevel(QuillEngine::ReadLevelText(map).Metadata);
    UseAsset(Format("Data/DataPacks/levels/{0}/{1}.bytes", folder, ILevelProvider::KeyOf(level)),
             std::string(bytes.begin(), bytes.end()));
    DropScripts();
}

std::string Driver::MapOf(const std::string& mechanic) {
    return Files::Read(Files::FindAsset("levels/mechanics/" + mechanic + ".level").value()).value();
}

void Driver::StartOn(const std::string& map) {
    UseLevel(map, 1);
    Start(1);
}

GameController& Driver::Session() {
    if (Scenes::Active().Name() != EnumName(SceneType::Match3)) Fail("No level is being played");
    return The<GameController>();
}

const QuillEngine::Services& Driver::Board() { return Session().Engine().State(); }

bool Driver::IsPlayable() {
    // The scene is checked first, as `Session` would otherwise end the script where a plain false
    // is meant.
    return Scenes::Active().Name() == EnumName(SceneType::Match3) && !LoadingScreenViewsRoot::IsCovering() &&
           !Session().GameField().IsLocked();
}

bool Driver::IsDecided() { return Board().contexts.game.hasGameResult(); }

void Driver::AwaitBoard(double seconds) {
    // A decided board never passes, so callers check `IsDecided` before they wait here again.
    Await("a board that takes a move", [this] { return IsPlayable() && !IsDecided(); }, seconds);
}

glm::vec2 Driver::PointOfCell(Index2D index) {
    // `IndexToWorld` gives a place within the field, whose transform then takes it to the world.
    const glm::vec3 place =
        Session().GameField().Transform().LocalToWorld(GameFieldHelper::IndexToWorld(index));
    return The<ICamerasContainer>().WorldCamera().WorldToScreen(place);
}

void Driver::Play(QuillEngine::ValidMove move) {
    // A move onto its own cell is a double tap, any other a single swipe. Each change of the
    // finger gets a frame of its own.
    for (int tap = move.From == move.To ? 2 : 1; tap > 0; --tap) {
        Touch::Press(PointOfCell(move.From));
        PlayFrame();
        if (move.From != move.To) Touch::Move(PointOfCell(move.To));
        PlayFrame();
        Touch::Release();
        PlayFrame();
    }
}

void Driver::PlayAndSettle(QuillEngine::ValidMove move) {
    const std::string name = Format("{0}:{1} to {2}:{3}", move.From.x, move.From.y, move.To.x, move.To.y);
    Note("Move " + name);
    const int spent = Board().spentMoves;
    Play(move);
    // The count may have risen during the frames of `Play`, so it is read before any wait. A touch
    // that missed leaves it unchanged for the whole second.
    if (Board().spentMoves == spent && !PlayUntil([&] { return Board().spentMoves != spent; }, 1))
        Fail("The board didn't take the move " + name + ": the finger hit " +
             Sight::WhatIsAt(PointOfCell(move.From)));
    Await("the end of the move", [this] { return IsDecided() || (IsPlayable() && IsQuiet(Board())); }, 60);
}

void Driver::PlayMove() {
    AwaitBoard();
    FollowLesson();
    // The lesson's own moves may have decided the level.
    if (IsDecided()) return;
    const auto move = QuillEngine::AutoPlayer(Board()).Choose();
    if (!move) Fail("The board has no move");
    PlayAndSettle(*move);
}

void Driver::WinLevel() {
    constexpr int MostMoves = 300, Granted = 5;
    AwaitBoard();
    for (int made = 0; !IsDecided(); ++made) {
        FollowLesson();
        if (IsDecided()) break;
        if (made == MostMoves) Fail(Format("The level isn't won after {0} moves", made));
        // Topped up while a move is still left, before the level can be lost for want of moves: at
        // 1 the count becomes 5.
        if (Board().contexts.game.moves() <= 1) {
            Session().SendCommand(QuillEngine::Requests::SetMovesCommand{Granted});
            PlayFor(0.1);
        }
        PlayMove();
    }
    if (Board().contexts.game.gameResult() != QuillEngine::GameResult::Win) Fail("The level is lost");
}

void Driver::LoseLevel() {
    AwaitBoard();
    // The lesson comes before the cut to one move, which its steps could use up.
    FollowLesson();
    Session().SendCommand(QuillEngine::Requests::SetMovesCommand{1});
    PlayFor(0.1);
    while (!IsDecided()) { // a move may earn further ones
        AwaitBoard();
        FollowLesson();
        const auto move = QuillEngine::AutoPlayer(Board()).ChooseWorst();
        if (!move) Fail("The board has no move");
        PlayAndSettle(*move);
    }
    if (Board().contexts.game.gameResult() == QuillEngine::GameResult::Win)
        Fail("Even the worst move has won the level");
}

void Driver::CompareBoards() {
    auto& views = Session().GameField().SlotViews();
    for (int x = 0; x < Board().Cols(); ++x)
        for (int y = 0; y < Board().Rows(); ++y) {
            auto require = [&](bool holds, const char* what) {
                if (!holds) Fail(Format("Screen and engine differ at {0}:{1} in {2}", x, y, what));
            };
            auto* chip = Board().Slot({x, y});
            auto view = views.GetItem({x, y});
            // Both or neither: past this check a chip has a view, so `view` can be used below.
            require((chip != nullptr) == bool(view), "whether there is a chip");
            if (!chip) continue;
            require(view->Type() == chip->slotType(), "the chip's type");
            require(view->CreationIndex() == chip->creationIndex(), "which chip it is");
            // Null for a view that isn't a coloured one; its colour is then not compared.
            auto* colored = dynamic_cast<BaseColoredSlotView*>(view.Get());
            require(!colored || colored->Color() == chip->slotColor(), "the chip's colour");
            require(GameFieldHelper::WorldToIndex(view->Transform().LocalPosition()) == Index2D{x, y},
                    "the chip's place");
        }
}

} // namespace Tallow
