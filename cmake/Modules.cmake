# One call per folder of src/: a library, and the folder's tests from the same place below tests/.
#
#   ashvane_module(engine_loop DEPENDS engine_base LIBRARIES fmt::fmt)
#
# DEPENDS    modules whose headers this module may include
# LIBRARIES  outside libraries, for the module's sources only
# GAME       the module belongs to the game itself: patches can replace its functions
# OBJECT     always linked completely, for code that is only found by name at run time
# EXCEPT     sources of the folder that belong to a program instead
# KINDS      name of the generated function that registers the kinds of the folder's sources (see engine/data/Kinds.h)

find_package(fmt REQUIRED)
find_package(Python3 REQUIRED COMPONENTS Interpreter)

# Standard headers, compiled once for each set of flags.
#
#   precompiled(engine Precompiled.h LIBRARIES fmt::fmt OPTIONS -O0)
function(precompiled kind file)
    cmake_parse_arguments(PARSE_ARGV 2 precompiled "" "" "LIBRARIES;OPTIONS")
    add_library(precompiled_${kind} OBJECT "${CMAKE_SOURCE_DIR}/cmake/Precompiled.cpp")
    file(RELATIVE_PATH header "${CMAKE_CURRENT_BINARY_DIR}/CMakeFiles/precompiled_${kind}.dir"
        "${CMAKE_SOURCE_DIR}/cmake/${file}")
    target_precompile_headers(precompiled_${kind} PRIVATE "\"${header}\"")
    target_link_libraries(precompiled_${kind} PRIVATE fmt::fmt ${precompiled_LIBRARIES})
    target_compile_options(precompiled_${kind} PRIVATE ${ashvane_warnings} "SHELL:-Xclang -relocatable-pch"
        ${precompiled_OPTIONS})
endfunction()
precompiled(engine Precompiled.h)
precompiled(game Precompiled.h OPTIONS ${ashvane_patchable})

function(ashvane_module name)
    cmake_parse_arguments(PARSE_ARGV 1 module "GAME;OBJECT" "KINDS" "DEPENDS;LIBRARIES;EXCEPT")
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS "${CMAKE_CURRENT_SOURCE_DIR}/*.cpp")
    list(TRANSFORM module_EXCEPT PREPEND "${CMAKE_CURRENT_SOURCE_DIR}/")
    list(REMOVE_ITEM sources ${module_EXCEPT})
    file(GLOB_RECURSE headers CONFIGURE_DEPENDS "${CMAKE_CURRENT_SOURCE_DIR}/*.h")
    if(module_KINDS)
        set(kinds "${CMAKE_CURRENT_BINARY_DIR}/${module_KINDS}.cpp")
        add_custom_command(OUTPUT "${kinds}"
            COMMAND "${Python3_EXECUTABLE}" "${CMAKE_SOURCE_DIR}/cmake/collect_kinds.py" ${module_KINDS} "${kinds}" ${sources}
            DEPENDS "${CMAKE_SOURCE_DIR}/cmake/collect_kinds.py" ${sources}
            COMMENT "Collecting the kinds of ${name}" VERBATIM)
        list(APPEND sources "${kinds}")
    endif()
    if(NOT sources)
        set(sources "${CMAKE_SOURCE_DIR}/cmake/Precompiled.cpp")
    endif()
    if(module_OBJECT)
        add_library(${name} OBJECT ${sources})
    else()
        add_library(${name} STATIC ${sources})
    endif()
    target_sources(${name} PUBLIC FILE_SET HEADERS BASE_DIRS "${CMAKE_SOURCE_DIR}/src" FILES ${headers})
    set_target_properties(${name} PROPERTIES VERIFY_INTERFACE_HEADER_SETS ON)
    target_link_libraries(${name} PUBLIC ${module_DEPENDS} PRIVATE ${module_LIBRARIES} fmt::fmt)
    target_compile_options(${name} PRIVATE ${ashvane_warnings})
    if(module_GAME)
        target_compile_options(${name} PRIVATE ${ashvane_patchable})
        target_precompile_headers(${name} REUSE_FROM precompiled_game)
    else()
        target_precompile_headers(${name} REUSE_FROM precompiled_engine)
    endif()
    set_property(GLOBAL APPEND PROPERTY ashvane_modules ${name})
    add_dependencies(${name} order_of_folders)
