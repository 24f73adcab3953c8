# The rules of the build: compilers, packages, and what a library of the house is.
include(${CMAKE_CURRENT_LIST_DIR}/Units.cmake)

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_ENABLE_EXPORTS ON) # stack texts name functions
set(CMAKE_LINK_DEPENDS_NO_SHARED ON)
set(CMAKE_LIBRARY_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/lib)

find_program(CCACHE ccache)
if(CCACHE)
    set(CMAKE_CXX_COMPILER_LAUNCHER ${CCACHE})
endif()

# The game is one program. Its tests share the libraries instead, and the linker refuses a library that
# reaches for a later one.
set(CMAKE_CXX_FLAGS_RELEASE "-O2")
set(CMAKE_CXX_FLAGS_CHECK "-gline-tables-only -fPIC -fno-semantic-interposition -fvisibility-inlines-hidden \
-fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer \
-fno-sanitize=null,alignment,object-size,pointer-overflow") # half the code; a bad pointer is caught at its use
set(CMAKE_CXX_FLAGS_FUZZ "${CMAKE_CXX_FLAGS_CHECK} -O1 -fsanitize=fuzzer-no-link")
execute_process(COMMAND ${CMAKE_CXX_COMPILER} -print-file-name=lib/linux OUTPUT_VARIABLE runtimes
                OUTPUT_STRIP_TRAILING_WHITESPACE)
set(CMAKE_EXE_LINKER_FLAGS_CHECK "-shared-libsan -Wl,--no-as-needed,-rpath,${runtimes}")
set(CMAKE_SHARED_LINKER_FLAGS_CHECK "${CMAKE_EXE_LINKER_FLAGS_CHECK} -Wl,--no-undefined")
if(CMAKE_BUILD_TYPE STREQUAL Check)
    set(BUILD_SHARED_LIBS ON)
    set(CMAKE_CXX_COMPILE_OPTIONS_PIC) # it is among the flags of all
    set(BASE_OPTIONS -O1) # tests spend their time in the base; the features above it are what changes
endif()
add_link_options(-fuse-ld=lld)
add_compile_options(-pthread -ffp-contract=off -Wall -Wextra -Werror -Wno-missing-field-initializers
                    -Wno-missing-designated-field-initializers -Wno-unused-parameter -Wno-unused-lambda-capture
                    -Wno-inconsistent-missing-override -Wno-missing-braces -Wno-potentially-evaluated-expression
                    -Wno-delete-non-abstract-non-virtual-dtor -Wno-deprecated-declarations # of the standard library
                    "SHELL:-Xclang -fno-pch-timestamp")
add_compile_definitions(BOOST_ALL_NO_LIB)
# Objects of the compiler's cache serve every checkout, so what they know of the sources begins at its root.
add_compile_options(-I../.. -ffile-prefix-map=../../= -fdebug-compilation-dir=.)

find_package(Threads REQUIRED)
find_package(OpenSSL REQUIRED)
find_package(CURL REQUIRED)
find_package(GTest REQUIRED)
find_package(benchmark REQUIRED)
find_package(PkgConfig REQUIRED)
pkg_check_modules(SDL REQUIRED IMPORTED_TARGET sdl2 SDL2_image freetype2 harfbuzz glesv2)
pkg_check_modules(LOG4CXX REQUIRED IMPORTED_TARGET liblog4cxx)
pkg_check_modules(ZIP REQUIRED IMPORTED_TARGET libzip)
# The same for every file, or the precompiled header would not fit it.
add_compile_options(${SDL_CFLAGS_OTHER} -DGTEST_HAS_PTHREAD=1)

set(SAVES_PASSPHRASE "Qm7Tz!wRk2Hx8Pv?Yc4Ng&Lb9Ue%Jd3Wa*Ks6Fo+Bt1Zr#y" CACHE STRING
    "What the developers' save files are enciphered with; only its first 16 bytes count")
file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/SavesPassphrase.cpp CONTENT [[
namespace Tallow::Places {
extern const char* const SavesPassphrase = R"passphrase(${SAVES_PASSPHRASE})passphrase";
}
]])
# Apart, so that all that is compiled is the same in every checkout.
add_library(places OBJECT ${CMAKE_SOURCE_DIR}/cmake/Places.cpp ${CMAKE_BINARY_DIR}/SavesPassphrase.cpp)
target_compile_definitions(places PRIVATE SOURCE_FOLDER="${CMAKE_SOURCE_DIR}" BUILD_FOLDER="${CMAKE_BINARY_DIR}")

set(CORE_PACKAGES places boost_json Threads::Threads dl)
set(PLATFORM_PACKAGES PkgConfig::SDL)
set(FRAMEWORK_PACKAGES PkgConfig::LOG4CXX CURL::libcurl)
set(DATA_PACKAGES OpenSSL::Crypto PkgConfig::ZIP)

# house_precompiled(NAME HEADER...)
# A precompiled header holds the paths of its checkout, so the compiler cache goes by the headers in it instead.
set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -Xclang -include-pch -Xclang <PCH_FILE>) # no path that the cache would keep
if(FILES_PER_UNIT EQUAL 1) # an editor reads the headers themselves: nobody precompiles them for it
    set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -include <PCH_HEADER>)
