# Content that is built from something more readable. Each folder below build/<preset>/content has a catalogue of its
# own, which the game reads beside content/catalogue.json.
find_package(Python3 REQUIRED COMPONENTS Interpreter)
set(ashvane_built_content "${CMAKE_BINARY_DIR}/content")
add_custom_target(built_content ALL)  # all of it; the game is built with it

# ashvane_built_content(rooms COMMAND ... DEPENDS files...): COMMAND writes rooms/catalogue.json and what it names.
function(ashvane_built_content name)
    cmake_parse_arguments(PARSE_ARGV 1 built "" "" "COMMAND;DEPENDS")
    add_custom_command(OUTPUT "${ashvane_built_content}/${name}/catalogue.json"
        COMMAND ${built_COMMAND} DEPENDS ${built_DEPENDS}
        COMMENT "Building content: ${name}" VERBATIM)
    add_custom_target(content_${name} DEPENDS "${ashvane_built_content}/${name}/catalogue.json")
    add_dependencies(built_content content_${name})
endfunction()

set(content "${CMAKE_SOURCE_DIR}/content")
set(room_tools "${CMAKE_SOURCE_DIR}/tools/rooms")
ashvane_built_content(rooms
    COMMAND "${CMAKE_COMMAND}" -E env PYTHONDONTWRITEBYTECODE=1 "${Python3_EXECUTABLE}" "${room_tools}/build_rooms.py"
        "${content}" "${ashvane_built_content}/rooms"
    DEPENDS "${room_tools}/build_rooms.py" "${room_tools}/checks.py" "${room_tools}/plans.py" "${content}/rooms.txt"
        "${content}/tables/LevelRoom.csv" "${content}/scenes/FirstScene.json")

file(GLOB tables CONFIGURE_DEPENDS "${content}/tables/*.csv")
file(GLOB catalogues CONFIGURE_DEPENDS "${content}/catalogue.json" "${content}/*/catalogue.json")
list(APPEND catalogues "${ashvane_built_content}/rooms/catalogue.json")
ashvane_built_content(tables
    COMMAND pack_tables "${content}" "${ashvane_built_content}/tables" ${catalogues}
    DEPENDS pack_tables ${tables} ${catalogues})