endfunction()

# ashvane_ring(battle levels): modules that include each other. Linking one of them links all.
function(ashvane_ring)
    foreach(module IN LISTS ARGN)
        set(others ${ARGN})
        list(REMOVE_ITEM others ${module})
        target_link_libraries(${module} PUBLIC ${others})
    endforeach()
endfunction()

# Programs share the libraries' precompiled headers, so they are compiled the same way: -fPIC, not CMake's -fPIE.
# They export their functions, so that stack traces have names. The second argument names another precompiled header.
function(ashvane_program name)
    set(headers ${ARGN} precompiled_engine)
    list(GET headers 0 headers)
    target_compile_options(${name} PRIVATE ${ashvane_warnings} -fPIC)
    set_target_properties(${name} PROPERTIES POSITION_INDEPENDENT_CODE OFF ENABLE_EXPORTS ON)
    target_precompile_headers(${name} REUSE_FROM ${headers})
endfunction()

# Keeps the program's sources beside it: tools/build_patch finds out what a patch changes.
function(ashvane_takes_patches name)
    add_custom_command(TARGET ${name} POST_BUILD
        COMMAND "${CMAKE_COMMAND}" -E tar cf "$<TARGET_FILE:${name}>.sources.tar" src tests
        WORKING_DIRECTORY "${CMAKE_SOURCE_DIR}" VERBATIM)
endfunction()

# ashvane_tests(engine_loop [DRAWS] [USES module...] [LIBRARIES library...]): the tests in and below this folder.
# DRAWS: the tests open a window or draw. Leaks of the graphics libraries are then not reported.
function(ashvane_tests name)
    cmake_parse_arguments(PARSE_ARGV 1 tests "DRAWS" "" "USES;LIBRARIES")
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS "${CMAKE_CURRENT_SOURCE_DIR}/*Test.cpp")
    if(NOT sources)
        return()
    endif()
    add_executable(${name}_tests ${sources})
    target_link_libraries(${name}_tests PRIVATE ${name} ${tests_USES} test_support ${tests_LIBRARIES} fmt::fmt)
    ashvane_program(${name}_tests precompiled_tests)
    target_compile_options(${name}_tests PRIVATE ${ashvane_quickly_compiled})
    set(properties TIMEOUT 300)
    if(tests_DRAWS)
        list(APPEND properties ENVIRONMENT_MODIFICATION "ASAN_OPTIONS=string_append::detect_leaks=0")
    endif()
    gtest_discover_tests(${name}_tests DISCOVERY_MODE PRE_TEST DISCOVERY_TIMEOUT 60 TEST_PREFIX "${name}: "
        WORKING_DIRECTORY "${CMAKE_SOURCE_DIR}" PROPERTIES ${properties})
endfunction()

# ashvane_fuzzer(engine_data_json_fuzzer JsonFuzzer.cpp engine_data): a fuzzer that runs for some seconds as a test. It
# starts from the example next to its source, if there is one: JsonFuzzer.json.
function(ashvane_fuzzer name source)
    if(NOT CMAKE_BUILD_TYPE STREQUAL "Check")
        return()
    endif()
    add_executable(${name} ${source})
    target_link_libraries(${name} PRIVATE ${ARGN} fmt::fmt)
    ashvane_program(${name})
    target_link_options(${name} PRIVATE -fsanitize=fuzzer)
    # The fuzzer needs coverage data of the tested code. Its own source is included, since it instantiates templates.
    foreach(module IN ITEMS ${name} LISTS ARGN)
        target_compile_options(${module} PRIVATE -fsanitize-coverage=inline-8bit-counters,pc-table,trace-cmp)
    endforeach()
    set(arguments -max_total_time=5 -timeout=5 -rss_limit_mb=2048 -print_final_stats=0)
    cmake_path(GET source STEM stem)
    file(GLOB example CONFIGURE_DEPENDS "${CMAKE_CURRENT_SOURCE_DIR}/${stem}.*")
    list(REMOVE_ITEM example "${CMAKE_CURRENT_SOURCE_DIR}/${source}")
    if(example)
        list(APPEND arguments "-seed_inputs=${example}")
    endif()
    add_test(NAME "${name}" COMMAND ${name} ${arguments})
endfunction()
