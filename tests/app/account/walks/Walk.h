#pragma once
#include "platform/core/Random.h"
#include "tests/app/account/walks/Ledger.h"
#include "tests/driver/Driver.h"
#include "tests/driver/TestSandbox.h"

namespace Tallow {

/// A player with two phones, who does at random whatever may touch his account, while servers, disks and
/// batteries fail. The same seed does the same.
class Walk : public Driver {
public:
    Walk();

    struct Deed {
        std::string What;
        int Seed = 1;
    };
    /// Each leg is a few random deeds; then all heals, and he visits his farms until nothing is open. It ends
    /// at the first fault.
    void Play(int seed, int legs);
    /// The same deeds again, or some of them; one that isn't possible is left out.
    void Repeat(const std::vector<Deed>& deeds);

    std::vector<Deed> Done;
    /// What he has lost, or was given twice, and what went to a wrong place.
    std::vector<std::string> Faults;
    /// What he has done, a line each.
    std::vector<std::string> Diary;

private:
    struct Phone {
        std::string Name;
        std::string Payments = "{}"; // the store has a memory of its own
        Tallow::Farm Farm;           // as it was saved last
        bool IsFull = false, WasAsked = false, IsUsed = false, IsDeleted = false;
        std::vector<int> Deletions;   // profiles that he has wished away
        std::set<std::string> Strays; // farms whose credentials it has lost: another profile may get them
    };
    /// What he can do now.
    enum Moment {
        Off = 1,
        Title = 2,
        Town = 4,
        Question = 8,
        Busy = 16,
        On = Title | Town | Question | Busy,
        Any = Off | On
    };
    struct Step {
        std::string_view Name;
        int Weight;
        int When; // moments
        void (Walk::*Do)();
    };
    static const Step Steps[];
    static constexpr int Seeds = 1'000'000;

    // The game
    void StartGame();
    void EnterTownFromTitle();
    void QuitGame();
    void LoseBattery();
    void TakeOtherPhone();
    void Wait();
    // The town
    void Win();
    void WinElsewhere();
    void PayForGold();
    void PayForBox();
    void UseHedgerow();
    void UseLatchkey();
    void Delete();
    // The question which farm counts
    void TakeCloud();
    void KeepDevice();
    // The world
    void BeginOutage();
    void EndOutage();
    void LoseNextAnswer();
    void LoseUploads();
    void SlowServer();
    void VoidTokens();
    void RevokeSignIns();
    void FillDisk();
    void MakeRoom();
    void LoseDeviceFile();

    void BuyPhone(Phone& phone);
    void ShareAccount();
    std::string Choose(Random& random);
    void Do(const Deed& deed);
    void SignIn(const std::string& account);
    void AnswerNetwork(const std::string& label);
    Moment Now();
    void Tell(const std::string& deed);
    void Take(Phone& phone);
    void End(bool isKilled);
    void Decide(const std::string& panel);
    void Buy(std::string_view product);
    void Tidy();
    void Settle();
    void Heal();
    /// The profiles' copies now, and whether each farm is where it belongs.
    void LookIntoCloud();
    void WatchStore();
    Farm OwnFarm() const;
    std::optional<Farm> OfferedFarm();
    static bool IsDeleted();
    void Notice();
    void Blame(const std::string& fault);
    void JudgeVisit();
    void JudgeDeletion();
    void GiveUpUnsaved(const Farm& farm);

    Random _random{1};
    Ledger _ledger;
    Phone _phones[2];
    Phone* _phone = _phones;
    bool _isOffline = false;
    int _bought = 0, _deeds = 0, _requests = 0, _boxCoins = 0;
    std::map<int, Farm> _cloud, _cloudBefore; // by profile; the latter knows deleted ones, too
    struct Upload {
        int Version = 0;
        std::string Phone; // that made it, if it still knows
    };
    std::map<int, Upload> _uploads;    // the last one to each profile
    std::vector<Farm> _copies;         // all that were ever there
    std::map<std::string, int> _homes; // of each farm
    std::set<int> _deleted, _shared;   // profiles; the latter are bound to an account
    std::string _payments;
    Subscription _store;
};

} // namespace Tallow
