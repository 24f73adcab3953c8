#pragma once
#include "data/economy/GameContentService.h"
#include "data/events/BoosterEventProvider.h"
#include "data/events/WinnersEventProvider.h"
#include "server/auth/AccessTokenReseter.h"
#include "server/auth/AuthorizationService.h"
#include "server/calls/GroupEventCalls.h"
#include "server/social/FbDecorator.h"

namespace Tallow {

/// The player's group in one competition, as the server told it last, and the calls that change his part in
/// it. Those go one at a time and to their end, with all that they clear or grant, whoever stops waiting.
class BaseGroupEventsServerProvider : public IDependent {
public:
    struct Member {
        int UserId = 0, Score = 0;
    };

    virtual BaseGroupEventsDataProvider& BaseGroupEventsProvider() const = 0;

    const std::optional<GroupEventObject>& Data() const { return _data; }
    /// Adopts and saves it.
    void SetData(std::optional<GroupEventObject> data);
    /// Leaves the current event, and keeps the history.
    void LeaveEvent();
    /// Nothing is left of the former profile's part.
    void Forget();

    bool IsEventStartedOnServer() const { return Group() && Group()->id != 0; }
    /// The server was asked since the player left his last event, or since the start of the game.
    bool IsDataUpdated() const { return _dataTime.has_value(); }
    bool HasInHistory(int eventId) const { return _data && _data->history.contains(eventId); }
    int UserId() const { return AuthorizationService->GetCurrentUserId(); }
    /// The best first; among equals the player, then the server's order.
    std::vector<Member> Ranking() const;
    /// From 1; 0 when it is unknown.
    int GetMyPlace() const;
    int GetMyScore() const;

    /// Renews `Data`; unforced, at most every half minute. Never fails.
    Task<> GetData(bool isForce);
    /// The same by force, for those who don't wait.
    void Refresh() { AppScope().Run(GetData(true)); }
    /// Joins a group with the waiting points. False if this call didn't. If its answer is lost, the next one,
    /// or a refresh, makes up for it.
    Task<bool> StartEvent();
    /// Sends the waiting points. False if none were taken; they then wait on.
    Task<bool> UpdateScore();
    /// Gives the final place, after `grant` was told it; none for an event that was finished before. Throws
    /// what the call does.
    Task<std::optional<int>> FinishEvent(std::function<void(int place)> grant);

    void OnInjected() override;

protected:
    BaseGroupEventsServerProvider(const char* eventName, const QLog::Logger& log)
        : _eventName(eventName), _log(log) {}

private:
    template <class T>
    Task<T> InTurn(std::function<Task<T>()> call);
    template <class T>
    Task<> TakeTurn(std::function<Task<T>()> call, Completion<T> outcome);
    Task<bool> Start();
    Task<bool> SendScore();
    Task<std::optional<int>> Finish(std::function<void(int)> grant);
    /// Where the answer to a finish was lost, the event is history to the server, but the award isn't in this
    /// state yet. He stays in the group, and asks again.
    GroupEventObject WithUntoldFinish(GroupEventObject data) const;
    /// In a catch block.
    void OnFailure(const std::string& call);

    /// That of an event which the configuration no longer has counts as none, while it has others.
    const LastEventData* Group() const;
    /// Whatever first shows him in the group: the points that he has joined with are there, and the endless
    /// lives are his.
    void TakeUpJoining();
    GroupEventData& EventUserData() const { return BaseGroupEventsProvider().EventUserData(); }
    void AddToUserData(int count);
    void Save();
    void AskForPictures();
    void OnGetUsersInfo(const SocialUsers& users);
    void OnGetPlayerInfo(const SocialUsers& users);

    Dependency<Tallow::FbDecorator> FbDecorator{this};
    Dependency<Tallow::GroupEventDataGetApi> GroupEventDataGetApi{this};
    Dependency<Tallow::GroupEventStartApi> GroupEventStartApi{this};
    Dependency<Tallow::GroupEventUpdateScoreApi> GroupEventUpdateScoreApi{this};
    Dependency<Tallow::GroupEventFinishApi> GroupEventFinishApi{this};
    Dependency<Tallow::AccessTokenReseter> AccessTokenReseter{this};
    Dependency<Tallow::AuthorizationService> AuthorizationService{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<IGameContentService> GameContentService{this};
    const std::string _eventName;
    const QLog::Logger& _log;
    std::optional<GroupEventObject> _data;
    std::optional<double> _dataTime; // real time: the server's may be set back
    bool _isCalling = false;
    int _departures = 0; // from events
    Subscription _logins, _usersInfo, _playerInfo;
};

class BoosterEventServerDataProvider : public BaseGroupEventsServerProvider {
public:
    BoosterEventServerDataProvider();
    BoosterEventProvider& BaseGroupEventsProvider() const override { return *Provider; }

private:
    Dependency<BoosterEventProvider> Provider{this};
};

class WinnersEventServerDataProvider : public BaseGroupEventsServerProvider {
public:
    WinnersEventServerDataProvider();
    WinnersEventProvider& BaseGroupEventsProvider() const override { return *Provider; }

private:
    Dependency<WinnersEventProvider> Provider{this};
};

} // namespace Tallow
