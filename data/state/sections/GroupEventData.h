#pragma once
#include "data/state/AbstractUserData.h"

namespace Tallow {

/// A competition as the server knows it: its group by user id.
struct LastEventData {
    int id = 0; // 0: the player takes part in none
    int memberId = 0, groupId = 0;
    OrderedMap<int, int> members; // their scores
    OrderedMap<int, std::string> names, fbIds;
};
BOOST_DESCRIBE_STRUCT(LastEventData, (), (id, memberId, groupId, members, names, fbIds))

struct GroupEventObject {
    std::optional<LastEventData> last;
    OrderedMap<int, int> history; // finished events and the player's place in them
};
BOOST_DESCRIBE_STRUCT(GroupEventObject, (), (last, history))

/// The player's part in one competition.
class GroupEventData : public UserData<GroupEventData> {
public:
    USER_PROPERTY(int, CurrentEventId, _currentEventId)
    USER_PROPERTY(int, CurrentCount, _currentCount)
    USER_PROPERTY(int, WonCount, _wonCount)
    USER_PROPERTY(int, StartLevelFinished, _startLevelFinished)
    /// The event for which he has asked to join a group with so many points, until the server shows him
    /// there; 0 for none.
    USER_PROPERTY(int, JoiningEventId, _joiningEventId)
    USER_PROPERTY(int, JoiningCount, _joiningCount)
    /// The competition as the server gave it last; none when there is none, or its text can't be read.
    std::optional<Tallow::GroupEventObject> GroupEventObject() const;
    void SetGroupEventObject(const std::optional<Tallow::GroupEventObject>& event);

    /// Written with the section's next change.
    void UpdatePicturePath(const std::string& key, const std::string& path) { _picturesPath[key] = path; }
    /// Empty when there is none.
    std::string GetPicturePath(const std::string& key) const;
    std::vector<std::string> PicturesPath() const;
    void ClearPicturePaths() { Store(_picturesPath, OrderedMap<std::string, std::string>()); }
    void Clear(bool oblivion) override;

private:
    int _startLevelFinished = 0, _currentEventId = 0, _currentCount = 0, _wonCount = 0, _joiningEventId = 0,
        _joiningCount = 0;
    OrderedMap<std::string, std::string> _picturesPath;
    std::string _groupEventObject; // as JSON
    BOOST_DESCRIBE_CLASS(GroupEventData, (), (), (),
                         (_startLevelFinished, _currentEventId, _currentCount, _wonCount, _joiningEventId,
                          _joiningCount, _picturesPath, _groupEventObject))
};

} // namespace Tallow
