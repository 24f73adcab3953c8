#pragma once
#include "sandbox/Basics.h"

namespace Sandbox {

enum class FaultKind {
    Error,      // an error envelope with the code
    BadGateway, // a 502 page
    Answer,     // the body in place of the real one: junk, or whatever a test wants read
    Silence,
    CutBefore, // the connection breaks before the work is done
    CutAfter,  // or after it
    Decline,   // an upload is not taken
    Damage,    // bytes in the middle of the answer are changed
};
BOOST_DESCRIBE_ENUM(FaultKind, Error, BadGateway, Answer, Silence, CutBefore, CutAfter, Decline, Damage)

/// Goes wrong with the next `count` requests whose path holds that text.
struct Fault {
    std::string path;
    FaultKind kind = FaultKind::Error;
    int count = 1, code = 0;
    std::string body;
};
BOOST_DESCRIBE_STRUCT(Fault, (), (path, kind, count, code, body))

/// What tests have told the sandbox to get wrong.
struct Faults {
    std::vector<Fault> waiting;
    bool isBanned = false;
    std::string lastVersion;

    std::optional<Fault> TakeFor(const std::string& path) {
        for (Fault& fault : waiting)
            if (fault.count > 0 && path.find(fault.path) != std::string::npos) return --fault.count, fault;
        return {};
    }
};

} // namespace Sandbox
