/*
 * Decides what the ask and the send window show and what their button does. The shared Load finds
 * the state, waits for inbox and friends, and has the GetItems of the window in question fill in
 * rows, keys and OnChosen. Each window has two uses: asking or opening received lives, and giving
 * or answering requests.
 */
#include "town/windows/friends/FriendsWindows.h"

#include "framework/container/DIContainerShell.h"
#include "server/api/ConnectionReachability.h"
#include "ui/hud/CollectCoinsCommand.h"
#include "ui/hud/ResourcePanels.h"

namespace Tallow {

REGISTER_COMPONENT(AskWindowView);
REGISTER_COMPONENT(SendWindowView);

template <class TView>
Task<> BaseFriendsWindowModel<TView>::Load() {
    using enum FriendsWindowState;
    // The first obstacle wins: without internet the sign-in isn't even looked at.
    FriendsWindowState state = !ConnectionReachability::InternetConnectionOn() ? NoInternet
                               : !SignIn->IsLoggedIn()                         ? NoFb
                                                                               : Default;
    bool areFriendsKnown = false;
    if (state == Default) {
        Task<bool> friends = Friends->Load(); // meanwhile
        if (co_await Inbox->GetInboxData())
            areFriendsKnown = co_await friends && Config->ServerConfig().data; // that has the day's limits
        else
            state = NoInternet;
    }
    // Called in every state, as the notice needs the keys, too. It replaces viewData as a whole,
    // so the state is written only afterwards.
    GetItems();
    FriendsWindowViewData& data = this->viewData;
    if (state != Default) data.Items.clear();
    // An empty list means no friends only if friends and limits did load; otherwise it is put down
    // to the connection. Rows that are there are shown even when that loading failed.
    if (state == Default && data.Items.empty()) state = areFriendsKnown ? NoFriends : NoInternet;
    data.State = state;
}

// The body of Load stands in this .cpp, so both versions have to be instantiated here for other
// sources to link to them.
template class BaseFriendsWindowModel<AskWindowView>;
template class BaseFriendsWindowModel<SendWindowView>;

/// Only show, and none in a scene without a counter of lives.
static void ThrowLives(int count, glm::vec3 from) {
    Container& container = DIContainerShell::Container();
    const auto panel = container.TryResolve<LifesPanelUI>();
    // Either nothing is registered or what is registered holds no panel; both end here.
    if (!panel || !*panel) return;
    (*panel)->Tasks().Run(
        container.Resolve<ICollectCoinsCommand>()->Execute<BoughtLivesCollector, ManualCoinsToInterations>(
            count, from, (*panel)->LifeIcon(), {}));
}

void AskWindowModel::GetItems() {
    // Received lives go before asking: as long as there are some, the window opens them instead.
    if (FriendItems lives = Exchange->ReceivedLives(); !lives.empty())
        viewData = {.Items = std::move(lives),
                    .Keys = {"ask_lives_title_2", "ask_window_btn_2", "lives_limit_ask",
                             "ask_life_description_item_2"},
                    .OnChosen = Bind(this, &AskWindowModel::OpenLives)};
    else
        viewData = {
            .Items = Exchange->FriendsToAsk(),
            .Keys = {"ask_lives_title", "ask_window_btn", "lives_limit_ask", "ask_life_description_item"},
            .OnChosen = [this](FriendItems friends) { AppScope().Run(Exchange->AskLives(friends)); }};
}

void AskWindowModel::OpenLives(FriendItems lives) {
    // The button's position is taken now and kept by value, since the window closes right after
    // OnChosen and the lives may be thrown later.
    AppScope().Run(Exchange->OpenLives(
        std::move(lives), [from = windowView->ButtonPosition()](int count) { ThrowLives(count, from); }));
}

void SendWindowModel::GetItems() {
    FriendItems requests = Exchange->Requests();
    // Fixed before the requests are moved out, and captured, so the button acts on the kind of
    // rows that were shown.
    const bool isAsked = !requests.empty();
    viewData = {.Items = isAsked ? std::move(requests) : Exchange->FriendsToGive(),
                .Keys = {"send_lives_title", "send_window_btn", "lives_limit_send"},
                .OnChosen = [this, isAsked](FriendItems chosen) {
                    AppScope().Run(isAsked ? Exchange->AnswerRequests(chosen) : Exchange->SendLives(chosen));
                }};
}

} // namespace Tallow
