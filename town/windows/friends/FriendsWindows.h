#pragma once
#include "town/friends/InboxDataProvider.h"
#include "town/windows/friends/BaseFriendsWindowView.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

struct AskWindowView : BaseFriendsWindowView {
    static constexpr const char* TemplatePath = "Map/UI/Windows/AskWindow";
};
struct SendWindowView : BaseFriendsWindowView {
    static constexpr const char* TemplatePath = "Map/UI/Windows/SendWindow";
};

/// A friends' window shows once the exchange and the friends are known.
template <class TView>
class BaseFriendsWindowModel : public BaseWindowModelWithData<int, TView> {
protected:
    /// Fills in the view's items, words and action, from what the `Exchange` knows.
    virtual void GetItems() = 0;

    Dependency<LivesExchange> Exchange{this};

private:
    void Show() override { this->ShowAfter(Load()); }
    Task<> Load();

    Dependency<FbDecorator> SignIn{this};
    Dependency<InboxDataProvider> Inbox{this};
    Dependency<FriendsProvider> Friends{this};
    Dependency<ServerConfigProvider> Config{this};
};
extern template class BaseFriendsWindowModel<AskWindowView>;
extern template class BaseFriendsWindowModel<SendWindowView>;

/// Opens the lives that friends have sent; with none to open, it asks for some.
class AskWindowModel : public BaseFriendsWindowModel<AskWindowView> {
    void GetItems() override;
    void OpenLives(FriendItems lives);
};

/// Answers the friends who ask for a life; with none asking, it gives lives away.
class SendWindowModel : public BaseFriendsWindowModel<SendWindowView> {
    void GetItems() override;
};

} // namespace Tallow
