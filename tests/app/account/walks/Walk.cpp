/*
 * Plays a player with two phones who does random things to his account, and checks that no farm or
 * deed is lost, doubled or given to another profile. Do runs one step of the Steps table under its
 * own seed, then looks into the cloud and at the screen. LookIntoCloud compares the server's state
 * with the one last seen, WatchStore enters payments as they turn up, and the ledger keeps what he
 * is owed. Heal repairs everything, visits the phones in use and judges the result. After the
 * first deed that brings a fault, no other is done.
 */
#include "tests/app/account/walks/Walk.h"

#include "data/economy/CashVaultProvider.h"
#include "data/economy/ScriptedStore.h"
#include "data/progress/Match3Progression.h"
#include "data/resources/PlayerProfile.h"
#include "platform/core/Files.h"
#include "platform/core/FrameLoop.h"
#include "platform/core/Preferences.h"
#include "platform/scene/Scenes.h"
#include "platform/system/NativeDialog.h"
#include "tests/driver/Savings.h"
#include "tests/driver/WayToBoard.h"
#include "town/account/OblivionService.h"
#include "town/account/SocialService.h"
#include "ui/loading/LockScreenView.h"

namespace Tallow {
namespace {

constexpr const char* StoreKey = "StorePayments";
constexpr const char* SavedFiles[] = {"preferences.json", "device.json"};

/// Each brings another number: the question shows no more of a farm than its gold.
int CoinsOfWin(int number) { return 10 + number * 7919 % 9973; }

std::filesystem::path DraftOf(const char* file) { return Files::DataFolder() / (std::string(file) + ".new"); }

std::string TopWindow() {
    const auto open = Driver::OpenWindows();
    return open.empty() ? "" : open.back();
}

bool IsAsked() { return TopWindow() == WindowOf<SyncWindowModel>::Name; }

// Reads the saved sections, so it needs no running game. A section that is empty is left out, and
// without playerData the farm has no name.
Farm SavedFarm() {
    JsonObject state;
    for (const char* section : {"playerData", "paymentsData"})
        if (const std::string text = Preferences::GetString(section); !text.empty())
            state[section] = ParseJson(text);
    return Farm::Of(state);
}

} // namespace

// Name, weight, the moments at which it can happen, and the method. A weight of 0 keeps a step out
// of the draw, but Do still finds it by name. Choose goes through the table in order, so a new
// step or weight changes what a seed plays, while a list of deeds goes by name and isn't affected
// by the order.
constexpr Walk::Step Walk::Steps[] = {
    {"share", 0, Any, &Walk::ShareAccount},
    {"heal", 0, Any, &Walk::Heal},
    {"start", 60, Off, &Walk::StartGame},
    {"lose device.json", 3, Off, &Walk::LoseDeviceFile},
    {"enter", 60, Title, &Walk::EnterTownFromTitle},
    {"quit", 4, On, &Walk::QuitGame},
    {"die", 8, On, &Walk::LoseBattery},
    {"other phone", 8, On, &Walk::TakeOtherPhone},
    {"wait", 8, On, &Walk::Wait},
    {"win", 12, Town, &Walk::Win},
    {"win elsewhere", 12, Any, &Walk::WinElsewhere},
    {"gold", 8, Town | Question, &Walk::PayForGold},
    {"box", 4, Town, &Walk::PayForBox},
    {"Hedgerow", 18, Town, &Walk::UseHedgerow},
    {"Latchkey", 8, Town, &Walk::UseLatchkey},
    {"delete", 2, Town, &Walk::Delete},
    {"cloud", 20, Question, &Walk::TakeCloud},
    {"device", 20, Question, &Walk::KeepDevice},
    {"outage", 3, Any, &Walk::BeginOutage},
    {"connection", 6, Any, &Walk::EndOutage},
    {"lose answer", 8, Any, &Walk::LoseNextAnswer},
    {"lose uploads", 4, Any, &Walk::LoseUploads},
    {"slow", 8, Any, &Walk::SlowServer},
    {"void tokens", 2, Any, &Walk::VoidTokens},
    {"revoke", 1, Any, &Walk::RevokeSignIns},
    {"full disk", 2, Any, &Walk::FillDisk},
    {"room", 2, Any, &Walk::MakeRoom},
};

Walk::Walk() {
    Device.FramesPerSecond = 20;
    Complaints.Allow(""); // what he is told and what is logged is for other tests
    Sandbox();
    UseAsset("templates/Map/Environment.json",
             R"({"EnvironmentController": {}})"); // a bare valley opens sooner
    for (Phone& phone : _phones) BuyPhone(phone);
    UseDataFolder(_phone->Name);
    _store = FrameLoop::On(FramePhase::Input, [this] { WatchStore(); });
}

void Walk::BuyPhone(Phone& phone) {
    constexpr const char* Farms[] = {"Ash", "Birch", "Cedar", "Dogwood", "Elm", "Fir", "Gorse", "Hazelwood"};
    const int number = _bought++ % std::size(Farms), gold = 1000 * (1 + number);
    const std::string farm = Farms[number];
    phone = {.Name = Format("phone {0}", 1 + number)};
    UseDataFolder(phone.Name);
    PreparePlayer(19 + number, [&](UserDataContainer& player) {
        player.playerData.SetPlayerName(farm);
        player.playerData.SetProperty(GamePropertyNames::Gold, gold);
        // A reward for signing in would bring gold without a mark, and FaultsOf would report it.
        player.generalData.SetGetSocialReward(true);
        Savings::FillBox(player, 400 + number);
        Farm::Mark(player, "the start of " + farm, gold);
    });
}

/// Both phones know the same account, and have played since.
void Walk::ShareAccount() {
    for (Phone& phone : _phones) {
        Take(phone);
        StartGame();
        Settle();
        // On the second phone this can raise the question between its farm and the one already on
        // the account. Settle answers it by chance.
        SignIn("Robin");
        Settle();
        Win();
        // Less than a second, so the upload of the win may still be under way when the game ends.
        PlayFor(_random.NextDouble());
        if (_random.Next(2)) End(_random.Next(2));
    }
}

void Walk::Play(int seed, int legs) {
    constexpr int Deeds = 7; // the ways into the town don't count
    Random random(seed);
    if (random.Next(4)) Do({"share", random.Next(Seeds)});
    for (; legs > 0; --legs) {
        // A deed counts only if it leaves him in the town, at the question or busy. The braces
        // below fix the order of the draws: first the step, then its seed.
        for (int deeds = 0; deeds < Deeds && Faults.empty();
             deeds += Now() & (Town | Question | Busy) ? 1 : 0)
            Do({Choose(random), random.Next(Seeds)});
        Do({"heal", random.Next(Seeds)});
    }
}

void Walk::Repeat(const std::vector<Deed>& deeds) {
    for (const Deed& deed : deeds) Do(deed);
}

std::string Walk::Choose(Random& random) {
    const Moment moment = Now();
    int sum = 0;
    for (const Step& step : Steps) sum += step.When & moment ? step.Weight : 0;
    // With the game off, a draw of 61 passes "start" (61 - 60 = 1) and stops at "lose device.json"
    // (1 - 3 < 0).
    int draw = random.Next(sum);
    for (const Step& step : Steps)
        if (step.When & moment && (draw -= step.Weight) < 0) return std::string(step.Name);
    return "wait";
}

void Walk::Do(const Deed& deed) {
    // The name must be one from the table. A step at the wrong moment is skipped and doesn't get
    // into Done, so a shortened list can be repeated as it is. After a fault nothing more is done,
    // and Done ends with the deed that brought it.
    const Step& step = *std::ranges::find(Steps, deed.What, &Step::Name);
    if (!Faults.empty() || !(step.When & Now())) return;
    Done.push_back(deed);
    // Each deed has its own seed, so leaving out another doesn't change its draws.
    _random = Random(deed.Seed);
    try {
        (this->*step.Do)();
        if (IsRunning()) PlayFor(_random.NextDouble() * (_random.Next(3) ? 0.5 : 4));
        LookIntoCloud();
        Notice();
    } catch (const std::exception& error) {
        Blame(error.what());
    }
}

// ---- What he does ----

void Walk::StartGame() {
    Tell("starts the game");
    // The phone keeps the store's payments and puts them back before the boot, so that neither a
    // kill nor a full disk makes the store forget one.
    Preferences::SetString(StoreKey, _phone->Payments);
    Preferences::Save();
    HushStory();
    Boot();
    // On the first start the mark of the farm's beginning goes into the ledger, so that the farm
    // itself is missed if it gets lost.
    if (!std::exchange(_phone->IsUsed, true)) {
        const Farm farm = OwnFarm();
        for (const auto& [deed, gold] : farm.Deeds) _ledger.Enter(deed, farm.Name, gold);
    }
    // One time in six the next deed comes without waiting for the title.
    if (_random.Next(6)) AwaitWelcome(90);
}

void Walk::EnterTownFromTitle() {
    Tell("goes into the town");
    if (!TapAny("WelcomeMenu/Play")) return;
    if (_random.Next(6)) AwaitScene(SceneType::Map);
}

void Walk::QuitGame() {
    Tell("quits");
    End(false);
}

void Walk::LoseBattery() {
    Tell("has an empty battery");
    End(true);
}

void Walk::TakeOtherPhone() {
    Phone& other = _phone == _phones ? _phones[1] : _phones[0];
    Tell("takes the other phone");
    if (IsRunning()) End(_random.Next(2));
    Take(other);
}

void Walk::Wait() {
    Tell("waits");
    Tidy();
    PlayFor(1 + _random.NextDouble() * 3);
}

void Walk::Win() {
    const std::string win = Format("win {0}", ++_deeds);
    const int coins = CoinsOfWin(_deeds);
    Tell(win);
    {
        // The gold, its mark and the level are saved together. A kill between them could leave
        // gold that no deed explains.
        const Preferences::SaveTogether all;
        Driver::The<PlayerProfile>().AddGold(coins);
        Farm::Mark(Player(), win, coins);
        The<Match3Progression>().OnLevelCompleted();
    }
    _ledger.Enter(win, Player().playerData.PlayerName(), coins);
    The<IDataSynchronizationService>().StartSynchronization();
}

/// On a tablet that stays at home, signed in to the same account.
void Walk::WinElsewhere() {
    LookIntoCloud();
    const std::string own = IsRunning() ? OwnFarm().Name : _phone->Farm.Name;
    const auto shared = std::ranges::find_if(
        _cloud, [&](const auto& copy) { return _shared.contains(copy.first) && copy.second.Name == own; });
    if (shared == _cloud.end()) return;
    const std::string win = Format("win {0}", ++_deeds);
    const int coins = CoinsOfWin(_deeds);
    Tell(Format("- {0} on the tablet, for {1}", win, shared->second.Name));
    Sandbox().PlayElsewhere(shared->first, [&](JsonValue& state) { Farm::Add(state, win, coins); });
    _ledger.Enter(win, shared->second.Name, coins);
    // LookIntoCloud empties _cloud, so the number is taken out first. The -1 makes it look even if
    // the count of requests stands still. It notes the phone in his hand as the sender, so the
    // tablet has to be put in afterwards.
    const int profile = shared->first;
    _requests = -1;
    LookIntoCloud();
    _uploads[profile].Phone = "the tablet";
}

void Walk::PayForGold() { Buy(The<IPaymentService>().PaymentConfig().Packages.front().BundleId); }

void Walk::PayForBox() {
    if (The<CashVaultProvider>().IsBeingBought()) return;
    // The box may hold something else by the time the payment shows up, so WatchStore takes its
    // worth from here. There is room for one such purchase, hence the check above.
    _boxCoins = Player().cashVaultData.CurrentCoinsCount();
    if (_boxCoins > 0) Buy(PackageContents::VaultProduct);
}

void Walk::Buy(std::string_view product) {
    Tell(Format("buys {0}", product));
    // Enters nothing in the ledger: WatchStore does that once the store has noted a payment.
    The<IPaymentService>().BuyProduct(std::string(product));
}

void Walk::UseHedgerow() {
    if (The<FbDecorator>().IsLoggedIn()) {
        Tell("signs out of Hedgerow");
        (void)The<SocialService>().LogoutFb();
        return;
    }
    SignIn(_random.Next(4) ? "Robin" : "Marigold");
}

void Walk::SignIn(const std::string& account) {
    Tell("signs in to Hedgerow as " + account);
    (void)The<SocialService>().LoginFb("settings");
    AnswerNetwork(account);
}

/// Its dialog may not come, or another be there: that the disk is full.
void Walk::AnswerNetwork(const std::string& label) {
    if (PlayUntil([&] { return NativeDialog::Current() && Reads(label); }, 6)) Answer(label);
}

void Walk::UseLatchkey() {
    if (The<AppleDecorator>().IsLoggedIn()) {
        Tell("signs out of Latchkey");
        (void)The<SocialService>().LogoutApple();
        return;
    }
    Tell("signs in to Latchkey");
    (void)The<SocialService>().LoginApple("settings");
    AnswerNetwork("Sign in");
}

void Walk::Delete() {
    Tell("wants his profile deleted");
    // Noted before the request goes out, to be compared later with the profiles that the server
    // has deleted.
    _phone->Deletions.push_back(The<CredentialsService>().GetCredentials().UserIdAuthV2);
    AppScope().Run(The<OblivionService>().Oblivion());
}

void Walk::TakeCloud() { Decide("Cloud"); }
void Walk::KeepDevice() { Decide("Device"); }

void Walk::Decide(const std::string& panel) {
    AwaitWindow<SyncWindowModel>();
    LookIntoCloud();
    const Farm own = OwnFarm();
    // A question has no cause if the cloud's latest version came from this phone, or if the two
    // farms are equal.
    if (The<AccountStanding>().State() == AccountState::Asking) {
        const int user = The<CredentialsService>().GetCurrentUserId();
        if (_uploads[user].Phone == _phone->Name)
            Blame("he is asked about his own farm, which nobody else has touched");
        if (_cloud[user] == own) Blame("he is asked to choose between two farms that are the same");
    }
    const std::optional<Farm> offered = OfferedFarm();
    Tell(Format("keeps {0} of {1} and the cloud's {2}", panel == "Cloud" ? "the latter" : "the former",
                own.Describe(), offered ? offered->Describe() : "unknown farm"));
    // This has to come before Choose, which spares promised payments and gives up the rest.
    for (const auto& [payment, count] : own.Payments) // what no cloud has seen is his for sure
        if (std::ranges::none_of(_copies, [&](const Farm& copy) { return copy.Holds(payment); }))
            _ledger.Promise(payment);
    // Between two different farms nothing is given up: the other must live on in the cloud.
    if (offered && offered->Name == own.Name)
        panel == "Cloud" ? _ledger.Choose(*offered, own) : _ledger.Choose(own, *offered);
    Tap(panel + "/Choose");
    Tap(panel + "/Choose");
}

// ---- What happens to him ----

void Walk::BeginOutage() {
    if (std::exchange(_isOffline, true)) return;
    Tell("- an outage begins");
    Sandbox().Unplug();
}

void Walk::EndOutage() {
    if (!std::exchange(_isOffline, false)) return;
    Tell("- the connection is there");
    Sandbox().Unplug(false);
}

void Walk::LoseNextAnswer() {
    constexpr const char* Calls[] = {"Data/get",         "Data/set",        "authDevice", "Oblivion",
                                     "ExternalPlatform", "ProgressManager", "setActive",  "/v"};
    constexpr Fault Ways[] = {Fault::CutAfter,  Fault::CutAfter,   Fault::CutAfter,
                              Fault::CutBefore, Fault::BadGateway, Fault::Damage};
    const std::string call = Calls[_random.Next(std::size(Calls))];
    const Fault way = Ways[_random.Next(std::size(Ways))];
    Tell(Format("- the next answer to {0} suffers {1}", call, EnumName(way)));
    Sandbox().Break(call, way, 1 + _random.Next(2));
}

/// The first arrives, but its answer doesn't; the next ones don't arrive.
void Walk::LoseUploads() {
    const int count = _random.Next(3);
    Tell(Format("- the answer to the next upload is lost, and {0} more uploads", count));
    // The server then has a version that the phone never heard of. LookIntoCloud still notes this
    // phone as its sender, so Decide blames a question about it.
    Sandbox().Break("Data/set", Fault::CutAfter);
    Sandbox().Break("Data/set", Fault::CutBefore, count);
}

void Walk::SlowServer() {
    constexpr double Delays[] = {1, 3, 6}; // the last is longer than the game waits
    const double delay = Delays[_random.Next(std::size(Delays))];
    const int count = 1 + _random.Next(8);
    Tell(Format("- the next {0} answers take {1} s", count, delay));
    Sandbox().Hold("/v", delay, count);
}

void Walk::VoidTokens() {
    Tell("- all tokens run out");
    Sandbox().VoidTokens();
}

void Walk::RevokeSignIns() {
    Tell("- all sign-ins are revoked");
    Sandbox().RevokeSignIns();
}

void Walk::FillDisk() {
    Tell("- the disk is full");
    _phone->IsFull = true;
    // Directories in the drafts' places make saving either file fail. They lie in this phone's
    // folder, so the other phone still has room.
    for (const char* file : SavedFiles) std::filesystem::create_directories(DraftOf(file));
}

void Walk::MakeRoom() {
    if (!_phone->IsFull) return;
    Tell("- the disk has room again");
    _phone->IsFull = false;
    for (const char* file : SavedFiles) std::filesystem::remove(DraftOf(file));
}

void Walk::LoseDeviceFile() {
    if (!std::filesystem::remove(Files::DataFolder() / "device.json")) return;
    Tell("- device.json is lost");
    // Without the file the phone doesn't know its profile, so its farm may turn up in a second
    // one, but only once.
    _phone->Strays.insert(SavedFarm().Name);
}

// ---- How he goes on ----

void Walk::Notice() {
    // WasAsked lasts from the question until the town is free again, even through a quit or a
    // kill, so that WatchStore promises what is paid in between.
    const Moment moment = Now();
    if (moment == Question) _phone->WasAsked = true;
    if (moment != Town) return;
    _phone->WasAsked = false;
    // BuyPhone names its farms, so one without a name has come from elsewhere. It gets a name and
    // a mark for the gold it starts with, or its sum would never be checked.
    if (!Player().playerData.PlayerName().empty()) return;
    const std::string name = Format("New farm {0}", ++_deeds), start = "the start of " + name;
    Tell("finds a new farm, and calls it " + name);
    Player().playerData.SetPlayerName(name);
    Farm::Mark(Player(), start, Gold());
    Player().SaveData(UserDataContainer::OnlyChanged);
    _ledger.Enter(start, name, Gold());
}

void Walk::Tell(const std::string& deed) { Diary.push_back(Format("{0}: {1}", _phone->Name, deed)); }

// What covers the screen is looked at first, since the town or the title may lie beneath it. A
// button that can't be touched yet means Busy.
Walk::Moment Walk::Now() {
    if (!IsRunning()) return Off;
    const auto canTouch = [](const char* button) {
        const auto found = Sight::Named(button);
        return !found.empty() && Sight::CanBeTouched(*found[0]);
    };
    if (NativeDialog::Current() || (LockScreenView::Exists() && LockScreenView::Instance()->IsLocked()))
        return Busy;
    if (IsAsked()) return canTouch("SyncWindow/Cloud/Choose") ? Question : Busy;
    if (!OpenWindows().empty()) return Busy;
    if (Scenes::Active().Name() == EnumName(SceneType::Map)) return IsTownFree() ? Town : Busy;
    return canTouch("WelcomeMenu/Play") ? Title : Busy;
}

void Walk::Take(Phone& phone) {
    LookIntoCloud(); // while what has changed there is this phone's doing
    _phone = &phone;
    UseDataFolder(phone.Name);
}

void Walk::End(bool isKilled) {
    WatchStore(); // the last frame's payment
    // Read while the game still runs, like the farm below. Afterwards only what was saved is left.
    _phone->Payments = Preferences::GetString(StoreKey, "{}");
    const Farm farm = OwnFarm();
    isKilled ? Kill() : Quit();
    _phone->Farm = SavedFarm();
    LookIntoCloud();
    // With room on the disk nothing is forgiven. On a full one he loses the deeds that neither the
    // disk nor the cloud has; payments stay owed, as GiveUpUnsaved looks at Deeds alone.
    if (!_phone->IsFull) return;
    Farm unsaved = farm;
    std::erase_if(unsaved.Deeds, [&](const auto& deed) { return _phone->Farm.Holds(deed.first); });
    GiveUpUnsaved(unsaved);
}

void Walk::Tidy() {
    if (const NativeDialog* dialog = NativeDialog::Current())
        TapAny(dialog->Object().Name() + "/Button");
    else if (!IsAsked() && !IsDeleted())
        AnswerStory(*this);
}

bool Walk::IsDeleted() {
    return std::ranges::count(OpenWindows(), WindowOf<ReinstallAppWindowModel>::Name) > 0;
}

// Waits for 1.5 s of calm, about five glances in a row. A title, a question or anything busy
// starts the count anew, so a question that comes late is still answered. If the calm doesn't come
// in 90 s, this fails.
void Walk::Settle() {
    constexpr double Glance = 0.3, Calm = 1.5, Patience = 90;
    double calm = 0;
    for (double waited = 0; calm < Calm && !IsDeleted(); waited += Glance) {
        if (waited > Patience) Fail("He doesn't get into his town");
        PlayFor(Glance);
        switch (Now()) {
        case Title: EnterTownFromTitle(); break;
        case Question: _random.Next(2) ? TakeCloud() : KeepDevice(); break;
        case Busy: Tidy(); break;
        default: calm += Glance; continue;
        }
        calm = 0;
    }
}

void Walk::Heal() {
    if (IsRunning()) QuitGame();
    Tell("- all heals");
    Sandbox().Heal();
    _isOffline = false;
    // Both phones get room before the first visit, so that nothing outside the game can excuse a
    // fault from here on. A win may sit on one phone until its visit, so the ledger is asked what
    // is missing only after the last.
    for (Phone& phone : _phones) {
        Take(phone);
        MakeRoom();
    }
    // He may be asked on either, and the first must hear of the second's answer.
    for (Phone* phone : {&_phones[0], &_phones[1], &_phones[0]}) {
        if (!phone->IsUsed) continue;
        Take(*phone);
        StartGame();
        Settle();
        if (!IsDeleted()) {
            The<IDataSynchronizationService>().StartSynchronization();
            Settle();
        }
        LookIntoCloud();
        IsDeleted() ? JudgeDeletion() : JudgeVisit();
        End(false);
    }
    std::vector<Farm> farms;
    for (const auto& [user, farm] : _cloud) farms.push_back(farm);
    for (const std::string& fault : _ledger.MissingIn(farms)) Blame(fault);
    // Comes after the judging, because a new phone wipes out the old one's record.
    for (Phone& phone : _phones)
        if (phone.IsDeleted) BuyPhone(phone);
    Take(_phones[_random.Next(2)]);
}

// ---- What must hold ----

void Walk::Blame(const std::string& fault) {
    if (!std::ranges::count(Faults, fault)) Faults.push_back(fault);
    Diary.push_back("  !! " + fault);
}

void Walk::JudgeVisit() {
    // Heal visits the first phone twice, and once its profile is deleted the second visit must end
    // at the farewell again.
    if (_phone->IsDeleted) Blame("The farewell isn't for good");
    const int user = The<CredentialsService>().GetCurrentUserId();
    const Farm own = OwnFarm();
    if (!(own == _cloud[user]))
        Blame(Format("{0} has {1}, but profile {2} {3}", _phone->Name, own.Describe(), user,
                     _cloud[user].Describe()));
    for (const std::string& fault : _ledger.FaultsOf(own)) Blame(Format("{0}: {1}", own.Describe(), fault));
    if (const std::string open = Preferences::GetString(StoreKey, "{}"); open != "{}")
        Blame("unconfirmed payments: " + open);
    for (int profile : _phone->Deletions)
        if (_deleted.contains(profile)) Blame("he wasn't told that his profile is deleted");
}

void Walk::JudgeDeletion() {
    _phone->IsDeleted = true;
    const auto hasArrived = [&](int profile) { return _deleted.contains(profile); };
    // A phone that never asked for a deletion has an empty list, and is blamed as well.
    if (std::ranges::none_of(_phone->Deletions, hasArrived)) Blame("\"Profile deleted\", though it is not");
    // A deleted profile may be gone from _cloud, so its farm is looked up among the states last
    // seen.
    for (int profile : _phone->Deletions) _ledger.GiveUpFarm(_cloudBefore[profile].Name);
    for (Farm farm : {OwnFarm(), _phone->Farm}) {
        farm.Deeds.insert(farm.Payments.begin(), farm.Payments.end()); // he was told that they go, too
        GiveUpUnsaved(farm);
    }
}

/// What only a phone had, and has lost with the phone.
void Walk::GiveUpUnsaved(const Farm& farm) {
    for (const auto& [deed, gold] : farm.Deeds)
        if (_ledger.Knows(deed) &&
            std::ranges::none_of(_cloud, [&](const auto& copy) { return copy.second.Holds(deed); }))
            _ledger.GiveUp(deed);
}

void Walk::LookIntoCloud() {
    const int requests = Sandbox().CountOf("/v");
    // Skips the work unless there have been requests since the last look.
    if (std::exchange(_requests, requests) == requests) return;
    _cloud.clear();
    const JsonValue state = Sandbox().State();
    ReadJson(state.at("deletedProfiles"), _deleted);
    _shared.clear();
    for (const auto& [account, profiles] : state.at("boundProfiles").as_object())
        for (const JsonValue& profile : profiles.as_array()) _shared.insert(int(profile.as_int64()));
    for (const auto& [id, profile] : state.at("profiles").as_object()) {
        const JsonValue& copy = profile.at("copy");
        if (!copy.is_object()) continue;
        const int user = std::stoi(std::string(id));
        // A new version is put down to the phone in his hand, so this has to run before he takes
        // another.
        if (const int version = int(profile.at("version").as_int64()); _uploads[user].Version != version)
            _uploads[user] = {version, _phone->IsFull ? "" : _phone->Name}; // on a full disk it notes nothing
        const Farm farm = Farm::Of(copy.at("userData"));
        _cloud[user] = farm;
        Farm& before = _cloudBefore[user];
        if (before == farm) continue;
        // Once in the cloud, a payment is no longer promised, and a later choice can give it up
        // like a win.
        for (const auto& [payment, count] : farm.Payments) _ledger.Fulfil(payment);
        if (!before.Name.empty() && before.Name != farm.Name)
            Blame(Format("{0} has gone to the profile of {1}", farm.Describe(), before.Describe()));
        // The first profile with a farm is its home. If Ash is at home in 1 and turns up in 7
        // after device.json was lost, that uses up the stray mark, and a further profile is a
        // fault.
        if (before.Name.empty() && !farm.Name.empty() && !_homes.try_emplace(farm.Name, user).second &&
            !_phone->Strays.erase(farm.Name))
            Blame(Format("{0} has gone to another profile", farm.Describe()));
        before = farm;
        // Old states are kept as well, since the question may show one, and Decide asks whether
        // any copy has ever held a payment.
        _copies.push_back(farm);
    }
}

void Walk::WatchStore() {
    if (!IsRunning()) return;
    const std::string payments = Preferences::GetString(StoreKey, "{}");
    if (std::exchange(_payments, payments) == payments) return;
    std::map<std::string, std::string> products;
    ReadJson(ParseJson(payments), products);
    for (const auto& [payment, product] : products) {
        if (_ledger.Knows(payment)) continue;
        const int gold =
            product == PackageContents::VaultProduct
                ? _boxCoins
                : The<IPaymentService>().PaymentConfig().ContentCount(product, ContentType::Gold);
        Tell(Format("has paid {0} for {1} gold", payment, gold));
        _ledger.Enter(payment, Player().playerData.PlayerName(), gold);
        // Paid before the question is settled, it is his whichever farm he takes.
        if (_phone->WasAsked || IsAsked()) _ledger.Promise(payment);
    }
}

Farm Walk::OwnFarm() const { return Farm::Of(Player().ReportedState()); }

std::optional<Farm> Walk::OfferedFarm() {
    const std::string gold = TextOf("SyncWindow/Cloud/Gold/Count"), own = OwnFarm().Name;
    std::optional<Farm> offered;
    // A later copy replaces an earlier one with the same gold, but another farm's copy never
    // replaces one of his own farm.
    for (const Farm& copy : _copies)
        if (std::to_string(copy.Gold) == gold && (!offered || copy.Name == own || offered->Name != own))
            offered = copy;
    return offered;
}

} // namespace Tallow
