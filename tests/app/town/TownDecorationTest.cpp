/*
 * Checks the decorations that stand on buildings: their skins, their answer to taps and long
 * presses, and how they pass from one stage to the next. Most tests open the town, put a recording
 * panel into the container and then touch the Weathercock or its bubble. The panel's list shows
 * what was opened and from where, and the view's height shows whether it hopped. The last test
 * builds its own stages for the Well.
 */
#include "tests/app/town/TownTest.h"

#include "town/map/decorations/LoadingArrow.h"

namespace Tallow {

struct TownDecorationTest : TownTest {
    /// Notes what it is asked to show.
    struct Panel : IChooseDecorPanel {
        // Nothing here closes the panel: after the first Show it counts as showing until a test
        // empties the list.
        bool IsShowing() const override { return !Opened.empty(); }
        bool IsAvailable() const override { return true; }
        void Show(const DecorationData& data, bool, DecorPanelSource source, HideCallback) override {
            Opened.emplace_back(data.GetKey(), source);
        }
        // Waiting on this panel fails at once, which gives a show that needs it an exception to
        // cope with.
        Task<> ShowAndWaitClosed(DecorationData, HideCallback) override { throw Exception("No skins today"); }

        std::vector<std::pair<std::string, DecorPanelSource>> Opened;
    };

