# Compiler and linker flags. The build types: Play (the players' program), Check (tests under the address and
# undefined-behaviour sanitizers), Threads (tests under the thread sanitizer).

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_CXX_SCAN_FOR_MODULES OFF)
set(CMAKE_POSITION_INDEPENDENT_CODE ON)

set(CMAKE_CXX_FLAGS_PLAY "-O2 -g1")
set(CMAKE_C_FLAGS_PLAY "-O2 -g1")
set(ashvane_sanitized "-O1 -g1 -fno-omit-frame-pointer -fsanitize=address,undefined -fno-sanitize-recover=undefined")
set(CMAKE_CXX_FLAGS_CHECK "${ashvane_sanitized}")
set(CMAKE_C_FLAGS_CHECK "${ashvane_sanitized}")
set(CMAKE_EXE_LINKER_FLAGS_CHECK "-fsanitize=address,undefined")
set(CMAKE_SHARED_LINKER_FLAGS_CHECK "-fsanitize=address,undefined")
set(CMAKE_CXX_FLAGS_THREADS "-O1 -g1 -fsanitize=thread")
set(CMAKE_C_FLAGS_THREADS "-O1 -g1 -fsanitize=thread")
set(CMAKE_EXE_LINKER_FLAGS_THREADS "-fsanitize=thread")
set(CMAKE_SHARED_LINKER_FLAGS_THREADS "-fsanitize=thread")

# The game's rules depend on exact single-precision results and on NaN, so arithmetic must not be fused or reordered.
add_compile_options(-ffp-contract=off)
add_link_options(-fuse-ld=mold)

# Some packages ask for this option, and a precompiled header only fits sources that are compiled with the same options.
add_compile_options(-pthread)

# Object files contain no time stamps and no absolute paths, so that checkouts in different folders share ccache's results.
set(CMAKE_C_COMPILER_LAUNCHER "${CMAKE_SOURCE_DIR}/cmake/compile")
set(CMAKE_CXX_COMPILER_LAUNCHER "${CMAKE_SOURCE_DIR}/cmake/compile")
add_compile_options("SHELL:-Xclang -fno-pch-timestamp" "SHELL:-Xclang -isysroot -Xclang \"${CMAKE_BINARY_DIR}\""
    -fdebug-compilation-dir=. -fdiagnostics-absolute-paths)

# Float division by zero and float-to-int of huge values have defined results where the game uses them.
# Deprecation warnings are off because the standard library's own stable_sort causes them.
set(ashvane_warnings -Wall -Wextra -Wpedantic -Wno-missing-field-initializers -Wno-unused-parameter
    -Wno-deprecated-declarations -Werror)

# Functions of the game's own folders begin with space for a jump, so that a signed patch can replace them. Those that a
# source exports aren't inlined there, so that few others must be replaced with them.
set(ashvane_patchable -fpatchable-function-entry=16 -fsemantic-interposition -fvisibility-inlines-hidden)
