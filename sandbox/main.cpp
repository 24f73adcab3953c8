#include "sandbox/Content.h"
#include "sandbox/Server.h"

#include <iostream>
#include <sys/stat.h>

/// Prints its address and serves until its standard input closes: however its starter ends, it ends too.
int main(int count, char** arguments) try {
    bool isControlled = count == 3 && std::string_view(arguments[2]) == "--control";
    if (count != 2 + isControlled || arguments[1][0] == '-') {
        std::cerr << "sandbox FOLDER [--control]\n";
        return 2;
    }
    umask(077);
    Sandbox::Content::Get(); // what is wrong with it shows now
    Sandbox::Server server(arguments[1], isControlled);
    std::cout << server.Bind() << std::endl;
    std::thread([&] { server.Serve(); }).detach();
    std::cin.ignore(std::numeric_limits<std::streamsize>::max());
    server.Exit();
} catch (const std::exception& error) {
    std::cerr << "The sandbox can't start, so there is no server: " << error.what() << "\n";
    return 1;
}