    static DecorationController& Decorations() { return The<DecorationController>(); }
    Panel& AddPanel() {
        auto panel = std::make_shared<Panel>();
        DIContainerShell::Container().RegisterInstance<IChooseDecorPanel>(panel);
        // The container shares ownership, so the reference stays good after the local pointer is
        // gone.
        return *panel;
    }
};

TEST_F(TownDecorationTest, TheChosenSkinIsRestoredAndMovesIntoTheNextStage) {
    PreparePlayer(15,
                  [](auto& player) { player.decorationSkinsData.AddSkin("poultryyard_decoration_1", 2); });
    OpenTown();
    // The last number is the skin: 2, as added for the player above.
    EXPECT_EQ(SkinShown(), "poultryyard_decoration_1_2");

    Task<> show = WholeTown::Raise(BuildingType::PoultryYard, 2);
    Await("the show's end", [&] { return show.IsDone(); });
    EXPECT_EQ(SkinShown(), "poultryyard_decoration_1_2");
    // Having the right skin is not enough: the view must hang below the new stage, or it would not
    // belong to what is shown now.
    EXPECT_TRUE(Decorations()
                    .GetView(Weathercock)
                    .Object()
                    .IsBelow(WholeTown::StageOf(Weathercock.BuildingType).Object()));
    EXPECT_TRUE(Decorations().GetView(Weathercock).Activated());
}

TEST_F(TownDecorationTest, APreviewReplacesTheViewAndFlashesUntilItIsStopped) {
    OpenTown(15);
    // A handle rather than a reference, because the view is expected to be destroyed and the
    // handle can then be asked.
    const Handle<BaseDecorationView> old = &Decorations().GetView(Weathercock);
    Decorations().ChangeSkinImmediate(Weathercock, 1, true, true);
    PlayFor(0.3);
    EXPECT_FALSE(old);
    EXPECT_EQ(SkinShown(), "poultryyard_decoration_1_1");
    auto* shown = Decorations()
                      .GetView(Weathercock)
                      .Object()
                      .GetInChildren<DecorationLevelUpObject>()
                      ->Object()
                      .Get<Renderer>();
    EXPECT_GT(shown->Properties().GetFloat("_FlashAmount"), 0.1);
    Decorations().StopFlash(Weathercock);
    PlayFrame();
    // Stopping must clear the properties altogether, not merely set the flash to zero.
    EXPECT_TRUE(shown->Properties().IsEmpty());
}

TEST_F(TownDecorationTest, OnlyAPressThatLastsOpensTheSkins) {
    OpenTown(15);
    Panel& panel = AddPanel();
    SceneObject& view = Decorations().GetView(Weathercock).Object();
    LookAt(view.Position());
    // Aims 90 units above the view's origin, in its own space, and converts that to a point on the
    // screen.
    const glm::vec2 point = PointOfPlace(view.LocalToWorld({0, 90, 0}));
    // At 0.1 seconds nothing shows yet, at 0.3 the arrow does, and at 0.7 it has given way to the
    // panel. The longest press comes last because the panel counts as showing from then on.
    for (double seconds : {0.1, 0.3, 0.7}) {
        Touch::Press(point);
        PlayFor(seconds);
        EXPECT_EQ(The<LoadingArrow>().Object().IsActive(), seconds == 0.3) << seconds;
        Touch::Release();
        PlayFor(1);
        EXPECT_FALSE(The<LoadingArrow>().Object().IsActive());
        EXPECT_EQ(panel.Opened.size(), seconds > 0.55 ? 1u : 0u) << seconds;
    }
}

TEST_F(TownDecorationTest, NeitherASlowPanNorAPinchOpensWhatStaysUnderTheFinger) {
    OpenTown(15);
    const Panel& panel = AddPanel();
    SceneObject& view = Decorations().GetView(Weathercock).Object();
    SceneObject& bubble = Decorations().GetView(Weathercock).DecorItemTooltip()->Object();
    const float height = view.LocalPosition().y;
    // The decoration and its bubble are both tried, each with its own height to aim at. The bubble
    // comes second, as its tooltips are switched on only for that half.
    for (const auto& [thing, up] : {std::pair(&view, 90.f), {&bubble, 50.f}}) {
        if (thing == &bubble) Decorations().ShowDecorationTooltips(true);
        for (const bool isPinch : {false, true}) {
            SCOPED_TRACE(thing->Name() + (isPinch ? ", pinched" : ""));
            LookAt(view.Position() + glm::vec3(0, 100, 0));
            PlayFor(2);
            glm::vec2 finger = PointOfPlace(thing->LocalToWorld({0, up, 0}));
            Touch::Press(finger);
            PlayFor(0.1);
            // The second finger lands 200 points to the right while the first one stays down.
            if (isPinch) Touch::Press(finger + glm::vec2(200, 0), 1);
            for (int frame = 0; frame < 60; ++frame) {
                // One point per frame makes 60 in all. The ground follows the finger, so the thing
                // stays under it and only the movement tells this from a long press.
                if (!isPinch) Touch::Move(finger += glm::vec2(1, 0));
                PlayFrame();
                EXPECT_EQ(view.LocalPosition().y, height);
            }
            EXPECT_FALSE(The<LoadingArrow>().Object().IsActive());
            Touch::Release(1);
            PlayFrame();
            Touch::Release();
            PlayFor(0.1);
            // A tap makes the decoration hop, and a tenth of a second is enough to see it; the
            // release after a pan or pinch must not count as one.
            EXPECT_EQ(view.LocalPosition().y, height) << "it has hopped";
            // Time for a panel that opens late; the list has to be empty even then.
            PlayFor(2);
            EXPECT_THAT(panel.Opened, testing::IsEmpty());
        }
    }
}

TEST_F(TownDecorationTest, HoweverOftenItIsTappedADecorationComesBackToItsPlace) {
    OpenTown(15);
    SceneObject& view = Decorations().GetView(Weathercock).Object();
    LookAt(view.Position());
    const glm::vec3 place = view.LocalPosition();
    // Worked out once, before the first hop, so that the later taps go to the same point although
    // the view is moving.
    const glm::vec2 point = PointOfPlace(view.LocalToWorld({0, 90, 0}));
    for (int i = 0; i < 3; ++i) {
        TapAt(point);
        PlayFor(0.1);
        // The next tap comes while the hop is still under way. If a hop took its start for the
        // resting place, the decoration would end up too high.
        EXPECT_GT(view.LocalPosition().y, place.y);
    }
    PlayFor(1);
    EXPECT_EQ(view.LocalPosition(), place);
}

TEST_F(TownDecorationTest, WhileSkinsAreChosenNothingElseInTheTownTakesATap) {
    OpenTown(15);
    Panel& panel = AddPanel();
    SceneObject& view = Decorations().GetView(Weathercock).Object();
    LookAt(view.Position());
    const float height = view.LocalPosition().y;
    for (bool isChoosing : {true, false}) {
        // One empty entry makes the panel count as showing, none makes it count as closed.
        panel.Opened.resize(isChoosing);
        TapAt(PointOfPlace(view.LocalToWorld({0, 90, 0})));
        PlayFor(0.1);
        // While choosing the height must stay the same, afterwards it must change. Choosing comes
        // first, since a hop would spoil the height for the other case.
        EXPECT_EQ(view.LocalPosition().y == height, isChoosing);
    }
}

TEST_F(TownDecorationTest, ABubbleLeadsToTheSkins) {
    OpenTown(15);
    Panel& panel = AddPanel();
    LookAt(Decorations().GetView(Weathercock).Object().Position() + glm::vec3(0, 100, 0));
    Decorations().ShowDecorationTooltips(true);
    PlayFor(2);
    TapAt(PointOfPlace(
        Decorations().GetView(Weathercock).DecorItemTooltip()->Object().LocalToWorld({0, 50, 0})));
    PlayFor(2);
    // Exactly one opening is allowed, and its source must be the bubble, not a press on the
    // decoration beneath.
    EXPECT_THAT(panel.Opened,
                testing::ElementsAre(testing::Pair("poultryyard_decoration_1", DecorPanelSource::Tooltip)));
}

TEST_F(TownDecorationTest, AShowThatFailsGivesTheFingerBack) {
    OpenTown(12);
    AddPanel();
    for (bool isAward : {false, true}) {
        // Two ways to show a decoration are tried: one for the Weathercock, one for a home
        // decoration with index 99.
        Task<> show = isAward ? Decorations().ShowHomeDecorationAwaitable({BuildingType::Home, 99})
                              : Decorations().ShowDecorationAsync(Weathercock);
        Await("the show's end", [&] { return show.IsDone(); });
        // The caller has to learn of the failure through the result, and the town must be free all
        // the same.
        EXPECT_THROW(show.Result(), Exception);
        EXPECT_TRUE(IsTownFree());
    }
}

TEST_F(TownDecorationTest, WhatADecorationReplacesStaysAwayInTheNextStage) {
    // Both stages hold a Stump and a place for decoration 3 that names the Stump as replaced. The
    // same text serves for 30 and 31, so a difference after the change can't come from the stages
    // themselves.
    const char* stage = R"({"extends": "Map/Pieces/Stage", "children": {
        "Stump": {"extends": "Map/Pieces/Upright", "SpriteRenderer": {"Sprite": "puff"}},
        "Place": {"DecorationRoot": {"Index": 3, "Replaces": ["Stump"]}, "children": {"Bucket": {
            "extends": "Map/Decorations/Decoration", "BaseDecorationView": {"Data": {"BuildingType": "Well", "Index": 3}}}}}}})";
    UseWellStage(30, stage);
    UseWellStage(31, stage);
    OpenTown(1);
    // The level is set by hand and the view updated without a show, so stage 30 stands before the
    // decoration is available.
    The<BuildingsContainer>().GetBuildingData(BuildingType::Well)->Level = 30;
    The<BuildingBuilder>().SilentUpdateBuildingView(BuildingType::Well);
    auto has = [](const char* path) {
        // Asks for the current stage at each call, so it also works once stage 31 has taken the
        // place of 30.
        return WholeTown::StageOf(BuildingType::Well).Object().Find(path)->IsActive();
    };
    EXPECT_TRUE(has("Stump") && !has("Place/Bucket"));
    Decorations().OnDecorationAvailable({BuildingType::Well, 3});
    EXPECT_TRUE(!has("Stump") && has("Place/Bucket"));

    Task<> show = WholeTown::Raise(BuildingType::Well, 31);
    Await("the show's end", [&] { return show.IsDone(); });
    // The new stage brings its own Stump, which must be hidden again without a second call to
    // OnDecorationAvailable.
    EXPECT_TRUE(!has("Stump") && has("Place/Bucket"));
}

} // namespace Tallow
