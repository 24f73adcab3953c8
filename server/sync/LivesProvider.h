#pragma once
#include "platform/core/Delegate.h"
#include "server/calls/LifeData.h"

namespace Tallow {

/// The exchange of lives with friends as the server told it last, and what the player has done since.
class LivesProvider {
public:
    Event<> OnDataUpdate, OnTimerUpdate;

    /// Both are none until the server has answered.
    const std::optional<Tallow::LifeData>& LifeData() const { return _lifeData; }
    const std::optional<Tallow::TimeData>& TimeData() const { return _timeData; }
    void SetLivesData(std::optional<Tallow::LifeData> life, std::optional<Tallow::TimeData> time);

    // These four tell nobody.
    void SetNewDay();
    void ClearCharity();
    void ClearOutgoingRequests();
    /// Empties the lists that were filled on another day.
    void DropOtherDays();

    /// A second entry for a friend replaces the first.
    void AddOutgoingRequest(const std::string& socialId, int userId);
    void AddCharity(const std::string& socialId, int userId);
    void RemoveIncoming(const std::vector<int>& ids);
    void RemoveInbox(const std::vector<int>& ids);

private:
    void Add(UserResponseList& list, int& day, const std::string& socialId, int userId);
    void Remove(UserResponseList& list, const std::vector<int>& ids);

    std::optional<Tallow::LifeData> _lifeData;
    std::optional<Tallow::TimeData> _timeData;
};

} // namespace Tallow
