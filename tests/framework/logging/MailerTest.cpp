/*
 * Plays a mail server that offers a login but no STARTTLS, and checks that the mailer gives up
 * after its EHLO, with at most a QUIT, so that neither password nor addresses are sent in the
 * open.
 */
#include "framework/logging/Mailer.h"
#include "tests/framework/Listener.h"
#include <gmock/gmock.h>

using namespace Tallow;

TEST(Mailer, TellsNothingToAServerThatCantEncrypt) {
    Listener server;
    Task<> sending =
        Mailer::Send({.Host = "127.0.0.1", .Sender = "ada@farm", .Password = "secret", .Port = server.Port()},
                     {.Subject = "Help", .To = {"bob@farm"}});
    std::string heard = server.Serve({{"", "220 Hello\r\n"}, {"\r\n", "250-Hello\r\n250 AUTH PLAIN\r\n"}});
    while (!sending.IsDone()) FrameLoop::Step(0.01);
    EXPECT_THROW(sending.Result(), Exception);
    EXPECT_THAT(heard, testing::MatchesRegex("EHLO [^\r]*\r\n(QUIT\r\n)?"));
}