endif()
function(house_precompiled name)
    add_library(${name} OBJECT EXCLUDE_FROM_ALL ${CMAKE_BINARY_DIR}/units/Nothing.cpp)
    set_target_properties(${name} PROPERTIES CXX_COMPILER_LAUNCHER "")
    list(TRANSFORM ARGN REPLACE ".+" "<\\0>" OUTPUT_VARIABLE headers)
    target_precompile_headers(${name} PRIVATE ${headers})
    file(CONFIGURE OUTPUT CMakeFiles/${name}.dir/cmake_pch.hxx.pch.sum CONTENT "${name}")
endfunction()
file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/units/Nothing.cpp CONTENT "")
house_precompiled(for_base cmake/Precompiled.h)
house_precompiled(for_base_tests cmake/Precompiled.h gmock/gmock.h)
house_precompiled(for_features cmake/Precompiled.h cmake/PrecompiledBase.h)
house_precompiled(for_feature_tests cmake/Precompiled.h cmake/PrecompiledBase.h gmock/gmock.h)
target_compile_options(for_base PRIVATE ${BASE_OPTIONS})

# house_compile(TARGET PRECOMPILED)
function(house_compile target precompiled)
    target_precompile_headers(${target} REUSE_FROM ${precompiled})
    if(precompiled STREQUAL for_base)
        target_compile_options(${target} PRIVATE ${BASE_OPTIONS})
    endif()
endfunction()

add_library(test_folder OBJECT EXCLUDE_FROM_ALL ${CMAKE_SOURCE_DIR}/tests/DataFolder.cpp)
target_link_libraries(test_folder PUBLIC GTest::gmock)

enable_testing()

# Component classes register themselves, so programs link the libraries of the house whole.
function(house_link target)
    foreach(library ${ARGN})
        if(library IN_LIST HOUSE_LIBRARIES AND NOT BUILD_SHARED_LIBS)
            target_link_libraries(${target} PUBLIC "$<LINK_LIBRARY:WHOLE_ARCHIVE,${library}>")
        else()
            target_link_libraries(${target} PUBLIC ${library})
        endif()
    endforeach()
endfunction()

# house_tests(NAME FOLDER [SHARDS COUNT] [WITHOUT FOLDER...] LINKS LIBRARY...)
# The sources below tests/FOLDER make the program NAME_tests, run in that many parts side by side.
function(house_tests name folder)
    cmake_parse_arguments(ARG "" "SHARDS" "WITHOUT;LINKS" ${ARGN})
    house_sources(sources tests/${folder} WITHOUT ${ARG_WITHOUT})
    if(NOT sources)
        return()
    endif()
    add_executable(${name}_tests ${sources})
    house_link(${name}_tests ${ARG_LINKS} test_folder GTest::gtest_main)
    house_compile(${name}_tests ${FOR_TESTS})
    if(NOT ARG_SHARDS)
        set(ARG_SHARDS 1)
    endif()
    foreach(shard RANGE 1 ${ARG_SHARDS})
        add_test(NAME ${name}_${shard}
                 COMMAND ${CMAKE_SOURCE_DIR}/tools/test --built $<TARGET_FILE:${name}_tests> --gtest_brief=1)
        math(EXPR index "${shard} - 1")
        set_tests_properties(${name}_${shard} PROPERTIES COST ${ARG_SHARDS}
                             ENVIRONMENT "GTEST_TOTAL_SHARDS=${ARG_SHARDS};GTEST_SHARD_INDEX=${index}")
    endforeach()
endfunction()

# house_library(NAME FOLDER [SHARDS COUNT] [WITHOUT FOLDER...] LINKS LIBRARY... [TESTS_LINK LIBRARY...])
# All sources below FOLDER make the library NAME, those below tests/FOLDER its tests.
function(house_library name folder)
    cmake_parse_arguments(ARG "" "SHARDS" "WITHOUT;LINKS;TESTS_LINK" ${ARGN})
    house_sources(sources ${folder} WITHOUT ${ARG_WITHOUT})
    add_library(${name} ${sources} ${CMAKE_BINARY_DIR}/units/Nothing.cpp)
    set_target_properties(${name} PROPERTIES DEFINE_SYMBOL "" OUTPUT_NAME tallow_${name})
    house_compile(${name} ${FOR_CODE})
    house_link(${name} ${ARG_LINKS})
    list(APPEND HOUSE_LIBRARIES ${name})
    set(HOUSE_LIBRARIES ${HOUSE_LIBRARIES} PARENT_SCOPE)
    house_tests(${name} ${folder} SHARDS ${ARG_SHARDS} WITHOUT ${ARG_WITHOUT} LINKS ${ARG_TESTS_LINK} ${name})
endfunction()

# house_program(NAME FOLDER LIBRARY...)
# Everything below FOLDER is one program that links the whole game.
function(house_program name folder)
    house_sources(sources ${folder})
    if(sources)
        add_executable(${name} ${sources})
        house_compile(${name} ${FOR_CODE})
        house_link(${name} ${ARGN} app)
    endif()
endfunction()

# house_fuzzer(NAME LIBRARY [SOURCE...]): the harness tests/fuzz/NAME.cpp, for what that library reads.
function(house_fuzzer name library)
    add_executable(fuzz_${name} EXCLUDE_FROM_ALL ${CMAKE_SOURCE_DIR}/tests/fuzz/${name}.cpp ${ARGN})
    target_link_libraries(fuzz_${name} PRIVATE ${library})
    target_link_options(fuzz_${name} PRIVATE -fsanitize=fuzzer)
    target_compile_options(fuzz_${name} PRIVATE "SHELL:-include cmake/Precompiled.h -include platform/core/Json.h")
endfunction()
