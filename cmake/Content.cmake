# Content that is generated from more readable sources. Each folder below build/<preset>/content has its own catalogue,
# which the game reads in addition to content/catalogue.json. Mistakes in the sources don't stop the build: they are
# written to the folder's faults.json, and the game reports them.
find_package(Python3 REQUIRED COMPONENTS Interpreter)
set(ashvane_built_content "${CMAKE_BINARY_DIR}/content")
add_custom_target(built_content ALL)  # all generated content; the game depends on it

# ashvane_built_content(rooms COMMAND ... DEPENDS tools...): COMMAND writes rooms/catalogue.json, the files that it lists,
# and rooms/sources.d with all authored files on which they depend, including those that don't exist yet.
function(ashvane_built_content name)
    cmake_parse_arguments(PARSE_ARGV 1 built "" "" "COMMAND;DEPENDS")
    add_custom_command(OUTPUT "${ashvane_built_content}/${name}/catalogue.json"
        COMMAND ${built_COMMAND} DEPENDS ${built_DEPENDS} DEPFILE "${ashvane_built_content}/${name}/sources.d"
        COMMENT "Building content: ${name}" VERBATIM)
    add_custom_target(content_${name} DEPENDS "${ashvane_built_content}/${name}/catalogue.json")
    add_dependencies(built_content content_${name})
endfunction()

set(content "${CMAKE_SOURCE_DIR}/content")
set(room_tools "${CMAKE_SOURCE_DIR}/tools/rooms")
ashvane_built_content(rooms
    COMMAND "${CMAKE_COMMAND}" -E env PYTHONDONTWRITEBYTECODE=1 "${Python3_EXECUTABLE}" "${room_tools}/build_rooms.py"
        "${content}" "${ashvane_built_content}/rooms"
    DEPENDS "${room_tools}/build_rooms.py" "${room_tools}/checks.py" "${room_tools}/plans.py" "${CMAKE_SOURCE_DIR}/tools/quarters.py")
ashvane_built_content(tables
    COMMAND pack_tables "${content}" "${ashvane_built_content}/tables"
    DEPENDS pack_tables)
ashvane_built_content(delivery
    COMMAND "${Python3_EXECUTABLE}" "${CMAKE_SOURCE_DIR}/tools/pack_bundles" "${content}" "${ashvane_built_content}/delivery"
        "${ashvane_built_content}/resources"
    DEPENDS "${CMAKE_SOURCE_DIR}/tools/pack_bundles")

# The settings of outside services. Environment variables can name other files for them and their key, so this runs with
# every build. It only writes the file if it has changed.
add_custom_target(content_plugins
    COMMAND encipher "${content}" "${ashvane_built_content}/resources/PluginsConfig.txt"
    COMMENT "Building content: outside services" VERBATIM)
add_dependencies(built_content content_plugins)
