/*
 * Binds two competitions to the course that the base controller runs. The base asks these
 * overrides whether the player may join, where the icon is and what to open, while each class
 * keeps the typed providers from which the answers come.
 */
#pragma once
#include "data/progress/StoryEnd.h"
#include "events/group/BaseGroupEventsController.h"
#include "ui/awards/AwardScreenViewFactory.h"

namespace Tallow {

/// The competition for blasts: the player joins a group once he has enough points.
class BoosterEventController : public BaseGroupEventsController {
public:
    BoosterEventController();
    AnnouncedEventType GetAnnouncedEventType() const override { return AnnouncedEventType::Booster; }

private:
    // Gives the base class the general view of Server, so both work on the same provider.
    BaseGroupEventsServerProvider& GroupEventsServerProvider() const override { return *Server; }
    bool MayJoin() const override;
    BaseIconView* Icon() const override;
    Task<> ShowFloatingPoint(SceneObject& icon, int count) override;
    // There is no info screen here; the intro window takes its place.
    Task<> OpenInfoScreenAwaitable() override { return OpenIntroWindowAwaitable(); }
    Task<> OpenIntroWindowAwaitable() override;
    Task<> OpenRatingWindowAwaitable(GroupEventsRatingWindowModelData climb) override;

    Dependency<BoosterEventProvider> Provider{this};
    Dependency<BoosterEventServerDataProvider> Server{this};
};

/// The competition for medals: the player joins a group with his first win. The kitchen gives none.
class WinnersEventController : public BaseGroupEventsController {
public:
    WinnersEventController();
    AnnouncedEventType GetAnnouncedEventType() const override { return AnnouncedEventType::Winner; }

private:
    BaseGroupEventsServerProvider& GroupEventsServerProvider() const override { return *Server; }
    // Tests for exactly 1: neither 0 nor 2 lets him join.
    bool MayJoin() const override { return Provider->StartLevelFinished() == 1; }
    // Replaces the base's constant true, which the booster competition keeps.
    bool CanScore() const override { return !StoryEnd->IsReached(); }
    BaseIconView* Icon() const override;
    Task<> ShowFloatingPoint(SceneObject& icon, int count) override;
    Task<> OpenInfoScreenAwaitable() override;
    Task<> OpenIntroWindowAwaitable() override;
    Task<> OpenRatingWindowAwaitable(GroupEventsRatingWindowModelData climb) override;

    // The type is qualified because the member bears its name; unqualified, the name would change
    // its meaning within the class.
    Dependency<Tallow::StoryEnd> StoryEnd{this};
    Dependency<WinnersEventProvider> Provider{this};
    Dependency<WinnersEventServerDataProvider> Server{this};
    Dependency<AwardScreenViewFactory> Screens{this};
};

} // namespace Tallow
