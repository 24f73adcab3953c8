# The rules of the build: compilers, packages, and what a library of the house is.

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_ENABLE_EXPORTS ON) # stack texts name functions

find_program(CCACHE ccache)
if(CCACHE)
    set(CMAKE_CXX_COMPILER_LAUNCHER ${CCACHE})
endif()

set(CMAKE_CXX_FLAGS_RELEASE "-O2")
set(CMAKE_CXX_FLAGS_CHECK "-O1 -g1 -fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer")
set(CMAKE_EXE_LINKER_FLAGS_CHECK "-fsanitize=address,undefined")
add_compile_options(-Wall -Wextra -Werror -Wno-missing-field-initializers -Wno-unused-parameter)
add_compile_definitions(BOOST_ALL_NO_LIB)
set_source_files_properties(${CMAKE_SOURCE_DIR}/platform/core/Files.cpp PROPERTIES COMPILE_DEFINITIONS
    "TALLOWMERE_SOURCE=\"${CMAKE_SOURCE_DIR}\";TALLOWMERE_BUILD=\"${CMAKE_BINARY_DIR}\"")
include_directories(${CMAKE_SOURCE_DIR})

find_package(Threads REQUIRED)
find_package(OpenSSL REQUIRED)
find_package(CURL REQUIRED)
find_package(GTest REQUIRED)
find_package(benchmark REQUIRED)
find_package(PkgConfig REQUIRED)
pkg_check_modules(SDL REQUIRED IMPORTED_TARGET sdl2 SDL2_image SDL2_mixer freetype2 harfbuzz glesv2)
pkg_check_modules(LOG4CXX REQUIRED IMPORTED_TARGET liblog4cxx)
pkg_check_modules(ZIP REQUIRED IMPORTED_TARGET libzip)

set(CORE_PACKAGES boost_json Threads::Threads dl)
set(PLATFORM_PACKAGES PkgConfig::SDL)
set(FRAMEWORK_PACKAGES PkgConfig::LOG4CXX CURL::libcurl)
set(DATA_PACKAGES OpenSSL::Crypto PkgConfig::ZIP)

enable_testing()

# Component classes register themselves, so programs link the libraries of the house whole.
function(house_link target)
    foreach(library ${ARGN})
        if(library IN_LIST HOUSE_LIBRARIES)
            target_link_libraries(${target} PUBLIC "$<LINK_LIBRARY:WHOLE_ARCHIVE,${library}>")
        else()
            target_link_libraries(${target} PUBLIC ${library})
        endif()
    endforeach()
endfunction()

# Runs the program NAME_tests as the test NAME.
function(house_test name)
    add_test(NAME ${name} COMMAND ${name}_tests --gtest_brief=1 WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
    set_tests_properties(${name} PROPERTIES ENVIRONMENT
        "SDL_VIDEODRIVER=offscreen;SDL_AUDIODRIVER=dummy;LSAN_OPTIONS=suppressions=${CMAKE_SOURCE_DIR}/cmake/leaks.txt;UBSAN_OPTIONS=print_stacktrace=1")
endfunction()

# house_library(NAME FOLDER [WITHOUT FOLDER...] LINKS LIBRARY...)
# All sources below FOLDER make the library NAME, those below tests/FOLDER its tests.
function(house_library name folder)
    cmake_parse_arguments(ARG "" "" "WITHOUT;LINKS" ${ARGN})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
    file(GLOB_RECURSE tests CONFIGURE_DEPENDS tests/${folder}/*.cpp)
    foreach(other ${ARG_WITHOUT})
        list(FILTER sources EXCLUDE REGEX "/${other}/")
        list(FILTER tests EXCLUDE REGEX "/${other}/")
    endforeach()
    if(NOT sources)
        return()
    endif()

    add_library(${name} STATIC ${sources})
    set(HOUSE_LIBRARIES ${HOUSE_LIBRARIES} ${name} PARENT_SCOPE)
    house_link(${name} ${ARG_LINKS})
    target_precompile_headers(${name} PRIVATE <cmake/Precompiled.h>)
    if(tests)
        add_executable(${name}_tests ${tests} tests/DataFolder.cpp)
        set(HOUSE_LIBRARIES ${HOUSE_LIBRARIES} ${name})
        house_link(${name}_tests ${name} GTest::gmock GTest::gtest_main)
        target_precompile_headers(${name}_tests PRIVATE <cmake/Precompiled.h> <gtest/gtest.h>)
        house_test(${name})
    endif()
endfunction()

# house_program(NAME FOLDER LIBRARY...)
# Everything below FOLDER is one program that links every library there is.
function(house_program name folder)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
    if(NOT sources)
        return()
    endif()
    add_executable(${name} ${sources})
    list(REVERSE HOUSE_LIBRARIES) # dependents first, else some are linked twice
    house_link(${name} ${HOUSE_LIBRARIES} ${ARGN})
endfunction()
