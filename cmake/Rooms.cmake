# What every target of ours is compiled with, and the two words with which the build is written:
# room(...) for a library made of all sources in a folder, program(...) for an executable.
# A room OF_OBJECTS is linked whole: its files may register themselves without anybody naming them.

find_program(CCACHE ccache)
if(CCACHE)
    # Precompiled headers need these allowances; the base folder lets several checkouts share one cache. What follows
    # -Xclang is the place of the precompiled header, another in each of them; its content counts by the sum below.
    set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env
        CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
        CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_PCH_EXTSUM=1
        CCACHE_IGNOREOPTIONS=-Xclang ${CCACHE})
endif()

add_library(ours INTERFACE)
target_include_directories(ours INTERFACE ${CMAKE_SOURCE_DIR})
target_compile_options(ours INTERFACE -Wall -Wextra -Wpedantic -Wshadow -Wnon-virtual-dtor -Woverloaded-virtual
    -Werror -Wno-missing-field-initializers
    "SHELL:-Xclang -fno-pch-timestamp")
target_compile_definitions(ours INTERFACE QT_NO_CAST_TO_ASCII QT_NO_KEYWORDS QT_NO_FOREACH)
if(QIRO_SANITIZE)
    target_compile_options(ours INTERFACE -fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
    target_link_options(ours INTERFACE -fsanitize=address,undefined)
endif()

# All targets share one precompiled header, so all see the same Qt modules. Nothing of ours needs moc.
target_link_libraries(ours INTERFACE Qt6::Quick Qt6::Svg Qt6::Network Qt6::Sql)
add_library(precompiled STATIC ${CMAKE_SOURCE_DIR}/cmake/empty.cpp)
target_link_libraries(precompiled PRIVATE ours)
target_precompile_headers(precompiled PRIVATE ${CMAKE_SOURCE_DIR}/cmake/Precompiled.h)
# It names the files of its own checkout, so the cache must not hand it to another.
set_target_properties(precompiled PROPERTIES CXX_COMPILER_LAUNCHER "")

# The precompiled header is large and differs from checkout to checkout. What it is made of says the same in one line,
# which the cache reads in its place.
file(READ cmake/Precompiled.h precompiled)
string(SHA256 precompiled "${precompiled} ${CMAKE_CXX_COMPILER_VERSION} ${Qt6_VERSION} ${CMAKE_BUILD_TYPE} ${CMAKE_CXX_FLAGS} ${QIRO_SANITIZE}")
file(CONFIGURE OUTPUT CMakeFiles/precompiled.dir/cmake_pch.hxx.pch.sum CONTENT "${precompiled}\n")

function(our_target name)
    target_link_libraries(${name} PUBLIC ours ${ARGN})
    target_precompile_headers(${name} REUSE_FROM precompiled)
endfunction()

function(room name)
    cmake_parse_arguments(PARSE_ARGV 1 ROOM "OF_OBJECTS" "FOLDER" "USES;WITHOUT")
    if(NOT ROOM_FOLDER)
        set(ROOM_FOLDER ${name})
    endif()
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${ROOM_FOLDER}/*.cpp ${ROOM_FOLDER}/*.h)
    list(TRANSFORM ROOM_WITHOUT PREPEND ${CMAKE_CURRENT_SOURCE_DIR}/)
    if(ROOM_WITHOUT)
        list(REMOVE_ITEM sources ${ROOM_WITHOUT})
    endif()
    if(ROOM_OF_OBJECTS)
        set(kind OBJECT)
    else()
        set(kind STATIC)
    endif()
    add_library(${name} ${kind} ${sources} ${CMAKE_SOURCE_DIR}/cmake/empty.cpp)
    our_target(${name} ${ROOM_USES})
endfunction()

function(program name)
    cmake_parse_arguments(PARSE_ARGV 1 PROGRAM "" "" "USES")
    add_executable(${name} ${PROGRAM_UNPARSED_ARGUMENTS})
    our_target(${name} ${PROGRAM_USES})
endfunction()
